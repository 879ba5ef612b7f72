#include "heroes/work/work_skills.h"

#include <map>

#include "engine/text.h"
#include "engine/ui/sprite.h"
#include "heroes/hero_tables.h"
#include "ui/localization_manager.h"
#include "user/records/user_hero.h"

namespace quillhaven
{

namespace
{

struct Effect
{
    const char* sign;
    int onCard, name, gain; // texts
    const char* change;
    const char* unit; // null: seconds
};

constexpr Effect time(const char* unit)
{
    return {"common_icon_time_inn", 61, 57, 160, "-", unit};
}

constexpr Effect experience(const char* unit)
{
    return {"xp", 64, 60, 162, "+", unit};
}

// By the skill's type
const std::map<int, Effect> effects{{3, time(nullptr)},
                                    {7, time("%")},
                                    {4, {"upgrade_icon_00", 63, 59, 161, "+", "%"}},
                                    {5, experience("")},
                                    {9, experience("%")}};

std::string AmountOf(const Effect& effect, int number)
{
    constexpr int seconds = 58;
    return toText(number) + (effect.unit ? effect.unit : Text(seconds));
}

std::string TextOf(const Effect& effect, int number, SkillWords words)
{
    const std::string name = Text(effect.name), amount = AmountOf(effect, number) + "[-]";
    switch (words)
    {
    case SkillWords::OnCard:
        return Text(effect.onCard) + amount;
    case SkillWords::OfManager:
        return name + "[00DFFFFF]" + amount;
    case SkillWords::OfFormer:
        return "[7A3517FF]" + name + amount;
    case SkillWords::OfResearcher:
        return "[054165FF]" + name + "[-][469FCAFF]" + amount;
    default:
        return "[7A3517FF]" + Text(effect.gain) + "[-] [C85030FF]" + effect.change + amount;
    }
}

} // namespace

std::string WorkSkillText(const s_SkillData& skill, int heroGrade)
{
    const auto effect = effects.find(skill.type);
    const size_t grade = size_t(heroGrade - 1);
    if (effect == effects.end() || grade >= skill.grade_data.size())
        return "";
    return Text(effect->second.name) + AmountOf(effect->second, skill.grade_data[grade].amount);
}

size_t ShowWorkSkills(const std::vector<Ref<Label>>& labels, const s_UserHeroData& hero, int workshop, SkillWords words,
                      int distance)
{
    std::vector<std::pair<std::string, const char*>> lines;
    for (const int index : hero.own_skillList)
    {
        const s_SkillData& skill = skillAllData.find(index);
        const auto effect = effects.find(skill.type);
        const size_t grade = size_t(hero.grade - 1);
        if (effect == effects.end() || grade >= skill.grade_data.size())
            continue;
        const auto& [building, amount] = skill.grade_data[grade];
        if (building == 0 || building == workshop || workshop == anyWorkshop)
            lines.emplace_back(TextOf(effect->second, amount, words), effect->second.sign);
    }
    const int lowest = -distance * (int(std::min(lines.size(), labels.size())) - 1) / 2;
    for (size_t i = 0; i < labels.size(); ++i)
    {
        Object& row = labels[i]->object();
        row.setActive(i < lines.size());
        if (i >= lines.size())
            continue;
        labels[i]->text = lines[i].first;
        row.child(size_t(0))->get<Sprite>()->spriteName = lines[i].second;
        row.setPosition({row.position().x, float(lowest + distance * int(i)), 0});
    }
    return lines.size();
}

} // namespace quillhaven

#include "server/heroes/heroes.h"

#include <algorithm>

#include "server/chance.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"

namespace quillhaven
{

Hero* Heroes::find(int64_t number)
{
    const auto hero = owned.find(number);
    return hero != owned.end() ? &hero->second : nullptr;
}

int64_t Heroes::add(int kind, int grade, bool isSeen)
{
    owned[next] = {.kind = kind, .grade = grade, .isSeen = isSeen};
    met.insert(kind);
    return next++;
}

void Heroes::offer(const Json& rewards)
{
    std::map<int, int> grades;
    for (const Json& reward : rewards)
        if (reward.at(0) == int(e_RewardType::Character))
            grades[reward.at(1)] = std::max(reward.at(2).get<int>(), 1);
    if (!grades.empty())
        offers.push_back(std::move(grades));
}

bool Heroes::takeOffer(int kind, int grade)
{
    const auto offer = std::ranges::find_if(offers, [=](const auto& grades) {
        const auto hero = grades.find(kind);
        return hero != grades.end() && hero->second == grade;
    });
    if (offer == offers.end())
        return false;
    offers.erase(offer);
    return true;
}

Heroes& heroesOf(const Request& request)
{
    return request.player.part<Heroes>();
}

bool takeWeapon(Heroes& heroes, int64_t weapon)
{
    const auto held = std::ranges::find(heroes.weapons, weapon);
    if (held == heroes.weapons.end())
        return false;
    heroes.weapons.erase(held);
    return true;
}

const Json& heroRow(const Folder& tables, int kind)
{
    return tableRow(tableRows(tables, "Character.json"), "index", kind);
}

int pointsOf(const Hero& hero, const Folder& tables)
{
    const auto starts = heroRow(tables, hero.kind).value("gradeStartPointList", std::vector<int>());
    if (hero.points > 0 || starts.empty())
        return hero.points;
    return starts[std::clamp<size_t>(size_t(hero.grade), 1, starts.size()) - 1];
}

int lastGradeOf(const Hero& hero, const Folder& tables)
{
    return heroRow(tables, hero.kind).value("gradeMax", 1);
}

namespace
{

int fullPointsOf(const Hero& hero, const Folder& tables) // of its grade
{
    const auto ends = heroRow(tables, hero.kind).value("gradePointList", std::vector<int>());
    return ends.empty() ? 0 : ends[std::clamp<size_t>(size_t(hero.grade), 1, ends.size()) - 1];
}

bool canLearn(const Hero& hero, const Folder& tables)
{
    return hero.grade < lastGradeOf(hero, tables) && pointsOf(hero, tables) < fullPointsOf(hero, tables);
}

} // namespace

bool learn(Hero& hero, int points, const Folder& tables)
{
    if (!canLearn(hero, tables))
        return false;
    const int last = lastGradeOf(hero, tables);
    hero.points = pointsOf(hero, tables) + points;
    while (hero.grade < last && fullPointsOf(hero, tables) <= hero.points)
        ++hero.grade;
    if (hero.grade == last)
        hero.points = 0; // nobody goes further than to where it begins
    return true;
}

bool strengthen(Hero& hero, int points, const Folder& tables)
{
    if (!canLearn(hero, tables))
        return false;
    hero.points = std::min(pointsOf(hero, tables) + points, fullPointsOf(hero, tables));
    return true;
}

std::vector<int> heroesForHire(const Folder& tables, int commonest, int rarest)
{
    std::vector<int> kinds;
    for (const Json& row : tableRows(tables, "Character.json"))
        if (const int rarity = row.value("rare", 0);
            row.value("employ", 0) == 1 && rarity >= commonest && rarity <= rarest)
            kinds.push_back(row.at("index"));
    return kinds;
}

int anyOf(const std::vector<int>& values)
{
    return values.empty() ? 0 : values[size_t(chance(int(values.size())))];
}

namespace
{

void hire(Account& player, int kind, int64_t grade)
{
    player.part<Heroes>().add(kind, int(std::max<int64_t>(grade, 1)));
}

void addWeapon(Account& player, int weapon, int64_t) // one, whatever the amount, as of the next
{
    player.part<Heroes>().weapons.push_back(weapon);
}

void addPowerItem(Account& player, int item, int64_t)
{
    ++player.part<Heroes>().powerItems[item];
}

} // namespace

const Credits heroCredits{
    {e_RewardType::Character, hire},
    {e_RewardType::GradedCharacter, hire},
    {e_RewardType::Accessory, addWeapon},
    {e_RewardType::ReinforceSton, addPowerItem},
};

} // namespace quillhaven

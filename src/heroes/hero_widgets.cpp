#include "heroes/hero_widgets.h"

#include "core/game_res_manager.h"
#include "heroes/character_models.h"
#include "heroes/hero_tables.h"
#include "ui/localization_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

TexturePtr HeroPortrait(int kind)
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR,
                                                                 GetCharAllDataByCharIndex(kind).thumb);
}

Ref<Object> ShowHeroFigure(const Ref<Object>& frame, int kind)
{
    for (const auto& former : frame->children())
        former->destroy();
    const auto figure = instantiate(GetCharacterPrefabByCharIndex(kind), frame);
    if (figure)
        ChangeLayersRecursively(*figure, "UI");
    return figure;
}

void ShowStars(const Object& row, int grade, int distance, bool isEmpty)
{
    GradeMarkReposition(row, grade, distance, 0);
    for (const auto& star : row.children())
        star->get<Sprite>()->spriteName = isEmpty ? "inn_star_empty" : "inn_star";
}

// What a hero can do

void HeroSkillItem::describe(Class<HeroSkillItem> c)
{
    c.field("skillIcon", &HeroSkillItem::skillIcon).field("skillDesc", &HeroSkillItem::skillDesc);
    c.field("skillEffect", &HeroSkillItem::skillEffect);
}

void HeroSkillItem::SetSkill(const s_SkillData& skill, int heroGrade)
{
    skillNum = skill.index;
    skillIcon->spriteName = skill.icon;
    skillDesc->text = skill.desc;
    skillEffect->text = SkillEffect(skill, heroGrade);
}

void HeroSkillItem::ClearData()
{
    skillNum = 0;
    skillDesc->text.clear();
    skillEffect->text.clear();
}

std::string SkillEffect(const s_SkillData& skill, int heroGrade)
{
    enum Texts
    {
        SecondsSooner = 293,
        MoreExperience,
        MoreLuck,
        PercentSooner,
        ManyTalents,
    };
    static const std::map<int, Texts> texts{
        {1, SecondsSooner}, {2, MoreExperience}, {3, SecondsSooner}, {4, MoreLuck}, {5, MoreExperience},
        {6, PercentSooner}, {7, PercentSooner},  {8, MoreLuck},      {9, MoreLuck},
    };
    const auto text = texts.find(skill.type);
    const size_t grade = size_t(heroGrade - 1);
    if (text == texts.end() || grade >= skill.grade_data.size())
        return Text(ManyTalents);
    return Text(text->second, skill.grade_data[grade].amount);
}

void ShowSkills(const std::vector<Ref<HeroSkillItem>>& rows, const std::vector<int>& skills, int heroGrade)
{
    for (size_t i = 0; i < rows.size(); ++i)
    {
        const s_SkillData* skill = i < skills.size() ? skillAllData.search(skills[i]) : nullptr;
        rows[i]->object().setActive(skill);
        skill ? rows[i]->SetSkill(*skill, heroGrade) : rows[i]->ClearData();
    }
}

} // namespace quillhaven

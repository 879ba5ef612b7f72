#include "heroes/hero_skill_item.h"

#include "heroes/hero_tables.h"
#include "ui/number_texts.h"

namespace quillhaven
{

const LayoutClasses heroSkillItemClass{classOf<HeroSkillItem>};

void HeroSkillItem::describe(Class<HeroSkillItem> c)
{
    using T = HeroSkillItem;
    c.fields<&T::skillIcon, &T::skillDesc, &T::skillEffect>();
}

void HeroSkillItem::SetSkill(const s_SkillData& skill, int heroGrade)
{
    const size_t grade = size_t(heroGrade - 1);
    skillNum = skill.index;
    skillIcon->spriteName = skill.icon;
    skillDesc->text = skill.desc;
    skillEffect->text =
        grade < skill.grade_data.size() ? GetSkillInfoText(skill.type, skill.grade_data[grade].amount) : "";
}

void HeroSkillItem::ClearData()
{
    skillNum = 0;
    skillDesc->text.clear();
    skillEffect->text.clear();
}

} // namespace quillhaven

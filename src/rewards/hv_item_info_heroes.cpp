// A hero's icon tells what the hero can do.
#include "rewards/hv_item_info_script.h"

#include "data/reward_item.h"
#include "heroes/hero_tables.h"
#include "heroes/tooltip_skill.h"

namespace quillhaven
{

void HVItemInfoScript::SetItemInfo(const s_HeroData& hero, int grade, int tooltipType, int margin)
{
    ShowSkills(false);
    itemIndex = 0;
    infoTooltipType = e_UITooltipType::HERO;
    heroData = std::make_shared<s_HeroData>(hero);
    userHeroData = {};
    heroGrade = grade;
    heroTooltipType = tooltipType;
    heroTooltipMargin = margin;
}

void HVItemInfoScript::SetItemInfo(const s_HeroData& hero, const s_UserHeroData& userHero, int tooltipType, int margin)
{
    SetItemInfo(hero, userHero.grade, tooltipType, margin);
    userHeroData = userHero;
}

void HVItemInfoScript::SetReward(const s_RewardItemData& reward)
{
    if (IsHero(reward.reward_kind))
        return SetItemInfo(GetCharAllDataByCharIndex(reward.reward_value), 1);
    SetItemInfo(HasTooltip(reward.reward_kind) ? reward.reward_value : 0, TooltipOfReward(reward.reward_kind));
}

bool HVItemInfoScript::ShowSkills(bool shown)
{
    const bool isTold = shown && heroData && heroData->index != 0;
    if (isTold)
    {
        if (!tooltipSkill)
            tooltipSkill = GetTooltipSkill();
        tooltipSkill->SetToolTipSkill(*heroData, userHeroData,
                                      {itemTexture, itemTexture, heroTooltipType, heroTooltipMargin}, true, heroGrade,
                                      -1);
    }
    if (tooltipSkill)
        tooltipSkill->object().setActive(isTold);
    return isTold;
}

} // namespace quillhaven

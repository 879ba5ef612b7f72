/*
 * Shows what an icon stands for while it is pressed. The SetItemInfo overloads store an item, a
 * hero or a slot of a reward screen together with the tooltip's type; on_press and on_click then
 * go by that type. Heroes get the skill tooltip, other types the item tooltip, and choices are
 * passed to the reward screen on a click.
 */
#include "ui/widgets/hv_item_info_script.h"

#include "engine/layout.h"
#include "engine/ui/scroll_view.h"
#include "heroes/tooltip_skill.h"
#include "ui/ui_manager.h"
#include "ui/ui_panel_dg_reward_script_v2.h"

namespace quillhaven
{

void HVItemInfoScript::describe(Class<HVItemInfoScript> c)
{
    c.field("itemTexture", &HVItemInfoScript::itemTexture);
}

void HVItemInfoScript::on_create()
{
    Touchable::on_create();
    // Tooltips are placed by this object, so an icon without a texture of its own stands in for
    // it.
    if (!itemTexture)
        itemTexture = object();
    // A layout may have brought one already; a second isn't added.
    if (!object().get<ScrollDrag>())
        object().add<ScrollDrag>(); // lists are full of icons
}

void HVItemInfoScript::SetItemInfo(int index, e_UITooltipType type, bool showAmount)
{
    // Icons can be given new contents while pressed, and the former hero's tooltip would stay
    // open.
    ShowSkills(false);
    itemIndex = index;
    infoTooltipType = type;
    showItemAmount = showAmount;
    selBoxIndex = 0;
    // An index of 0 keeps ShowSkills from opening for the hero shown before.
    heroData = {};
    userHeroData = {};
}

void HVItemInfoScript::SetItemInfo(const s_HeroData& hero, int grade, int tooltipType, int margin)
{
    ShowSkills(false);
    itemIndex = 0;
    infoTooltipType = e_UITooltipType::HERO;
    heroData = hero;
    userHeroData = {};
    heroGrade = grade;
    heroTooltipType = tooltipType;
    heroTooltipMargin = margin;
}

void HVItemInfoScript::SetItemInfo(const s_HeroData& hero, const s_UserHeroData& userHero, int tooltipType, int margin)
{
    // This call empties userHeroData, so the player's own hero is set after it.
    SetItemInfo(hero, userHero.grade, tooltipType, margin);
    userHeroData = userHero;
}

void HVItemInfoScript::SetItemInfo(int index, e_UITooltipType type, Ref<Object> rewardScreen, int slot)
{
    ShowSkills(false);
    itemIndex = index;
    infoTooltipType = type;
    dgRewardGObj = rewardScreen;
    selBoxIndex = slot;
}

void HVItemInfoScript::on_press(bool pressed)
{
    // Kept for on_hidden, which has to know whether a release is still due.
    isPressed = pressed;
    switch (infoTooltipType)
    {
    case e_UITooltipType::HERO:
    case e_UITooltipType::SELECTIVE_HERO_REWARD:
        return ShowSkills(pressed);
    case e_UITooltipType::EVENT_STEP_REWARD:
    case e_UITooltipType::TOWNSKIN_REWARD:
        // These are chosen by a click and show nothing on a press.
        return;
    default:
        // 0 means no item. The release takes the same way as the press, with pressed false.
        if (itemIndex != 0)
            UiItemInfoTooltip(itemTexture, itemIndex, pressed, infoTooltipType, showItemAmount);
    }
}

void HVItemInfoScript::on_hidden()
{
    // An icon hidden under the finger would otherwise leave its tooltip open.
    if (isPressed)
        on_press(false);
}

void HVItemInfoScript::ShowSkills(bool shown)
{
    if (shown && heroData.index != 0)
    {
        // Fetched at the first hero that is shown, and kept from then on.
        if (!tooltipSkill)
            tooltipSkill = GetTooltipSkill();
        tooltipSkill->SetToolTipSkill(heroData, userHeroData,
                                      {itemTexture, itemTexture, heroTooltipType, heroTooltipMargin}, true, heroGrade,
                                      -1);
    }
    // Also reached with shown false, or without a hero: then it hides a tooltip that was fetched
    // earlier.
    if (tooltipSkill)
        tooltipSkill->object().setActive(shown && heroData.index != 0);
}

void HVItemInfoScript::on_click()
{
    const bool isChoice = infoTooltipType == e_UITooltipType::EVENT_STEP_REWARD ||
                          infoTooltipType == e_UITooltipType::TOWNSKIN_REWARD ||
                          infoTooltipType == e_UITooltipType::SELECTIVE_HERO_REWARD;
    const auto rewards = dgRewardGObj ? dgRewardGObj->get<UIPanelDGRewardScriptV2>() : nullptr;
    // A choice without a reward screen selects nothing, but onClickEvent is still called below.
    if (isChoice && rewards)
        rewards->SelectEventRewardItem(selBoxIndex);
    if (onClickEvent)
        onClickEvent();
}

} // namespace quillhaven

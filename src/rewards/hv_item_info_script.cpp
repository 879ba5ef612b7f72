#include "rewards/hv_item_info_script.h"

#include "engine/ui/scroll_view.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const LayoutClasses itemInfoClass{classOf<HVItemInfoScript>};

void HVItemInfoScript::describe(Class<HVItemInfoScript> c)
{
    c.field<&HVItemInfoScript::itemTexture>();
}

void HVItemInfoScript::on_create()
{
    Touchable::on_create();
    if (!itemTexture)
        itemTexture = object();
    if (!object().get<ScrollDrag>())
        object().add<ScrollDrag>(); // lists are full of icons
}

void HVItemInfoScript::SetItemInfo(int index, e_UITooltipType type, bool showAmount)
{
    ShowSkills(false);
    itemIndex = index;
    infoTooltipType = type;
    showItemAmount = showAmount;
    selBoxIndex = 0;
    heroData = nullptr;
    userHeroData = {};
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
    isPressed = pressed;
    isRead = Tell(pressed);
}

bool HVItemInfoScript::Tell(bool shown)
{
    switch (infoTooltipType)
    {
    case e_UITooltipType::HERO:
    case e_UITooltipType::SELECTIVE_HERO_REWARD:
        return ShowSkills(shown);
    case e_UITooltipType::EVENT_STEP_REWARD:
    case e_UITooltipType::TOWNSKIN_REWARD:
        return false;
    default:
        return itemIndex != 0 && UiItemInfoTooltip(itemTexture, itemIndex, shown, infoTooltipType, showItemAmount);
    }
}

void HVItemInfoScript::on_long_press()
{
    if (isRead)
        touchEvents().current().clicks = false;
}

void HVItemInfoScript::on_hidden()
{
    if (isPressed)
        on_press(false);
}

void HVItemInfoScript::on_click()
{
    const bool isChoice = infoTooltipType == e_UITooltipType::EVENT_STEP_REWARD ||
                          infoTooltipType == e_UITooltipType::TOWNSKIN_REWARD ||
                          infoTooltipType == e_UITooltipType::SELECTIVE_HERO_REWARD;
    const auto rewards = dgRewardGObj ? dgRewardGObj->get<UIPanelDGRewardScriptV2>() : nullptr;
    if (isChoice && rewards)
        rewards->SelectEventRewardItem(selBoxIndex);
    if (onClickEvent)
        onClickEvent();
}

} // namespace quillhaven

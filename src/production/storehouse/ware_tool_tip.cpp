/*
 * Shows one stack of a material beside its cell, lets the player set a count and sells that many.
 * SetWareToolTip copies the stack and looks up its material; the plus and minus buttons then
 * change the count through ShowCount, which renews number, price and buttons together. Sell sends
 * the count to the server and books the sale once the reply is there.
 */
#include "production/storehouse/ware_tool_tip.h"

#include "core/lessons.h"
#include "engine/text.h"
#include "engine/world.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_source.h"
#include "production/storehouse/mtrl_btn_press.h"
#include "production/storehouse/ui_ware.h"
#include "production/storehouse/ware_item.h"
#include "quests/quest_manager.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "town/units/material_requests.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses wareToolTipClass{classOf<WareToolTip>};

void WareToolTip::describe(Class<WareToolTip> c)
{
    using T = WareToolTip;
    c.fields<&T::gRightToolTipOffset, &T::gLeftToolTipOffset, &T::wareToolTipBack, &T::mtrlImg, &T::goldIcon,
             &T::mtrlSellCount, &T::mtrlName, &T::sellBtnLabel, &T::mtrlDescLabel, &T::mtrlCountPlusBtn,
             &T::mtrlCountMinusBtn>();
    c.click("sellBtn", &T::SellBtnClick);
    c.field<&T::mtrlPlus>("mtrlCountPlusBtn").field<&T::mtrlMinus>("mtrlCountMinusBtn");
}

void WareToolTip::on_create()
{
    mtrlPlus->onStep = [this](int step) { SellMtrlCountPlus(step); };
    mtrlMinus->onStep = [this](int step) { SellMtrlCountMinus(step); };
}

void WareToolTip::SetWareToolTip(const WareItem& cell)
{
    HVSoundManager::Instance()->StartSound(137);
    constexpr double hastySecondTap = 0.4;
    // A second touch on the same cell closes the tip only after 0.4 seconds: opened at 10.0, it
    // stays for a touch at 10.3 and goes at 10.5.
    if (object().active() && toolTipParentObj == Ref(cell.object()))
        return object().setActive(Time::clock < shownSince + hastySecondTap);
    shownSince = Time::clock;
    toolTipParentObj = cell.object();
    wareToolMtrlInven = cell.wareMtrlInven;
    wareToolMtrl = materialAllData.find(wareToolMtrlInven.material_Inven_Index);
    IconTextureSetByRewardDate(mtrlImg,
                               {.reward_kind = e_RewardType::Mater, .reward_value = wareToolMtrl.material_index});
    mtrlName->text = wareToolMtrl.name;
    mtrlDescLabel->text = SourceOf(wareToolMtrl);
    // Half of the stack, rounded up, so that it is never 0 for a stack that holds something: 7
    // gives 4, and 1 gives 1.
    const int half = (wareToolMtrlInven.material_Inven_Count + 1) / 2;
    // While IsLed() holds, the count starts at 1 and the plus and minus handlers leave it there.
    ShowCount(IsLed() ? 1 : half);
    object().setActive(true);
    // Places the tip at once, or it could show at the former cell until the next late update.
    on_late_update();
}

void WareToolTip::ShowCount(int count)
{
    constexpr int gold = 239;
    mtrlCount = count;
    mtrlSellCount->text = CountText(count);
    sellBtnLabel->text = toText(Price(count)) + Text(gold);
    mtrlCountPlusBtn->setEnabled(count < wareToolMtrlInven.material_Inven_Count);
    mtrlCountMinusBtn->setEnabled(count > 1);
}

void WareToolTip::SellMtrlCountPlus(int step)
{
    const int held = wareToolMtrlInven.material_Inven_Count;
    if (IsLed() || mtrlCount >= held)
        return;
    PlayClick();
    ShowCount(StepUp(mtrlCount, step, held));
}

void WareToolTip::SellMtrlCountMinus(int step)
{
    if (IsLed() || mtrlCount <= 1)
        return;
    PlayClick();
    ShowCount(StepDown(mtrlCount, step, 1));
}

void WareToolTip::SellBtnClick()
{
    object().getAbove<UIWare>()->SellMtrlItemOk();
}

Sequence WareToolTip::Sell()
{
    // Copied before the wait, since the tip may show another material or count by the time the
    // reply comes.
    const int material = wareToolMtrl.material_index, count = mtrlCount, gold = Price(count);
    const auto sell = [=] {
        DeleteMaterialInvenCount(material, count);
        UserDataManager::Instance()->AddGold(gold, false, false, GoldFrom::Sales);
        const auto quests = QuestManager::Instance();
        // The first quest counts the sale as 1 however many pieces went, the second counts the
        // gold: 4 pieces at a min_cost of 5 report 1 and 20.
        quests->QuestStateChange(eMissionKind::WARE_MAT_SELL, material, 1);
        quests->QuestStateChange(eMissionKind::WARE_MAT_SELL_GOLD, material, gold);
    };
    co_await DBSend_Get_SellMtrl(material, count).Then(sell);
    HVSoundManager::Instance()->StartSound(81);
    FlyReward(goldIcon, {.reward_kind = e_RewardType::Gold, .reward_amount = gold}, true);
}

// On the side where there is more room.
void WareToolTip::on_late_update()
{
    if (!toolTipParentObj)
        return;
    const bool isOnLeft = toolTipParentObj->position().x < 0;
    wareToolTipBack->object().setScale({isOnLeft ? -1 : 1, 1, 1}); // its arrow points at the cell
    // The world position comes first, since the offset is added to the local position that results
    // from it.
    object().setWorldPosition(toolTipParentObj->worldPosition());
    object().setPosition(object().position() + (isOnLeft ? gRightToolTipOffset : gLeftToolTipOffset));
}

} // namespace quillhaven

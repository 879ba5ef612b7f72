#include "social/trade_house/ui_panel_block_trade.h"

#include "core/game_time_manager.h"
#include "data/cash_prices.h"
#include "engine/text.h"
#include "heroes/hero_widgets.h"
#include "production/storehouse/material_stock.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "shops/ui_popup.h"
#include "social/market/market_records.h"
#include "social/trade_house/block_trade_requests.h"
#include "town/people/char_ani_controller.h"
#include "town/views/unit_taps.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/ask_twice.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelBlockTrade> blockTradeScreen{e_UiPanel_BlockTrade, "UIPanelBlockShop"};
const UnitTaps blockTradeTaps{
    {FIELD_BLOCK_TRADE, [](const FieldUnitPtr&) { OpenScreen<UIPanelBlockTrade>()->StartUI(); }}};
const LayoutClasses blockTradeRowClasses{classOf<BlockTradeLine>, classOf<BlockTradeItem>};

// --- A material

void BlockTradeLine::describe(Class<BlockTradeLine> c)
{
    using T = BlockTradeLine;
    c.fields<&T::icon, &T::countLabel, &T::checkMark>();
    c.field<&T::tooltip>("icon");
}

void BlockTradeLine::Show(int material, const std::string& count)
{
    object().setActive(true);
    IconTextureSetByRewardDate(icon, {.reward_kind = e_RewardType::Mater, .reward_value = material});
    tooltip->SetItemInfo(material, e_UITooltipType::ACQUISITION, true);
    countLabel->text = count;
}

void BlockTradeLine::ShowGain(const sBlockTradeMtrlData& line)
{
    Show(line.mtrlIdx, toText(line.mtrlCount));
}

bool BlockTradeLine::ShowCost(const sBlockTradeMtrlData& line)
{
    const int held = MaterialInvenCountByIndex(line.mtrlIdx);
    const bool isEnough = held >= line.mtrlCount;
    Show(line.mtrlIdx, toText(held) + "/" + std::to_string(line.mtrlCount));
    checkMark->setActive(isEnough);
    return isEnough;
}

// --- A slot

void BlockTradeItem::describe(Class<BlockTradeItem> c)
{
    using T = BlockTradeItem;
    c.fields<&T::gNormalTradeGroupObj, &T::gWaitTradeGroupObj, &T::gAcquireObjList, &T::gSpendObjList, &T::gTradeBtn,
             &T::gRefreshBtn, &T::gTradeGoldLabel, &T::gRefreshLabel, &T::gRefreshRubyLabel>();
    c.click("gTradeBtn", &T::TradeBtnClick).click("gDeleteBtn", &T::DeleteBtnClick);
    c.click("gRefreshBtn", &T::RefreshBtnClick);
}

void BlockTradeItem::Clear()
{
    gRefreshCoroutine.stop();
    gNormalTradeGroupObj->setActive(false);
    gWaitTradeGroupObj->setActive(false);
}

void BlockTradeItem::SetItem(const sBlockTradeSlotData& slot)
{
    Clear();
    gSlotData = slot;
    gNormalTradeGroupObj->setActive(!slot.isRefreshing);
    gWaitTradeGroupObj->setActive(slot.isRefreshing);
    if (!slot.isRefreshing)
        return ShowOffer();
    gRefreshBtn->Ask(false);
    restart(gRefreshCoroutine, CoRefreshTime());
}

void BlockTradeItem::ShowOffer()
{
    constexpr float betweenGains = 140, betweenCosts = 110;
    const auto show = [](const auto& widgets, const auto& lines, float distance, const auto& fill) {
        std::vector<Ref<Object>> shown;
        for (size_t i = 0; i < widgets.size(); ++i)
        {
            widgets[i]->object().setActive(i < lines.size());
            if (i >= lines.size())
                continue;
            fill(*widgets[i], lines[i]);
            shown.push_back(widgets[i]->object());
        }
        LineUp(shown, distance);
    };
    bool canPay = true;
    show(gAcquireObjList, gSlotData.acquireDataList, betweenGains,
         [](BlockTradeLine& line, const sBlockTradeMtrlData& gain) { line.ShowGain(gain); });
    show(gSpendObjList, gSlotData.spendDataList, betweenCosts,
         [&](BlockTradeLine& line, const sBlockTradeMtrlData& cost) { canPay &= line.ShowCost(cost); });
    gTradeBtn->setEnabled(canPay);
    gTradeGoldLabel->text = toText(gSlotData.needTradeGold);
}

Ref<Object> BlockTradeItem::GetAcquireTex(size_t line) const
{
    return gAcquireObjList.at(line)->icon->object();
}

Sequence BlockTradeItem::CoRefreshTime()
{
    constexpr int newTradeIn = 1945;
    for (;;)
    {
        const auto left = GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(gSlotData.remainTime);
        const int seconds = int(std::max<int64_t>(left, 0));
        gRefreshLabel->text = Text(newTradeIn) + " " + IntSecondToTimeString(seconds);
        gRefreshRubyLabel->text = std::to_string(seconds > 0 ? Get_Instant_Cash3(seconds) : 0);
        if (seconds == 0)
            co_return;
        co_await engine::seconds(1);
    }
}

void BlockTradeItem::TradeBtnClick()
{
    PlayClick();
    object().getAbove<UIPanelBlockTrade>()->TradeSlot(gSlotData);
}

void BlockTradeItem::DeleteBtnClick()
{
    PlayClick();
    object().getAbove<UIPanelBlockTrade>()->DeleteSlot(gSlotData);
}

void BlockTradeItem::RefreshBtnClick()
{
    PlayClick();
    if (gRefreshBtn->Press())
        object().getAbove<UIPanelBlockTrade>()->InstantRefreshSlot(gSlotData);
}

// --- The house

void UIPanelBlockTrade::describe(Class<UIPanelBlockTrade> c)
{
    using T = UIPanelBlockTrade;
    c.fields<&T::gCharTrf, &T::gEnterAniName, &T::gTradeAniName, &T::goldLabel, &T::cashLabel,
             &T::gBlockTradeItemList>();
    c.click("exitBtn", &T::ExitBtnClick).click("guideBtn", &T::GuideBtnClick);
}

void UIPanelBlockTrade::StartUI()
{
    constexpr int marlo = 64;
    gCharObj = ShowHeroFigure(gCharTrf, marlo);
    Greet(gEnterAniName);
    ShowMoneyOn(goldLabel, cashLabel);
    SetSlotItemList();
}

void UIPanelBlockTrade::Greet(const std::string& clip)
{
    if (gCharObj)
        ControllerOf(*gCharObj).CharAniStartByModelType("None", clip, false);
}

void UIPanelBlockTrade::SetSlotItemList()
{
    const auto& slots = My<BlockTrades>().gBlockTradeSlotDataList;
    for (size_t i = 0; i < gBlockTradeItemList.size(); ++i)
        if (i < slots.size())
            gBlockTradeItemList[i]->SetItem(slots[i]);
        else
            gBlockTradeItemList[i]->Clear();
}

void UIPanelBlockTrade::TradeSlot(const sBlockTradeSlotData& slot)
{
    if (UserDataManager::Instance()->GetGold() < slot.needTradeGold)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackGold();
    start(CallBackTradeSlot(slot));
}

Sequence UIPanelBlockTrade::CallBackTradeSlot(sBlockTradeSlotData traded)
{
    const Answer trade = co_await DBSend_BlockTradeSlot(traded.slotIdx);
    if (trade["data"].empty())
        co_return; // nothing has changed hands
    Greet(gTradeAniName);
    for (size_t line = 0; line < traded.acquireDataList.size(); ++line)
    {
        const auto& [material, count] = traded.acquireDataList[line];
        FlyReward(gBlockTradeItemList.at(size_t(traded.slotIdx - 1))->GetAcquireTex(line),
                  {e_RewardType::Mater, material, count}, true, GetBezierCurveEndWorldPosition(e_RewardType::Mater));
    }
    SetSlotItemList();
}

void UIPanelBlockTrade::DeleteSlot(const sBlockTradeSlotData& slot)
{
    constexpr int another = 18;
    const auto question = OpenScreen<UIPopup>();
    question->BlockOrderCancel(Text(another));
    question->gConfirmDelegate = [slotIdx = slot.slotIdx] { DBSend_BlockTradeDelete(slotIdx); };
}

void UIPanelBlockTrade::InstantRefreshSlot(const sBlockTradeSlotData& slot)
{
    const auto left = GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(slot.remainTime);
    if (UserDataManager::Instance()->GetCash() < Get_Instant_Cash3(int(left)))
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    DBSend_BlockTradeSlotRefresh(slot.slotIdx, true);
}

void UIPanelBlockTrade::GuideBtnClick()
{
    constexpr int aboutTrading = 146;
    PlayClick();
    OpenGuide(aboutTrading);
}

} // namespace quillhaven

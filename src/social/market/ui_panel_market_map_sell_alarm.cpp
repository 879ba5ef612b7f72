/*
 * Shows the buyer's name with a line that the arrows change, and adds some gold on ok. The start
 * keeps a copy of the sale and ShowLine the line's number; OkBtnClick needs both for its request.
 * The delegate hears the amount last, once the screen has closed.
 */
#include "social/market/ui_panel_market_map_sell_alarm.h"

#include "engine/text.h"
#include "rewards/reward_flights.h"
#include "social/market/market_requests.h"
#include "social/market/social_market_manager.h"
#include "social/market/ui_panel_market_map.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelMarketMapSellAlarm> marketMapSellAlarmScreen{e_UiPanel_MarketMapSellAlarm,
                                                                     "UIPanelMarketMapSellAlarm"};

void UIPanelMarketMapSellAlarm::describe(Class<UIPanelMarketMapSellAlarm> c)
{
    using T = UIPanelMarketMapSellAlarm;
    c.fields<&T::nameLabel, &T::textLabel, &T::textTotalNumLabel>();
    c.click("arrowBtnLeft", &T::ArrowLeftClick).click("arrowBtnRight", &T::ArrowRightClick);
    c.click("okBtn", &T::OkBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelMarketMapSellAlarm::StartUIPanelMarketMapSellAlarm(const s_MarketMapWareData& sold)
{
    ware = sold;
    nameLabel->text = sold.nickName;
    ShowLine(1);
}

// Takes a number one past either end: with 4 lines, 0 shows the fourth and 5 the first. An empty
// table changes nothing.
void UIPanelMarketMapSellAlarm::ShowLine(int next)
{
    const auto& lines = marketMapOkMentAllData.rows();
    const int count = int(lines.size());
    if (count == 0)
        return;
    PlayClick();
    line = next < 1 ? count : next > count ? 1 : next;
    textLabel->text = lines[size_t(line - 1)].content;
    textTotalNumLabel->text = formatText("{0}/{1}", line, count);
}

void UIPanelMarketMapSellAlarm::OkBtnClick()
{
    constexpr int part = 20;
    // A twentieth, rounded down, but never nothing: 250 brings 12, and 15 brings 1, since 15 / 20
    // is 0.
    const int gold = std::max(ware.totalGold / part, 1);
    const auto market = FindOpenScreen<UIPanelMarketMap>();
    // The gold flies to the market's own counter; where that screen isn't open, the zero position
    // is passed instead.
    const vec3 counter = market ? market->GetMarketMapBezierCurveEndWorldPosition(e_RewardType::Gold) : vec3(0);
    PlayClick();
    DBSend_MarketMapBuyAlert(ware.friendGameId, line, TheMarket()->lastOpenMapIndex, ware.totalGold);
    UserDataManager::Instance()->AddGold(gold, !market);
    FlyReward(textLabel->object(), {.reward_kind = e_RewardType::Gold, .reward_amount = gold}, true, counter);
    Close();
    // Calling an empty std::function would throw, and nobody has to set this one.
    if (SellCompleteDropDelegate)
        SellCompleteDropDelegate(gold);
}

} // namespace quillhaven

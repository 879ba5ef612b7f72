// What the market tells the player at home: that something was sold, and how their stall looks now.
#include "core/state_manager.h"
#include "social/market/main_ui_social_market.h"
#include "social/market/market_records.h"
#include "social/market/market_requests.h"
#include "social/market/social_market_manager.h"
#include "social/market/stall_models.h"
#include "social/market/toast_social_market.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// The button comes 10 seconds after a sale is noticed and stays for 30; the server is asked at
// most every 300.
constexpr float untilButton = 10, buttonStays = 30, betweenQuestions = 300; // seconds

// Returns the first match in the order of the maps. Without one it returns an empty record, so
// callers test wareType for being above 0 before they use it.
s_UserMarketMapSellAlramData FindWare(const auto& isMeant)
{
    for (const s_UserMarketMapAlramData& map : My<MarketMaps>().userMarketMapAlramAllData)
        for (const s_UserMarketMapSellAlramData& ware : map.sellAlramData)
            if (isMeant(ware))
                return ware;
    return {};
}

Ref<MainUiSocialMarket> MarketButton()
{
    // Null while there is no HUD or it has no such button, so each caller checks the result.
    const auto hud = UiManager::Instance()->GetUiMainScript();
    return hud && hud->socialMarket ? hud->socialMarket->get<MainUiSocialMarket>() : nullptr;
}

Ref<ToastSocialMarket> SoldToast()
{
    const auto hud = UiManager::Instance()->GetUiMainScript();
    return hud && hud->notiSocialMarket ? hud->notiSocialMarket->get<ToastSocialMarket>() : nullptr;
}

} // namespace

s_UserMarketMapSellAlramData SocialMarketManager::SellAlramData() const
{
    // Accepts a ware of any kind above 0, sold or not; on_update takes it as the sign that asking
    // the server is worthwhile.
    return FindWare([](const auto& ware) { return ware.wareType > 0; });
}

s_UserMarketMapSellAlramData SocialMarketManager::GetSellAlramDataByWareType(int wareType) const
{
    return FindWare([wareType](const auto& ware) { return ware.wareType == wareType; });
}

void SocialMarketManager::on_update()
{
    const auto state = StateManager::Instance();
    // Returning here stops all three clocks, so time spent away, in a scene change or in a pause
    // does not count.
    if (!IsOwnTown() || state->activeChangeScene || state->activeGamePause)
        return;
    // Takes one frame off the time left and, once nothing is left, winds the clock up again and
    // reports it. With 0.01 left and a frame of 0.02 it passes and starts over. As each call uses
    // up time, it must stay last in its condition.
    const auto passes = [](float& left, float again) {
        left -= float(Time::frame);
        if (left > 0)
            return false;
        left = again;
        return true;
    };
    const bool isSeen = nowAlramType != e_MainAlramType::None && state->IsTownQuiet(); // no window before the HUD
    // The states go from ShowDelay through CloseDelay to None, and only the clock of the current
    // state runs.
    if (isSeen && nowAlramType == e_MainAlramType::ShowDelay && passes(alramShowDelayTime, untilButton))
    {
        nowAlramType = e_MainAlramType::CloseDelay;
        ShowMainMenuAlram();
    }
    else if (isSeen && nowAlramType == e_MainAlramType::CloseDelay && passes(alramCloseDelayTime, buttonStays))
    {
        nowAlramType = e_MainAlramType::None;
        CloseMainMenuAlram();
    }
    if (SellAlramData().wareType > 0 && passes(sellCheckTime, betweenQuestions))
        DBSend_GetUserMarketMap();
}

// One notice for as long as something waits to be collected. `disable`: the player leaves, and it with them.
void SocialMarketManager::MainAlramCheck(bool disable)
{
    const s_UserMarketMapSellAlramData sold = GetSellAlramDataByWareType(WareSold);
    const bool isPending = sold.wareType > 0 && !disable;
    const auto building = PartOf<FieldUnitObject>(FieldUnitManager::Instance()->GetUnitOfType(FIELD_MARKET));
    mainAlramType = isPending;
    if (isPending)
    {
        if (const auto button = MarketButton())
            button->SocialMarketAlram(sold);
        // ToastState is true while no toast has been started for this sale. Exchanging it keeps
        // repeated checks from starting the toast again.
        if (std::exchange(ToastState, false))
            restart(CoWaitToast, CoWaitToastSocialMarketAlarm());
        if (building)
            building->ShowMarketSellIcon();
        // A button already on show keeps its running time instead of going back to the first
        // delay.
        if (nowAlramType != e_MainAlramType::CloseDelay)
            nowAlramType = e_MainAlramType::ShowDelay;
        return;
    }
    if (building)
    {
        // Makes the next sale toast again. Only if one was started is there something to stop, and
        // the waiting sequence goes first so that it cannot bring the toast up afterwards.
        if (!std::exchange(ToastState, true))
        {
            CoWaitToast.stop();
            if (const auto toast = SoldToast())
            {
                toast->StopToastSocialMarket();
                if (disable)
                    toast->object().setActive(false);
            }
        }
        building->DeleteBalloonVisible();
    }
    nowAlramType = e_MainAlramType::None;
    // Both clocks are wound up in full, since a sale collected halfway would leave the next one a
    // shortened delay.
    alramShowDelayTime = untilButton;
    alramCloseDelayTime = buttonStays;
    CloseMainMenuAlram();
}

Sequence SocialMarketManager::CoWaitToastSocialMarketAlarm()
{
    const auto isHudSeen = [] { return UiManager::Instance()->GetUiMain()->active(); };
    // The player may have moved on during this wait, so the toast and the state are looked up only
    // after it.
    co_await until(isHudSeen);
    const auto state = StateManager::Instance();
    const auto toast = SoldToast();
    if (toast && state->GetLevel_2_State() == L2_PLAY_FIELD_GAME && !state->activeLoading)
        toast->StartToastSocialMarket();
}

void SocialMarketManager::ShowMainMenuAlram()
{
    if (const auto button = MarketButton())
        button->ShowSocialMarketBtn(true);
}

void SocialMarketManager::CloseMainMenuAlram()
{
    if (const auto button = MarketButton())
        button->ShowSocialMarketBtn(false);
}

void SocialMarketManager::UpdateFieldMarket(int look, int clerk)
{
    const FieldUnitPtr market = FieldUnitManager::Instance()->GetUnitOfType(FIELD_MARKET);
    s_MapMarketInfo& shown = My<MarketMaps>().mapMarketInfo;
    // Leaves before anything is stored, so the record does not run ahead of the model in the town.
    if (!market || !IsOwnTown())
        return;
    // A look of 0 or less means no change. The exchange stores the new one and compares it with
    // the old, so the same look is not built twice; the clerk below follows the same rule.
    if (look > 0 && std::exchange(shown.shopIndex, look) != look)
        ShowStallOf(market, look);
    if (clerk > 0 && std::exchange(shown.npcIndex, clerk) != clerk)
        ShowClerkOf(market, clerk);
}

void SocialMarketManager::DismissFieldClerk()
{
    if (!IsOwnTown())
        return;
    // UpdateFieldMarket ignores a clerk of 0, so sending one away needs this method. The record is
    // cleared even when no market stands.
    My<MarketMaps>().mapMarketInfo.npcIndex = 0;
    if (const FieldUnitPtr market = FieldUnitManager::Instance()->GetUnitOfType(FIELD_MARKET))
        ShowClerkOf(market, 0);
}

} // namespace quillhaven

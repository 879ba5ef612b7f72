/*
 * Connects the partner's offerwall to the game: it loads and shows placements, and turns earned
 * currency into a reward request to the server. OfferwallInit sets the handlers and connects, and
 * the rest builds on it. Preloading and showing are sequences that wait for the partner, while
 * closing a placement comes back through HandlePlacementContentDismiss, which loads, shows or asks
 * for the balance next. An answer about earnings arrives in HandleEarnedCurrency.
 */
#include "services/offerwall.h"

#include <algorithm>
#include <array>

#include "account/auth_manager.h"
#include "core/analytics.h"
#include "engine/services.h"
#include "heroes/book/hero_collection.h"
#include "services/ad_requests.h"
#include "services/ui_panel_ad_load_fail.h"
#include "town/views/unit_taps.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"

namespace quillhaven
{

namespace
{

const std::string wall = "OfferWall";
// The order counts: HandlePlacementContentDismiss looks for the next one to show only behind the
// one just closed.
const std::array<std::string, 5> chain{"loading_finish1", "loading_finish2", "loading_finish3", "loading_finish4",
                                       "loading_finish5"}; // after the town has loaded, one after the other

bool IsConnected()
{
    return services().offerwall->connected();
}

} // namespace

// Without a connection the house tells that there are no offers, and the server isn't asked.
const UnitTaps offerHouseTaps{{FIELD_AD_HOUSE, [](const FieldUnitPtr&) {
                                   if (services().offerwall->connected())
                                       ResetOfferWallTime(eOfferwallType::Placement);
                                   else
                                       ShowNoOffers();
                               }}};

void SetOfferwallUserID(const std::string& id)
{
    // Sets the handlers and begins to connect before the partner hears of the user.
    AuthManager::Instance()->OfferwallInit();
    services().offerwall->setUser(id);
}

void SetOfferwallUserLevel(int level)
{
    AuthManager::Instance()->OfferwallInit();
    services().offerwall->setUserLevel(level);
}

void ShowNoOffers()
{
    constexpr int noOffers = 75004;
    OpenScreen<UIPanelAdLoadFail>()->StartAdLoadFail(Text(noOffers));
}

void AuthManager::OfferwallInit()
{
    SendAllAnalyticsCustomEvent("Offerwall_Init");
    Offerwall& partner = *services().offerwall;
    partner.onClosed = callOf(this, &AuthManager::HandlePlacementContentDismiss);
    partner.onEarned = callOf(this, &AuthManager::HandleEarnedCurrency);
    partner.onRewardRequest = callOf(this, &AuthManager::HandleOnRewardRequest);
    // This method runs for each new user id, level and preload. Setting the handlers again
    // replaces them, but a connection that stands isn't made anew.
    if (!partner.connected())
        partner.connect();
}

// --- Showing offers

void AuthManager::StartPreLoadPlacement()
{
    OfferwallInit();
    restart(Co_PreLoadPlacement, CoPreLoadPlacement());
}

Sequence AuthManager::CoPreLoadPlacement()
{
    // Nothing is loaded before the connection stands; the wall goes first, then the chain.
    co_await until(IsConnected);
    SetPreLoadPlacement(wall);
    for (const std::string& place : chain)
        SetPreLoadPlacement(place);
}

void AuthManager::SetPreLoadPlacement(std::string_view place)
{
    // A placement that is ready isn't loaded a second time.
    if (!IsOfferwallPlacementContentReady(place))
        services().offerwall->load(place);
}

bool AuthManager::IsOfferwallPlacementContentReady(std::string_view place) const
{
    return services().offerwall->ready(place);
}

void AuthManager::ShowPlacement(const std::string& place)
{
    SetPreLoadPlacement(place);
    // Each place has its own running sequence, so asking again for one place restarts its wait and
    // leaves the others alone.
    restart(showing[place], CoShowPlacement(place));
}

// Takes the name by value, as the sequence goes on after the caller's string may be gone.
Sequence AuthManager::CoShowPlacement(std::string place)
{
    const auto isReady = [this, &place] { return IsOfferwallPlacementContentReady(place); };
    co_await until(isReady);
    services().offerwall->show(place);
}

void AuthManager::HandlePlacementContentDismiss(const std::string& place)
{
    constexpr double untilBooked = 3.5;
    if (place == wall)
    {
        // Loads the wall again for the next visit. The balance is asked for later, to give the
        // partner time to book what was earned.
        SetPreLoadPlacement(wall);
        return GetOfferwallCurrencyBalance(untilBooked);
    }
    const auto closed = std::ranges::find(chain, place);
    if (closed == chain.end())
        return;
    const auto isReady = [this](const std::string& next) { return IsOfferwallPlacementContentReady(next); };
    // Skips those that aren't ready: after loading_finish2, with 3 not loaded but 4 ready, it
    // shows 4. After loading_finish5 nothing follows.
    if (const auto next = std::find_if(closed + 1, chain.end(), isReady); next != chain.end())
        ShowPlacement(*next);
}

// --- What was earned

void AuthManager::GetOfferwallCurrencyBalance(double delay)
{
    start(CoGetOfferwallCurrencyBalance(delay));
}

Sequence AuthManager::CoGetOfferwallCurrencyBalance(double delay)
{
    constexpr double again = 0.5;
    co_await seconds(delay);
    if (IsConnected())
        services().offerwall->askBalance();
    // Without a delay the balance is asked for once. With 3.5 it is asked for after 3.5 seconds
    // and again after 4, in case the booking came late.
    if (delay <= 0)
        co_return;
    co_await seconds(again);
    if (IsConnected())
        services().offerwall->askBalance();
}

void AuthManager::HandleEarnedCurrency(const std::string&, int amount)
{
    services().offerwall->spend(amount);
    DBSend_GetOfferWallReward(amount);
}

void AuthManager::HandleOnRewardRequest(const std::string& place)
{
    services().offerwall->completeRequest(place);
}

} // namespace quillhaven

/*
 * Lets time pass for the town's shop and its hired dealer, and drives the steps of the stalls, the
 * orders and the passes from the same clock. Each step works out anew how long is left until the
 * stored ends, asks for new goods when they are due, and hands the times to whichever screens are
 * open. The rest answers questions from the same shared state: the price of a further slot, which
 * dragon comes next, and which marks to show. Leaving the session clears the shop, so the next
 * step with a building asks afresh.
 */
#include "social/market/social_shop_manager.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/session.h"
#include "data/game_data_manager.h"
#include "engine/random.h"
#include "events/passes/pass_step.h"
#include "production/storehouse/ui_popup_ware_npc_shop.h"
#include "shops/orders/order_step.h"
#include "social/market/market_tables.h"
#include "social/market/npc_store_requests.h"
#include "social/market/stall_step.h"
#include "social/market/ui_npc_shop.h"
#include "town/units/field_unit_manager.h"
#include "town/units/unit_tables.h"
#include "town/views/field_unit_object.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Negative once the moment has passed, so callers compare with an empty Duration. Because it is
// computed from the end and not counted down, a step that comes late or is left out causes no
// drift.
Duration LeftUntil(Instant end)
{
    return end - GameTimeManager::Instance()->g_ServerTime;
}

} // namespace

// With adLv 5, a player of level 4 gets none, and one of level 5 gets it as soon as no time is
// left.
bool s_NpcShopAd::IsOpen() const
{
    return adLv > 0 && UserDataManager::Instance()->UserLevel() >= adLv && LeftUntil(adTimeDate) <= Duration();
}

void SocialShopManager::SocialShopTimerStart()
{
    // While the whale's wish is being asked for, all the steps below wait, those of the other
    // shops too.
    if (whaleShopCallState)
        return;
    NpcShopStep();
    StallStep();
    OrderStep();
    PassStep();
    SeasonBuildChk();
}

const SessionEnds socialShopEnds{{[] { SocialShopManager::Instance()->SocialShopInit(); }}};
const TownEnds whaleOfTownEnds{{[] { SocialShopManager::Instance()->ReloadData(); }}};

void SocialShopManager::SocialShopInit()
{
    GameDataManager::Instance()->npcShopUnit = nullptr;
    npcShopDealerNum = 0;
    npcShopState = {};
    // An empty span means that the goods are due, so together with the cleared call flag this
    // makes the next step ask again.
    slotRefleshTimeSpan = {};
    npcShopSlotMtrlInfoAllData.clear();
    npcShopCallState = false; // whatever was asked, nobody hears the answer any more
}

// --- The town's shop

void SocialShopManager::NpcShopStep()
{
    constexpr int asksFrom = 10; // the player's level
    if (!GameDataManager::Instance()->npcShopUnit)
        return;
    // This looks at the span from the step before, as the new one is computed only further down.
    // Goods that run out in one step are therefore asked for in the next.
    const bool isDue = slotRefleshTimeSpan <= Duration() && UserDataManager::Instance()->UserLevel() >= asksFrom;
    // The flag is raised only when the goods are due, and while it is up no second request goes
    // out.
    if (isDue && !std::exchange(npcShopCallState, true))
        DBSend_GetNpcStore();
    slotRefleshTimeSpan = LeftUntil(slotRefleshTime);
    if (npcShopDealerNum > 0)
        DealerStep();
    const auto shop = FindOpenScreen<UINpcShop>();
    if (!shop)
        return;
    shop->NpcShopSlotTimerSet(slotRefleshTimeSpan);
    // Asked a second time because DealerStep may just have let the dealer go.
    if (npcShopDealerNum > 0)
        shop->ShowDealerTime();
}

void SocialShopManager::DealerStep()
{
    dealerEmployEndTimeSpan = LeftUntil(dealerEmployEndTime);
    // Once the rest is over, the span is left as it is until somebody sets a new one.
    if (dealerEmployNextBuyTimeSpan > Duration())
        dealerEmployNextBuyTimeSpan = LeftUntil(dealerEmployNextBuyTime);
    const auto list = FindOpenScreen<UIPopupWareNpcShop>();
    if (dealerEmployEndTimeSpan > Duration())
    {
        if (list)
            list->DealerTimerSet(dealerEmployEndTimeSpan);
        return;
    }
    // The dealer's time is up: the number is cleared first, then the balloon tells that there is
    // no dealer, and the screens that show one are closed or reset.
    npcShopDealerNum = 0;
    ShowReadyNpcShopSet(NoDealer, 1, false);
    if (list)
        UiManager::Instance()->CloseUiPanelType(e_UiPanel_PopupWareNpcShop);
    if (const auto shop = FindOpenScreen<UINpcShop>())
        shop->DealerInit();
}

void SocialShopManager::ShowReadyNpcShopSet(int mark, int state, bool reset)
{
    const auto& building = GameDataManager::Instance()->npcShopUnit;
    // Drawing anew is worth it only if some mark is set; a change of a mark goes through in either
    // case.
    const bool isMarked = std::ranges::any_of(npcShopState, [](int each) { return each != 0; });
    if (building && (!reset || isMarked))
        building->ShowReadyNpcShop(mark, state, reset);
}

void SocialShopManager::SaleShopItemChk()
{
    // Goods that are already bought don't count, so buying the last reduced one takes the mark
    // away.
    const bool isReduced =
        std::ranges::any_of(npcShopSlotMtrlInfoAllData, [](const auto& slot) { return slot.second.IsReduced(); });
    ShowReadyNpcShopSet(Discount, isReduced, false);
}

int SocialShopManager::SlotPrice() const
{
    // With 6 basic slots and 8 in the map, 2 were added and the price at index 2 applies. Beyond
    // the end of the list the last price stays in force, and fewer slots than the basic ones give
    // the first.
    const int added = int(npcShopSlotMtrlInfoAllData.size()) - basicSlotCount;
    return npcShopSlotPrice[size_t(std::clamp(added, 0, int(npcShopSlotPrice.size()) - 1))];
}

// --- The order boards

int SocialShopManager::DragonAniKeySet() const
{
    const auto& orders = FieldUnitManager::Instance()->_fieldSellproductList_DB;
    const auto brings = [&](int dragon) {
        return std::ranges::any_of(orders, [=](const auto& order) { return order.second.npc_ani_key == dragon; });
    };
    // Dragons are parted into those that already bring an order and those that are free. One is
    // drawn from the free ones, or from the busy ones if none is free.
    std::vector<int> dragons, free;
    for (const s_DragonShopAniData* dragon : dragonShopAniAllData.rows())
        (brings(dragon->index) ? dragons : free).push_back(dragon->index);
    return anyOf(free.empty() ? dragons : free);
}

// --- Marks on the HUD

void SocialShopManager::CheckMainUIPostNew() const
{
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    // The guest book is not counted here, as it has a mark of its own on the profile.
    if (hud && hud->postNewTag)
        hud->postNewTag->setActive(newPostCount > 0 || gNewPostCommunityNewCount > 0 || gNewPostNewsNewCount > 0 ||
                                   gNewPostReplyNewCount > 0);
}

void SocialShopManager::CheckMainUIGuestBookNew() const
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->SetUserProfileNewMark(gNewPostGuestbookNewCount > 0);
}

void SocialShopManager::CheckMainUIProfileRedDot() const
{
    if (gNewPostGuestbookNewCount > 0)
        CheckMainUIGuestBookNew();
}

// --- Buildings of a season

void SocialShopManager::SeasonBuildChk()
{
    if (!SeasonBuildChkCallback)
        return;
    std::vector<int> open;
    for (const FieldUnitShopData_DB* building : fieldUnitShopSeasonBuild.rows())
        if (building->IsSeasonOpen())
            open.push_back(building->unit_index);
    // The new number is stored while the old one is compared: 2 before and 3 now goes on, 3 and 3
    // ends here.
    if (std::exchange(seasonBuildOpenCount, int(open.size())) == int(open.size()))
        return;
    for (const int building : open)
        _fieldUnitShop_DB.change(building)->new_state = 1;
    if (!open.empty())
        UiManager::Instance()->GetUiMainScript()->ShowBuildTag(true);
    // Called last, so that the listener already finds the buildings marked as new.
    SeasonBuildChkCallback();
}

} // namespace quillhaven

#include "social/town_shop/town_shop.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "production/storehouse/ui_popup_ware_npc_shop.h"
#include "social/town_shop/npc_store_requests.h"
#include "social/town_shop/social_shop_manager.h"
#include "social/town_shop/ui_npc_shop.h"
#include "town/views/field_unit_object.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Duration LeftUntil(Instant end)
{
    return end - GameTimeManager::Instance()->g_ServerTime;
}

void DealerStep()
{
    NpcShop& shop = My<NpcShop>();
    shop.dealerEmployEndTimeSpan = LeftUntil(shop.dealerEmployEndTime);
    if (shop.dealerEmployNextBuyTimeSpan > Duration())
        shop.dealerEmployNextBuyTimeSpan = LeftUntil(shop.dealerEmployNextBuyTime);
    const auto list = FindOpenScreen<UIPopupWareNpcShop>();
    if (shop.dealerEmployEndTimeSpan > Duration())
    {
        if (list)
            list->DealerTimerSet(shop.dealerEmployEndTimeSpan);
        return;
    }
    shop.npcShopDealerNum = 0;
    SocialShopManager::Instance()->ShowReadyNpcShopSet(NpcShop::NoDealer, 1, false);
    if (list)
        UiManager::Instance()->CloseUiPanelType(e_UiPanel_PopupWareNpcShop);
    if (const auto screen = FindOpenScreen<UINpcShop>())
        screen->DealerInit();
}

} // namespace

bool s_NpcShopAd::IsOpen() const
{
    return adLv > 0 && UserDataManager::Instance()->UserLevel() >= adLv && LeftUntil(adTimeDate) <= Duration();
}

int NpcShop::SlotPrice() const
{
    const int added = int(npcShopSlotMtrlInfoAllData.size()) - basicSlotCount;
    return npcShopSlotPrice[size_t(std::clamp(added, 0, int(npcShopSlotPrice.size()) - 1))];
}

void NpcShopStep()
{
    constexpr int asksFrom = 10; // the player's level
    constexpr auto pause = 5min; // where the last answer didn't say when there are other goods
    NpcShop& shop = My<NpcShop>();
    if (!GameDataManager::Instance()->npcShopUnit)
        return;
    const bool mayAsk = shop.asked < shop.slotRefleshTime || LeftUntil(shop.asked + pause) <= Duration();
    const bool isDue =
        shop.slotRefleshTimeSpan <= Duration() && mayAsk && UserDataManager::Instance()->UserLevel() >= asksFrom;
    if (isDue && !shop.asking.lasts())
        DBSend_GetNpcStore();
    shop.slotRefleshTimeSpan = LeftUntil(shop.slotRefleshTime);
    if (shop.npcShopDealerNum > 0)
        DealerStep();
    const auto screen = FindOpenScreen<UINpcShop>();
    if (!screen)
        return;
    screen->NpcShopSlotTimerSet(shop.slotRefleshTimeSpan);
    if (shop.npcShopDealerNum > 0)
        screen->ShowDealerTime();
}

void SaleShopItemChk()
{
    const bool isReduced = std::ranges::any_of(My<NpcShop>().npcShopSlotMtrlInfoAllData,
                                               [](const auto& slot) { return slot.second.IsReduced(); });
    SocialShopManager::Instance()->ShowReadyNpcShopSet(NpcShop::Discount, isReduced, false);
}

void SocialShopManager::ShowReadyNpcShopSet(int mark, int state, bool reset)
{
    const auto& building = GameDataManager::Instance()->npcShopUnit;
    const bool isMarked = std::ranges::any_of(My<NpcShop>().npcShopState, [](int each) { return each != 0; });
    if (building && (!reset || isMarked))
        building->ShowReadyNpcShop(mark, state, reset);
}

const SessionEnds townShopEnds{{[] { SocialShopManager::Instance()->SocialShopInit(); }}};

void SocialShopManager::SocialShopInit()
{
    GameDataManager::Instance()->npcShopUnit = nullptr;
}

} // namespace quillhaven

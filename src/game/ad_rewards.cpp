// Who gives what a video brings.
#include "services/ad_manager.h"

#include "adventures/board/ui_panel_animal_dungeon.h"
#include "events/gifts/ui_panel_roulette.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "minigames/tickets/ui_panel_mini_game_ticket.h"
#include "minigames/towerstack/ui_panel_tower_game.h"
#include "rewards/panel_reward_script.h"
#include "services/ad_requests.h"
#include "services/ui_panel_reward_bridge.h"
#include "shops/orders/ui_elephant_shop.h"
#include "shops/orders/ui_notice.h"
#include "shops/orders/ui_whale_shop.h"
#include "social/mail/ui_popup_post_reward.h"
#include "social/market/ui_panel_market_map.h"
#include "social/town_shop/ui_npc_shop.h"
#include "ui/open_screen.h"

namespace quillhaven
{

namespace
{

// Its screen may have closed meanwhile.
template <class Screen, class... Values>
void Tell(void (Screen::*rewarded)(Values...), Values... values)
{
    // Without an open screen the call is simply dropped. Values is deduced from the method and
    // from the arguments, so an argument must have exactly the parameter's type or the call does
    // not compile.
    if (const auto screen = ScreenOf<Screen>(UiManager::Instance()->GetUIPanelGameObject(numberOf<Screen>)))
        (*screen.*rewarded)(values...);
}

} // namespace

// Leads each type of video to the one who hands out its reward. Most are methods of a screen and
// go through Tell, so they have an effect only while that screen can be found.
void AdManager::GiveReward(e_AdRewardType type)
{
    using enum e_AdRewardType;
    constexpr int isWatched = 1;
    switch (type)
    {
    case DragonShop:
        return Tell(&UINotice::ServerViewBtnCallback);
    case Roulette:
        return Tell(&UIPanelRoulette::ServerViewMoreCallback);
    case TowerGame:
        return Tell(&UIPanelTowerGame::ServerViewBtnCallback);
    case NpcShop:
        return Tell(&UINpcShop::ServerViewBtnCallback);
    case Post:
        return Tell(&UIPopupPostReward::ServerViewBtnCallback);
    case GoldGacha:
        return Tell(&UIPanelHeroHotelScript::GoldOneViewBtnCallback);
    case CashGacha:
        return Tell(&UIPanelHeroHotelScript::CashOneViewBtnCallback);
    case AnimalDungeon:
        return Tell(&UIPanelAnimalDungeon::AdBtnCallback);
    case MiniGameTicket:
        return Tell(&UIPanelMiniGameTicket::MiniGameTicketADCallback);
    case MarketMap:
        return Tell(&UIPanelMarketMap::ServerViewBtnCallback);
    case DailyAd:
        // No screen takes part here, so the request goes out whatever is open. DailyAdRewardIndex
        // has to hold the chosen reward before this runs.
        return DBSend_DailyADReward(Instance()->DailyAdRewardIndex);
    case ElephantShop:
        return Tell(&UIElephantShop::ServerViewBtnCallback);
    case FriendCare:
        // The only callback here that takes a value; the others are told merely by being called.
        return Tell(&PanelRewardScript::ServerViewBtnCallback, isWatched);
    case WhaleShop:
        return Tell(&UIWhaleShop::ServerViewBtnCallback);
    case InnRefreshHero:
        return Tell(&UIPanelHeroHotelScript::RefreshHeroAdCallback);
    // Three types lead to UINpcShop, each to a different method. The type therefore has to say
    // more than which screen asked.
    case NpcShopDealer:
        return Tell(&UINpcShop::DealerTimeCallback);
    case NpcShopRefresh:
        return Tell(&UINpcShop::MtrlRefreshAdCallback);
    case DragonShopReorder:
        return Tell(&UINotice::ReorderCallback);
    case RewardBridge:
        return Tell(&UIPanelRewardBridge::RewardBridgeCallBack);
    // A type without a case of its own brings nothing, and no error tells of it. A new type needs
    // a line above.
    default:
        return;
    }
}

} // namespace quillhaven

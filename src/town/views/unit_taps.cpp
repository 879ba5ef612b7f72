#include "town/views/unit_taps.h"

#include <unordered_map>

#include "adventures/animal_requests.h"
#include "buildings/castle/ui_castle_upgrade.h"
#include "buildings/town_skin_manager.h"
#include "buildings/ui_building_time.h"
#include "buildings/ui_tree_reward.h"
#include "buildings/upgrades/ui_merge.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "engine/services.h"
#include "events/gifts/ui_panel_roulette.h"
#include "events/season/season_event_manager.h"
#include "events/season/ui_panel_event_notice.h"
#include "events/season/ui_panel_season_event.h"
#include "heroes/book/hero_collection.h"
#include "heroes/book/ui_panel_collect_script.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/work/buff_lab.h"
#include "heroes/work/ui_panel_lab_script.h"
#include "minigames/tickets/ui_panel_mini_game_ticket.h"
#include "minigames/ui_panel_mini_game_management.h"
#include "production/storehouse/ui_ware.h"
#include "quests/mastery/ui_mastery.h"
#include "quests/quest_manager.h"
#include "rewards/text_hud.h"
#include "services/offerwall.h"
#include "shops/elf_exchange.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/ui_elephant_shop.h"
#include "shops/orders/ui_notice.h"
#include "shops/orders/ui_whale_shop.h"
#include "shops/ui_panel_season_shop.h"
#include "social/market/social_market_manager.h"
#include "social/town_shop/ui_npc_shop.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/field_map_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/views/item_balloon.h"
#include "town/views/ui_state.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "town/views/work_guide_bubble.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

bool HasBalloon(const FieldUnit& unit)
{
    return unit.ItemBalloonBack_Prefab && unit.ItemBalloonBack_Prefab->active();
}

// --- The town's own buildings

void OpenCastle(const FieldUnitPtr& castle)
{
    if (!TownSkinManager::Instance()->isChangeCastleSkin)
        OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(castle, false, -1);
}

void OpenManor(const FieldUnitPtr& manor)
{
    OpenScreen<UIMerge>()->UIMergeStart(manor, true);
}

void OpenStorage(const FieldUnitPtr& unit)
{
    const auto screen = OpenScreen<UIWare>();
    screen->upgradeFieldUnit = unit;
    screen->StartWareUI();
}

void ShowInfo(const FieldUnitPtr& unit)
{
    UIBuildingTime::StartUnitInfo(unit);
}

// It may be what the player is shown to do next.
void OpenHouse(const FieldUnitPtr& unit)
{
    if (!TouchWorkGuideOver(unit))
        ShowInfo(unit);
}

void OpenWorkbench(const FieldUnitPtr&)
{
    UiManager::Instance()->GetUiMainScript()->UIPanelCraft();
}

// What it has ready, or else how far it has come.
void OpenAutomaticFactory(const FieldUnitPtr& unit)
{
    if (HasBalloon(*unit))
        return unit->ItemBalloonBack_Prefab->get<ItemBalloon>()->ClickItemBalloon();
    const auto menu = UiManager::Instance()->GetUiRoot2D()->child("UIState");
    menu->setActive(true);
    menu->get<UIState>()->StartUIState();
}

void OpenPlantedTree(const FieldUnitPtr& unit)
{
    constexpr int grown = 3;
    if (unit->level >= grown)
        return ShowInfo(unit);
    OpenScreen<UITreeReward>()->UITreeRewardStart(false);
}

// --- Heroes

void OpenInn(const FieldUnitPtr& unit)
{
    OpenScreen<UIPanelHeroHotelScript>()->StartHeroHotel(-1);
    if (const auto model = PartOf<unit_model_script>(unit))
        model->PlayInnEffect(false);
}

void OpenTraining(const FieldUnitPtr&)
{
    OpenScreen<UIPanelTrainingMainScript>()->ShowHeroAllTab(true);
}

void OpenBookOfHeroes(const FieldUnitPtr&)
{
    OpenScreen<UIPanelCollectScript>()->StartBookCase();
}

void Click_FIELD_LAB(const FieldUnitPtr& unit)
{
    if (!TouchLabDoWork(unit))
        OpenScreen<UIPanelLabScript>()->StartUIPanelLab(unit);
}

void OpenHallOfFame(const FieldUnitPtr&)
{
    UiManager::Instance()->GetUiMainScript()->UIPanelAchieve();
}

void OpenAcademy(const FieldUnitPtr&)
{
    OpenScreen<UIMastery>()->StartUIMastery();
}

// --- Deliveries. A friend's boards can be helped at while their owner asks for it.

bool MayHelp(const FieldUnitPtr& board, size_t place)
{
    constexpr int noHelpWanted = 871;
    if (IsOwnTown() || My<OrderBoards>().socialShopHelpState[place])
        return true;
    UiTextHud(board->cur_Prefab, Text(noHelpWanted));
    return false;
}

void OpenDragon(const FieldUnitPtr& board)
{
    OpenScreen<UINotice>()->StartNotice(*board);
}

void OpenWhale(const FieldUnitPtr& board)
{
    if (MayHelp(board, 0))
        OpenScreen<UIWhaleShop>()->StartUIWhaleShop(*board);
}

void OpenElephant(const FieldUnitPtr& board)
{
    if (!FieldUnitManager::Instance()->elephantshop_DB.contains(board->unit_index))
        return ShowInfo(board); // it has yet to say what it wants
    if (MayHelp(board, size_t(board->unit_type - FIELD_ELEPHANT_BOARD_1 + 1)))
        OpenScreen<UIElephantShop>()->StartUIElephantShop(*board);
}

// --- Trade

void OpenTownShop(const FieldUnitPtr& unit)
{
    constexpr int opensAt = 11;
    if (UserDataManager::Instance()->UserLevel() >= opensAt || HasBalloon(*unit))
        OpenScreen<UINpcShop>()->StartUINpcShop();
    else
        FieldMapManager::Instance()->fieldFogData.SetCurrentTileFog(unit->pos_x, unit->pos_z);
}

void OpenMarket(const FieldUnitPtr&)
{
    SocialMarketManager::Instance()->OpenMarketMap(1, 0);
}

void OpenExchange(const FieldUnitPtr& unit)
{
    OpenScreen<UIPanelElfExchange>()->StartUI(unit->unit_index);
}

void EnterOfferHouse(const FieldUnitPtr&)
{
    if (services().offerwall->connected())
        ResetOfferWallTime(eOfferwallType::Placement);
    else
        ShowNoOffers();
}

// --- Events

void Click_FIELD_ROULETTE(const FieldUnitPtr&)
{
    OpenScreen<UIPanelRoulette>()->StartUIPanelRoulette();
}

void OpenEventMall(const FieldUnitPtr&)
{
    const auto events = SeasonEventManager::Instance();
    if (events->IsActiveSeasonEvent())
        OpenScreen<UIPanelSeasonEvent>()->StartSeasonEvent();
    else if (events->IsActiveMiniGame())
        OpenScreen<UIPanelMiniGameManagement>()->StartMiniGameManagement();
}

void OpenCalendar(const FieldUnitPtr&)
{
    OpenScreen<UIPanelEventNotice>()->StartUIPanelEventNotice();
}

void OpenMiniGames(const FieldUnitPtr&)
{
    if (SeasonEventManager::Instance()->IsActiveMiniGame())
        OpenScreen<UIPanelMiniGameManagement>()->StartMiniGameManagement();
}

void OpenTickets(const FieldUnitPtr&)
{
    const auto events = SeasonEventManager::Instance();
    if (events->IsActiveMiniGame())
        OpenScreen<UIPanelMiniGameTicket>()->StartMiniGameTicket(events->CurrentMiniGameData);
}

void OpenSeasonShop(const FieldUnitPtr& shop)
{
    const auto events = SeasonEventManager::Instance();
    events->CheckOperEvent();
    if (!events->OperEventIsOpen && !QuestManager::Instance()->IsActiveTimeAttack())
        return ShowInfo(shop); // it has nothing to sell
    OpenScreen<UIPanelSeasonShop>()->StartSeasonShop();
}

void OpenAnimalDungeon(const FieldUnitPtr&)
{
    constexpr int opensAt = 24;
    if (UserDataManager::Instance()->UserLevel() >= opensAt)
        DBSend_GetUserAnimalDungeonInfo(1, true);
}

const UnitTaps townTaps{
    {FIELD_CASTLE, OpenCastle},
    {FIELD_STORAGE, OpenStorage},
    {FIELD_HOUSE, OpenHouse},
    {FIELD_PUBLIC, OpenHouse},
    {FIELD_CRAFT, OpenWorkbench},
    {FIELD_DECO, ShowInfo},
    {FIELD_JOIN_DECO, ShowInfo},
    {FIELD_DECO_3DAY, OpenPlantedTree},
    {FIELD_FACTORY_AUTO, OpenAutomaticFactory},
    {FIELD_MERGE, OpenManor},

    {FIELD_INN, OpenInn},
    {FIELD_TRAINING, OpenTraining},
    {FIELD_LAB, Click_FIELD_LAB},
    {FIELD_ACHIEVE, OpenHallOfFame},
    {FIELD_COLLECT, OpenBookOfHeroes},
    {FIELD_MASTERY, OpenAcademy},

    {FIELD_BOARD, OpenDragon},
    {FIELD_WHAEL_BOARD, OpenWhale},
    {FIELD_ELEPHANT_BOARD_1, OpenElephant},
    {FIELD_ELEPHANT_BOARD_2, OpenElephant},
    {FIELD_ELEPHANT_BOARD_3, OpenElephant},

    {FIELD_TRADE, OpenTownShop},
    {FIELD_MARKET, OpenMarket},
    {FIELD_EXCHANGE, OpenExchange},
    {FIELD_AD_HOUSE, EnterOfferHouse},

    {FIELD_ROULETTE, Click_FIELD_ROULETTE},
    {FIELD_EVENT_MALL, OpenEventMall},
    {FIELD_EVENT_MANAGE, OpenMiniGames},
    {FIELD_EVENT_TICKET, OpenTickets},
    {FIELD_EVENT_INFO, OpenCalendar},
    {FIELD_EVENT_NOTICE, OpenCalendar},
    {FIELD_SEASON_SHOP, OpenSeasonShop},

    {FIELD_ANIMAL_BOARD, OpenAnimalDungeon},
};

// Some have no screen, but something to tell.
const std::unordered_map<int, int> conversations{
    {75, 10060}, {159, 10070}, {214, 10080}, {262, 10090}}; // by unit index

void Talk(int unitIndex)
{
    if (const auto found = conversations.find(unitIndex); found != conversations.end())
        OpenTalk(found->second);
}

} // namespace

void AnswerTap(const FieldUnitPtr& unit)
{
    if (const UnitTap* tap = UnitTaps::find<&UnitTap::type>(unit->_unit_DB().unit_type))
        tap->open(unit);
    else if (!HasBalloon(*unit))
        Talk(unit->unit_index);
    TutorialManager::Instance()->TutorialUnitClickCheck(*unit);
}

bool TouchLabDoWork(const FieldUnitPtr& lab)
{
    constexpr int light = 2;
    s_UserBuffLabWork work = GetUserBuffLabWorkListByUnitGuid(lab->guid);
    if (work.work_state == LAB_WORKING && work.work_outbraek == OUTBREAK_SHOWS)
    {
        work.work_outbraek = OUTBREAK_TOUCHED;
        work.outbraek_time = GameTimeManager::Instance()->g_ServerTime;
        PartOf<unit_model_script>(lab)->CreateEffect(light);
        return UpdateUserBuffLabWork(work);
    }
    if (work.work_state == LAB_FINISHED)
    {
        work.work_state = LAB_ENDING;
        return UpdateUserBuffLabWork(work);
    }
    if (work.work_state == LAB_RESTS)
        UIBuildingTime::StartUILabCoolTime(lab, work);
    return work.work_state == LAB_RESTS;
}

} // namespace quillhaven

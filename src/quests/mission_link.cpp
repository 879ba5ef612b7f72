// The ways to where the player can do what a quest or a mission asks for. Most lead to a building, which opens as if it
// had been touched.
#include "quests/mission_link.h"

#include <algorithm>
#include <array>

#include "adventures/zoo/ui_panel_animal_museum.h"
#include "buildings/castle/ui_castle_upgrade.h"
#include "buildings/shop/ui_building.h"
#include "buildings/upgrades/ui_upgrade.h"
#include "custom/closet/ui_panel_char_customize.h"
#include "dungeon/dungeon_tables.h"
#include "engine/text.h"
#include "engine/world.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/season/season_event_manager.h"
#include "guild/hv_guild_manager.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "minigames/ui_panel_mini_game_management.h"
#include "production/workshops/ui_panel_crafting.h"
#include "quests/mastery/ui_mastery.h"
#include "quests/quest_manager.h"
#include "shops/ui_cash_store.h"
#include "social/friends/ui_panel_friend_list.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/flag_fog_script.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/units/shop_tabs.h"
#include "town/views/unit_taps.h"
#include "tutorial/hand_in_town.h"
#include "tutorial/slots.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// --- In the town

Ref<FieldUnitManager> Town()
{
    return FieldUnitManager::Instance();
}

void LookAt(const Ref<Object>& thing, vec3 beside = vec3(0))
{
    constexpr float speed = 20;
    if (thing)
        FieldCamFarmMoveToPosition(thing->worldPosition() + beside, false, 0, speed);
}

void ShowWithHand(const FieldUnit& unit)
{
    LookAt(unit.cur_Prefab);
    ShowHandAt(unit);
}

bool LookAtPlace(int eventObject) // false: the town has no such place
{
    const auto place = HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(eventObject);
    if (!place)
        return false;
    LookAt(place, {-1, 0, 1});
    ShowHandAt(place);
    return true;
}

bool Enter(FIELD_UNIT_TYPE type) // false: the town has no such building
{
    const FieldUnitPtr unit = Town()->GetUnitOfType(type);
    if (unit && IsSite(*unit))
        ShowWithHand(*unit);
    else if (unit)
        AnswerTap(unit);
    return bool(unit);
}

void LookAtBoard(int board)
{
    const int place = dungeonBoardAllDataTable.find(board).eventObjectIndex;
    if (place < 1 || LookAtPlace(place))
        return;
    if (board == 2)
        LookAtPlace(17);
    else if (board == 3)
        LookAtPlace(102);
}

void LookAtFogFlag()
{
    const auto group = world().findTagged("FogFlagObjects");
    const auto flags = group ? group->getBelow<FlagFogScript>() : std::vector<Ref<FlagFogScript>>();
    if (flags.empty())
        return;
    const Ref<Object> flag = &flags.front()->object();
    LookAt(flag);
    ShowHandAt(flag);
}

// --- The building shop

void OpenShopTab(int type, int wanted = 0)
{
    const auto shop = OpenScreen<UIBuilding>();
    shop->StartUIBuilding();
    shop->shopLinkUnitIndex = wanted; // the list turns to it
    shop->ActiveTabByAttType(type);
}

void OpenShopOf(int building) // 0: any
{
    const FieldUnitShopData_DB* offer = _fieldUnitShop_DB.search(building);
    if (!offer && building > 0)
        return;
    const auto shop = OpenScreen<UIBuilding>();
    shop->StartUIBuilding();
    if (offer)
        shop->ActiveTab(*offer);
}

// Where it can be built, or else bought.
void EnterOrLookAtPlace(FIELD_UNIT_TYPE type, int eventObject)
{
    if (Enter(type) || LookAtPlace(eventObject))
        return;
    const auto isOnSale = [type](const FieldUnitShopData_DB& offer) {
        return offer.shop > 0 && _fieldUnit_DB.find(offer.unit_index).unit_type == type;
    };
    if (const auto offer = std::ranges::find_if(_fieldUnitShop_DB, isOnSale); offer != _fieldUnitShop_DB.end())
        OpenShopOf(offer->unit_index);
}

void OpenMuseumAt(int house) // it wins the animals over
{
    EnterOrLookAtPlace(FIELD_ZOO_MUSEUM, 0);
    if (const auto museum = FindOpenScreen<UIPanelAnimalMuseum>())
        museum->TurnTo(house);
}

void LookAtSiteOrOpenShop(int building)
{
    if (_fieldUnit_DB.find(building).unit_type == FIELD_ZOO_HOUSE)
        return OpenMuseumAt(building);
    if (const FieldUnitPtr site = Town()->GetUnitBuildStateByIndex(building))
        return ShowWithHand(*site);
    const FieldUnitPtr built = Town()->FieldUnitByIndex(building);
    if (built && HasAll(_fieldUnitShop_DB.find(building)))
        return FieldInputManager::Instance()->OpenUnit(built); // the shop has no more of them
    OpenShopOf(building);
}

// --- Workshops

void OpenProduction(const FieldUnitPtr& unit)
{
    constexpr std::array offeredInTown{FIELD_FACTORY_V0, FIELD_FACTORY_V1, FIELD_FACTORY_V10};
    if (IsSite(*unit) || std::ranges::count(offeredInTown, unit->unit_type) > 0)
        ShowWithHand(*unit);
    else
        FieldInputManager::Instance()->OpenProducer(unit);
}

void OpenProducer(int building)
{
    const FieldUnitPtr unit = Town()->FieldUnitByIndex(building);
    unit ? OpenProduction(unit) : OpenShopOf(building);
}

void LookAtSiteOrOpenProducer(int building)
{
    const FieldUnitPtr site = Town()->GetUnitBuildStateByIndex(building);
    site ? ShowWithHand(*site) : OpenProducer(building);
}

// Any will do, or any of a tab of the shop: where something waits to be taken, or to be begun.
void OpenProducerFor(eMissionKind kind, int tab)
{
    const auto isWaiting = kind == eMissionKind::HARVESTING_COUNT ? IsReady : IsEmpty;
    FieldUnitPtr found;
    for (const FieldUnitPtr& unit : Town()->_fieldUnitList)
        if (IsProducer(unit->unit_type) && !IsSite(*unit) && (tab == 0 || tab == unit->unit_att_type) &&
            (!found || (isWaiting(unit->pMtrlData[0]) && !isWaiting(found->pMtrlData[0]))))
            found = unit;
    if (found)
        OpenProduction(found);
}

FieldUnitPtr BestOf(int building, const auto& rank) // the first of the lowest rank
{
    FieldUnitPtr best;
    for (const FieldUnitPtr& unit : Town()->_fieldUnitList)
        if (unit->unit_index == building && (!best || rank(unit) < rank(best)))
            best = unit;
    return best;
}

// Of several fields, the one where it is ripe, else bare soil.
FieldUnitPtr ProducerOf(int material)
{
    const auto rank = [material](const FieldUnitPtr& unit) {
        const s_Material& made = unit->pMtrlData[0];
        const bool isIt = made.material_index == material;
        return IsSite(*unit) ? 4 : isIt && IsReady(made) ? 0 : IsEmpty(made) ? 1 : isIt ? 2 : 3;
    };
    return BestOf(readNumber<int>(materialAllData.find(material).building), rank);
}

void OpenProducerOf(int material)
{
    const FieldUnitPtr unit = ProducerOf(material);
    if (!unit)
        return OpenShopOf(readNumber<int>(materialAllData.find(material).building));
    OpenProduction(unit);
}

// --- Other screens

// Of several, the one that has come furthest and can still rise.
void OpenUpgrade(int building)
{
    constexpr int castle = 1;
    const auto rank = [level = UserDataManager::Instance()->UserLevel()](const FieldUnitPtr& unit) {
        const bool mayRise = unit->IsUpgrage() && unit->_upgrade_DB().user_lvl <= level;
        return IsSite(*unit) ? 2 : mayRise ? -unit->level : 1;
    };
    const FieldUnitPtr unit = BestOf(building, rank);
    if (unit && IsSite(*unit))
        ShowWithHand(*unit);
    else if (unit && building == castle)
        OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(unit, false, -1);
    else if (unit)
        OpenScreen<UIUpgrade>()->UIUpgradeStart(unit, true);
}

void EnterLab()
{
    constexpr int research = 8;
    FieldUnitPtr built, site;
    for (const FieldUnitPtr& unit : Town()->_fieldUnitList)
        if (unit->unit_type == FIELD_LAB)
            (unit->CompletTime == Instant() ? built : site) = unit;
    if (built)
        AnswerTap(built);
    else if (site)
        ShowWithHand(*site);
    else
        OpenShopTab(research);
}

void OpenStorePage(int page)
{
    const auto store = OpenScreen<UICashStore>();
    switch (page)
    {
    case 0:
        return store->StartUICashStore(false);
    case 1:
        return store->StartStarterPackageStore();
    case 2:
        return store->StartSpecialPackageStore();
    case 3:
        return store->StartNormalPackageStore();
    case 4:
        return store->StartFixedChargeStore();
    default:
        return;
    }
}

void OpenHotelFor(int draw) // 0: the one for gold; -1: that of an event, if there is one
{
    if (Town()->GetUnitOfType(FIELD_INN))
        OpenScreen<UIPanelHeroHotelScript>()->StartHeroHotel(draw);
    else
        EnterOrLookAtPlace(FIELD_INN, 0);
}

void OpenWorkbench(int tool)
{
    EnterOrLookAtPlace(FIELD_CRAFT, 0);
    if (const auto workbench = FindOpenScreen<UIPanelCrafting>())
        workbench->ChooseTool(tool);
}

void OpenMiniGames()
{
    if (SeasonEventManager::Instance()->IsActiveMiniGame() && !Enter(FIELD_EVENT_MANAGE))
        OpenScreen<UIPanelMiniGameManagement>()->StartMiniGameManagement();
}

} // namespace

void QuestManager::MissionLink(int link, int kind, int value)
{
    using enum eMissionLink;
    constexpr int visitors = 15; // a tab of the building shop
    switch (eMissionLink(link))
    {
    case BUILDING_SHOP:
        return LookAtSiteOrOpenShop(value);
    case BUILDING_SHOP_CATEGORY:
        return OpenShopTab(value);
    case BUILDING_SHOP_CATEGORY_CASTLE:
        return eMissionKind(kind) == eMissionKind::FIELD_CHARACTER_BUY ? OpenShopTab(visitors, value)
                                                                       : OpenShopTab(value);

    case MTRL_BUILDING:
        if (const auto wanted = eMissionKind(kind);
            wanted == eMissionKind::PRODUCTION_COUNT || wanted == eMissionKind::HARVESTING_COUNT)
            return OpenProducerFor(wanted, value);
        return OpenProducer(value);
    case MTRL_INDEX:
    case BUILDING_MTRL_INDEX:
        return OpenProducerOf(value);
    case BUILDING_SHOP_INDEX:
        return LookAtSiteOrOpenProducer(value);
    case BUILDING_UPGRADE:
        return OpenUpgrade(value);

    case WAREHOUSE:
        return void(Enter(FIELD_STORAGE));
    case HERO_HOTEL:
        return OpenHotelFor(-1);
    case DRAGON_SHOP:
        return EnterOrLookAtPlace(FIELD_BOARD, 0);
    case CASTLE_UPGRADE:
        return void(Enter(FIELD_CASTLE));
    case HERO_MANAGER:
        return EnterOrLookAtPlace(FIELD_TRAINING, 50);
    case MARKET_MAP:
    case MARKET_SHOP:
        return EnterOrLookAtPlace(FIELD_MARKET, 105);
    case WHALE_SHOP:
        return EnterOrLookAtPlace(FIELD_WHAEL_BOARD, 89);
    case NPC_SHOP:
        return EnterOrLookAtPlace(FIELD_TRADE, 101);
    case ELEPHANT_SHOP:
        return EnterOrLookAtPlace(FIELD_ELEPHANT_BOARD_1, 120);
    case LAB_UNIT:
        return EnterLab();
    case HERO_HOTEL_EVENTGACHA:
        return OpenHotelFor(value);

    case DUNGEON:
        return LookAtBoard(std::max(value, 1)); // 0: any, and the first one is open to all
    case EVENT_UNIT:
        return void(LookAtPlace(value));
    case FOG_LOW_INDEX:
        return LookAtFogFlag();

    case ROULETTE:
        return EnterOrLookAtPlace(FIELD_ROULETTE, 0);
    case GUILD:
        return HVGuildManager::Instance()->TouchGuildObject();
    case MASTERY:
        return OpenScreen<UIMastery>()->StartUIMastery();
    case CRAFTING:
        return OpenWorkbench(value);
    case FRIENDLIST:
        return OpenScreen<UIPanelFriendList>()->StartUIPanelFriendList();
    case CUSTOMISE:
        return OpenScreen<UIPanelCharCustomize>()->StartUIPanelCharCustomize();
    case CASH_STORE_TAP:
        return OpenStorePage(value);
    case CASH_STORE_INDEX_MATCHING:
        return OpenScreen<UICashStore>()->StartUIPackageStore(value);
    case MINI_GAME:
        return EnterOrLookAtPlace(FIELD_BRICK_TOWER, 0);
    case MINI_GAME_LOBBY:
        return OpenMiniGames();
    }
}

} // namespace quillhaven

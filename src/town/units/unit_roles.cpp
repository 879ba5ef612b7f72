#include "town/units/unit_roles.h"

#include <unordered_map>

#include "adventures/animal_manager.h"
#include "adventures/animal_requests.h"
#include "core/game_res_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "heroes/book/hero_collection.h"
#include "heroes/character_models.h"
#include "heroes/inn/hv_gacha_manager.h"
#include "heroes/work/buff_lab.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/ware_info.h"
#include "shops/orders/delivery_marks.h"
#include "shops/orders/order_boards.h"
#include "social/market/market_records.h"
#include "social/market/social_market_manager.h"
#include "social/market/stall_models.h"
#include "social/town_shop/npc_store_requests.h"
#include "social/town_shop/town_shop.h"
#include "town/fighters/unit_object_ai.h"
#include "town/units/field_unit_manager.h"
#include "town/units/server_unit.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/records/hero_works.h"
#include "user/records/roulette.h"
#include "user/records/tower_game.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Ref<UIMain> Hud()
{
    return UiManager::Instance()->GetUiMainScript();
}

void PlaceCastle(const FieldUnitPtr& unit)
{
    const auto castle = GameDataManager::Instance()->castleFieldUnit = PartOf<FieldUnitObject>(unit);
    castle->FieldUnitUpgradeBalloonSet();
}

void PlaceStorage(const FieldUnitPtr& unit)
{
    const auto game = GameDataManager::Instance();
    game->storageFieldUnit = PartOf<FieldUnitObject>(unit);
    game->storageFieldUnit->FieldUnitUpgradeBalloonSet();
    if (!IsOwnTown())
        return;
    game->UserStorageMax = unit->_upgrade_DB().warehouse_capa;
    UiManager::Instance()->GetWareInfo()->WareIconLevelSet(unit->_upgrade_DB().view);
}

void PlaceMergedHouse(const FieldUnitPtr& unit)
{
    auto& houses = GameDataManager::Instance()->mergeFieldUnitList;
    if (std::ranges::find(houses, unit) == houses.end()) // else it only looks different now
        houses.push_back(unit);
    PartOf<FieldUnitObject>(unit)->FieldUnitUpgradeBalloonSet();
}

void PlaceZooHouse(const FieldUnitPtr& unit)
{
    FieldUnitManager::Instance()->_fieldUnitAnimalList[unit->unit_index] = unit;
    PartOf<unit_model_script>(unit)->CreateUnitAnimal(unit, unit->level, true);
    AnimalManager::Instance()->CheckAnimalMuseumIconBalloon(); // it may have called for this one
}

void SendOut(const FieldUnitPtr& board)
{
    board->cur_Prefab->add<UnitObject_AI>();
    board->workstate = 0;
    board->is_reactive = true;
}

void PlaceDragon(const FieldUnitPtr& unit)
{
    GameDataManager::Instance()->dragonFieldUnit = PartOf<FieldUnitObject>(unit);
    My<OrderBoards>().dragonShopNum = unit->unit_index;
    SendOut(unit);
    Hud()->noticeIcon->setActive(true);
}

void PlaceElephant(const FieldUnitPtr& unit)
{
    const auto game = GameDataManager::Instance();
    const std::array elephants{&game->elephantFieldUnit1, &game->elephantFieldUnit2, &game->elephantFieldUnit3};
    const auto number = size_t(unit->unit_type - FIELD_ELEPHANT_BOARD_1);
    *elephants[number] = PartOf<FieldUnitObject>(unit);
    My<OrderBoards>().elephantShopNum[number] = unit->unit_index;
    unit->cur_Prefab->child(size_t(0))->setAngles(vec3(0));
    SendOut(unit);
    Hud()->noticeElephantShopIcon->setActive(true);
}

Ref<Object> PutInto(const Ref<Object>& place, const LayoutPtr& layout)
{
    const auto thing = instantiate(layout, place);
    if (thing)
        thing->setLayers(place->layer);
    return thing;
}

void SetUpWorkbench(const FieldUnitPtr&)
{
    CraftingCheck();
}

void SetUpAcademy(const FieldUnitPtr&)
{
    MagicAcademyCheck();
}

void SetUpLab(const FieldUnitPtr& unit)
{
    const auto model = PartOf<unit_model_script>(unit);
    if (unit->cur_hero_user_index > 0)
        unit->cur_CitizenPrefab =
            PutInto(model->GetCharPostion(), GetCharacterPrefabByUserCharIndex(unit->cur_hero_user_index));
    model->Call_CheckAniState(unit, unit_model_script::Nothing);
}

void SetUpWorkshop(const FieldUnitPtr& unit)
{
    PartOf<unit_model_script>(unit)->CreateUnitNpcV3(unit_model_script::StateOf(*unit), unit);
}

void SetUpMarket(const FieldUnitPtr& unit)
{
    const s_MapMarketInfo& market = My<MarketMaps>().mapMarketInfo;
    ShowStallOf(unit, market.shopIndex);
    ShowClerkOf(unit, market.npcIndex);
    if (SocialMarketManager::Instance()->mainAlramType) // the stall has sold before this stood
        PartOf<FieldUnitObject>(unit)->ShowMarketSellIcon();
}

void SetUpExchange(const FieldUnitPtr& unit)
{
    PartOf<unit_model_script>(unit)->CreateExchangeNpc(unit);
}

void SetUpTower(const FieldUnitPtr& unit)
{
    const auto town = FieldUnitManager::Instance();
    town->ChangeTowerDirect(unit);
    town->ShowGameTowerUnitIcon(My<s_UserTowerGameData>().playCount > 0);
}

void SetUpWhaleShop(const FieldUnitPtr& unit)
{
    GameDataManager::Instance()->whaleFieldUnit = PartOf<FieldUnitObject>(unit);
    My<OrderBoards>().whaleShopNum = unit->unit_index;
    Hud()->noticeWhaleShopIcon->setActive(true);
}

void SetUpTownShop(const FieldUnitPtr& unit)
{
    if (!IsOwnTown())
        return;
    GameDataManager::Instance()->npcShopUnit = PartOf<FieldUnitObject>(unit);
    NpcShop& shop = My<NpcShop>();
    if (shop.slotRefleshTimeSpan <= Duration() && !shop.asking.lasts())
        DBSend_GetNpcStore();
}

void SetUpMuseum(const FieldUnitPtr&)
{
    DBSend_GetUserAnimalData(TheTown);
    AnimalManager::Instance()->CheckAnimalMuseumIconBalloon();
}

void SetUpAnimalBoard(const FieldUnitPtr&)
{
    ShowKeysInTown();
}

void SetUpRoulette(const FieldUnitPtr& unit)
{
    const auto model = PartOf<unit_model_script>(unit);
    model->Call_CheckAniState(unit, unit_model_script::Nothing);
    model->PlayRouletteAction();
    FieldUnitManager::Instance()->ShowRouletteUnitIcon(My<s_UserRoulretteData>().roulretteUseCount > 0);
}

void SetUpHallOfFame(const FieldUnitPtr& unit)
{
    PartOf<unit_model_script>(unit)->PlayAction();
    if (const auto hud = Hud())
        hud->ShowAchieveTagCheck(); // achievements were reached before it stood
}

void SetUpInn(const FieldUnitPtr&)
{
    HVGachaManager::Instance()->FreeGachaCheck();
}

void SetUpHeroBook(const FieldUnitPtr&)
{
    My<HeroBook>().isUpdate_HeroCollection = true; // its pages have filled up before it stood
}

void ShowRoad(const FieldUnitPtr& road)
{
    PartOf<unit_model_script>(road)->RoadSubSetActiveByOrder(true, road->level);
}

void ShowWall(const FieldUnitPtr& wall)
{
    FieldUnitManager::Instance()->ChangeWallLevel(*wall);
}

using ByType = std::unordered_map<FIELD_UNIT_TYPE, void (*)(const FieldUnitPtr&)>;

const ByType onPlaced = {
    {FIELD_CASTLE, PlaceCastle},
    {FIELD_STORAGE, PlaceStorage},
    {FIELD_MERGE, PlaceMergedHouse},
    {FIELD_ZOO_HOUSE, PlaceZooHouse},
    {FIELD_BOARD, PlaceDragon},
    {FIELD_ELEPHANT_BOARD_1, PlaceElephant},
    {FIELD_ELEPHANT_BOARD_2, PlaceElephant},
    {FIELD_ELEPHANT_BOARD_3, PlaceElephant},
    {FIELD_ROAD, ShowRoad},
    {FIELD_WALL, ShowWall},
};

const ByType onBuilt = {
    {FIELD_FACTORY_V3, SetUpWorkshop},      {FIELD_LAB, SetUpLab},           {FIELD_MARKET, SetUpMarket},
    {FIELD_EXCHANGE, SetUpExchange},        {FIELD_BRICK_TOWER, SetUpTower}, {FIELD_WHAEL_BOARD, SetUpWhaleShop},
    {FIELD_TRADE, SetUpTownShop},           {FIELD_ZOO_MUSEUM, SetUpMuseum}, {FIELD_ROULETTE, SetUpRoulette},
    {FIELD_ACHIEVE, SetUpHallOfFame},       {FIELD_CRAFT, SetUpWorkbench},   {FIELD_MASTERY, SetUpAcademy},
    {FIELD_ANIMAL_BOARD, SetUpAnimalBoard}, {FIELD_COLLECT, SetUpHeroBook},  {FIELD_INN, SetUpInn},
};

void Call(const ByType& steps, const FieldUnitPtr& unit)
{
    if (const auto step = steps.find(unit->unit_type); step != steps.end())
        step->second(unit);
}

} // namespace

void TakeItsPlace(const FieldUnitPtr& unit)
{
    Call(onPlaced, unit);
}

void BeginWork(const FieldUnitPtr& unit)
{
    Call(onBuilt, unit);
}

std::vector<s_RewardItemData> GiftsOf(const FieldUnitData_DB& kind)
{
    using enum e_RewardType;
    std::vector<s_RewardItemData> gifts;
    if (kind.unit_type == FIELD_HOUSE)
        gifts.push_back({Pop, 0, kind.pop_incr});
    if (kind.unit_type == FIELD_PUBLIC)
        gifts.push_back({MaxPop, 0, kind.maxPop_incr});
    if (kind.unit_type == FIELD_HOUSE || kind.unit_type == FIELD_DECO || kind.unit_type == FIELD_JOIN_DECO)
        gifts.push_back({HappyPoint, 0, kind.hp_point});
    std::erase_if(gifts, [](const s_RewardItemData& gift) { return gift.reward_amount <= 0; });
    return gifts;
}

// They fly to the HUD. Happiness comes unseen as long as the HUD doesn't show it.
void HandOut(std::vector<s_RewardItemData> gifts, const FieldUnit& from)
{
    const bool showsHappiness = UserDataManager::Instance()->UserLevel() >= GameDataManager::happyPointShowLevel;
    std::erase_if(gifts, [&](const s_RewardItemData& gift) {
        const bool isUnseen = gift.reward_kind == e_RewardType::HappyPoint && !showsHappiness;
        if (isUnseen)
            FieldUnitObject::Credit(gift);
        return isUnseen;
    });
    if (const auto building = PartOf<FieldUnitObject>(from.cur_Prefab); building && !gifts.empty())
        building->FieldUnitDropItem(gifts);
}

void AddLabWork(const FieldUnit_MAP_NET& lab)
{
    const int group = _fieldUnit_DB.find(lab.unit_index).buff_group;
    AddBuffLabWork({.use_unit_guid = lab.unit_guid,
                    .use_unit_guid_s = toText(lab.unit_guid),
                    .use_hero_user_index = lab.hero_user_index,
                    .target_buff_group_base = group,
                    .target_buff_group = group + lab.unit_level,
                    .Complete_DateTime = lab.labBuffCompleteTime});
}

} // namespace quillhaven

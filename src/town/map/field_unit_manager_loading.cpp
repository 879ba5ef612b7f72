/*
 * Turns the server's rows into a standing town in two stages. LoadUnitListFromMsgPack reads them
 * into _fieldUnit_NetList, where Add_ADUnit may append more, and InstanceUnitObjects then walks
 * that finished list. An entry that passes the checks becomes a FieldUnit record, gets a model and
 * is either shown with a building gauge or opened for work. What a single type needs besides is
 * looked up in the tables onBuilt and onPlaced.
 */
#include <unordered_map>

#include "adventures/animal_requests.h"
#include "buildings/town_skin_manager.h"
#include "buildings/unit_gauge.h"
#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/report.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/panel.h"
#include "events/season_event_manager.h"
#include "heroes/character_models.h"
#include "net/guid_manager.h"
#include "production/ware_info.h"
#include "quests/quest_manager.h"
#include "social/market/market_requests.h"
#include "social/market/market_tables.h"
#include "social/market/social_shop_manager.h"
#include "town/inhabitants/unit_object_ai.h"
#include "town/input/field_unit_object.h"
#include "town/input/unit_model_script.h"
#include "town/input/unit_parts.h"
#include "town/map/field_area_data.h"
#include "town/map/field_map_manager.h"
#include "town/map/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/buff_lab.h"
#include "user/delivery_marks.h"
#include "user/user_data_manager.h"
#include "user/user_heroes.h"

namespace quillhaven
{

namespace
{

// What the server tells

s_Material_Server ReadSlot(const Answer& row)
{
    const auto number = [&](size_t position) { return int(row[position].AsInt()); };
    s_Material_Server slot;
    slot.material_index = number(0);
    slot.MtrlCompletTime = readInstant(row[1].AsText());
    slot.get_reduce_time = number(2);
    slot.get_count = number(3);
    slot.get_exp = number(4);
    // The rows count slots from 1 and the town from 0. A 0 in the row becomes -1, which ReadSlots
    // drops.
    slot.slot_index = number(5) - 1;
    slot.get_bonus_count = number(6);
    slot.get_bonus_exp = number(7);
    slot.get_bonus_count_type = number(8);
    return slot;
}

// Takes at most slotCount rows and keeps those whose index lies within the slots. Produce relies
// on this when it uses slot_index to address pMtrlData.
std::vector<s_Material_Server> ReadSlots(const Answer& rows)
{
    std::vector<s_Material_Server> slots;
    for (size_t i = 0; i < rows.size() && i < FieldUnit::slotCount; ++i)
        if (const auto slot = ReadSlot(rows[i]); slot.slot_index >= 0 && slot.slot_index < FieldUnit::slotCount)
            slots.push_back(slot);
    return slots;
}

FieldUnit_MAP_NET ReadUnit(const Answer& row)
{
    const auto number = [&](size_t position) { return int(row[position].AsInt()); };
    FieldUnit_MAP_NET unit;
    unit.unit_guid = number(0);
    unit.unit_index = number(1);
    unit.unit_level = number(2);
    unit.pos_x = number(4);
    unit.pos_y = number(5);
    unit.pos_z = number(6);
    const FIELD_UNIT_TYPE type = _fieldUnit_DB.find(unit.unit_index).unit_type;
    // Position 7 has two meanings, so the type must be known first. For roads and walls it is the
    // level and replaces the one read from position 2; for the rest it counts quarter turns, so 3
    // becomes 270 degrees.
    if (type == FIELD_ROAD || type == FIELD_WALL)
        unit.unit_level = number(7);
    else
        unit.rotate = number(7) * 90;
    unit.buildCompleteTime = readInstant(row[8].AsText());
    unit.build_reduce_time = number(9);
    unit.slot_num = number(10);
    unit.pMtrlData_SV = ReadSlots(row[11]);
    unit.hero_user_index = number(12);
    unit.labBuffCompleteTime = readInstant(row[13].AsText());
    unit.masteryStep = number(14);
    unit.merged = number(15);
    return unit;
}

void AddLabWork(const FieldUnit_MAP_NET& lab)
{
    // The target group lies as far above the base as the lab's level: base 40 at level 3 gives 43.
    const int group = _fieldUnit_DB.find(lab.unit_index).buff_group;
    AddBuffLabWork({.use_unit_guid = lab.unit_guid,
                    .use_unit_guid_s = toText(lab.unit_guid),
                    .use_hero_user_index = lab.hero_user_index,
                    .target_buff_group_base = group,
                    .target_buff_group = group + lab.unit_level,
                    .Complete_DateTime = lab.labBuffCompleteTime});
}

// What can't stand in the town

bool IsOnMap(const CellArea& area)
{
    const auto map = FieldMapManager::Instance();
    // The last column and row belong to the area, hence the strict comparison. Three columns from
    // 98 end at 100, which is beyond a map 100 wide.
    return area.column >= 0 && area.row >= 0 && area.lastColumn() < map->Get_MapWidth() &&
           area.lastRow() < map->Get_MapHeight();
}

// Reads the map without checking bounds, so IsOnMap has to agree first.
bool IsFree(const CellArea& area)
{
    const auto map = FieldMapManager::Instance();
    for (int z = area.row; z <= area.lastRow(); ++z)
        for (int x = area.column; x <= area.lastColumn(); ++x)
            if (map->Get_Map_OBJ_DATA(x, z).object_type != FIELD_NONE)
                return false;
    return true;
}

const char* FaultOf(const FieldUnit_MAP_NET& told) // null when there is none
{
    // Uses search, whose result may be null, because the kind may be missing from the tables. All
    // later checks need the kind.
    const FieldUnitData_DB* kind = _fieldUnit_DB.search(told.unit_index);
    if (!kind)
        return "the tables don't know it";
    // A merged unit gets no object of its own, so neither its level nor its place matters.
    if (told.merged)
        return nullptr;
    // An index of 0 marks a level without a row. Kinds that can't be upgraded have no such rows to
    // look for.
    if (kind->upgrading == 1 && UpgradeDataByIndexLevel(told.unit_index, told.unit_level).index == 0)
        return "it has no such level";
    const CellArea area = FieldAreaData::Footprint(*kind, told.rotate, told.pos_x, told.pos_z);
    if (!IsOnMap(area))
        return "it lies beyond the map";
    return IsFree(area) ? nullptr : "something stands there already";
}

// Reports the fault along with the answer, so each call for a bad unit writes to the log.
bool MayStand(const FieldUnit_MAP_NET& told)
{
    const char* fault = FaultOf(told);
    if (fault)
        report("unit ", told.unit_guid, " of kind ", told.unit_index, " and level ", told.unit_level, " at ",
               told.pos_x, ", ", told.pos_z, " is left out: ", fault);
    return !fault;
}

// What a unit is

// The n-th building of a kind has the n-th price, and those after the last one have that.
int PriceAt(const std::vector<int>& prices, int built)
{
    // With prices 100, 200 and 300, built 0 gives 100 and built 5 gives 300. The test for an empty
    // list must come first, as size() - 1 would wrap around there.
    return prices.empty() ? 0 : prices[std::min(size_t(built), prices.size() - 1)];
}

void SetCosts(FieldUnit& unit)
{
    const FieldUnitShopData_DB& offer = _fieldUnitShop_DB.find(unit.unit_index);
    unit.build_cash = offer.build_cash;
    unit.build_gold = PriceAt(offer.build_gold_arr, offer.buildCount);
    unit.build_time_src = PriceAt(offer.build_time, offer.buildCount);
    unit.pop_need = offer.pop_need;
    unit.pop_incr = offer.pop_incr;
    unit.buff_kind = offer.buff_kind;
    unit.buff_type = offer.buff_type;
    unit.buff_value = offer.buff_value;
    unit.unit_att_type = offer.unit_att_type;

    // It may have begun at another building's time.
    const Duration left = unit.CompletTime - GameTimeManager::Instance()->g_ServerTime;
    // The larger of the two times wins: a table time of 600 less 100 gives 500, but with 700
    // seconds left the total is 700. Time left counts as 0 once the moment has passed, so the
    // total can't be negative.
    unit.build_time_tot = std::max(unit.build_time_src - unit.reduece_b_time, int(std::max(left, {}).wholeSeconds()));
}

void SetSlotPrices(FieldUnit& unit)
{
    const FieldUnitData_DB& kind = unit._unit_DB();
    // A slot that is already open costs nothing. With 4 open, slots 3 and 4 get 0 while slot 5
    // keeps its price.
    const auto price = [&](int slot, int cash) { return unit.product_slot_count < slot ? cash : 0; };
    unit.slot3_cash = price(3, kind.slot3_cash);
    unit.slot4_cash = price(4, kind.slot4_cash);
    unit.slot5_cash = price(5, kind.slot5_cash);
    unit.slot6_cash = kind.slot6_cash;
}

void SetLevels(FieldUnit& unit)
{
    constexpr std::array learning{FIELD_HOUSE, FIELD_FACTORY_V1, FIELD_FACTORY_V2, FIELD_FACTORY_V3, FIELD_FACTORY_V10};
    // The same condition as in FaultOf, which has already made sure that the unit's level has a
    // row.
    if (unit._unit_DB().upgrading != 1)
        return;
    unit.upgrade_max_level = UpgradeMaxLevel(unit.unit_index);
    if (std::ranges::find(learning, unit.unit_type) != learning.end())
        unit.upgrade_reward_value = unit._upgrade_DB().upgrade_reward_amount;
}

// In the workshops of the player's own town heroes work whom the list of heroes has told of.
void SetHero(FieldUnit& unit, const FieldUnit_MAP_NET& told)
{
    unit.cur_hero_user_index = told.hero_user_index;
    const auto& workers = FieldUnitManager::Instance()->_fieldUnit_HeroData;
    const auto worker = workers.find(told.unit_guid);
    // In all these cases the hero from the server's row stays.
    if (unit.unit_type != FIELD_FACTORY_V3 || !IsOwnTown() || worker == workers.end())
        return;
    // The list of heroes overrides the row, and that hero is entered as being at work.
    unit.cur_hero_user_index = worker->second;
    UseDungeonHeroListByUserIndex(worker->second, HERO_AT_WORK);
}

FieldUnitPtr MakeRecord(const FieldUnit_MAP_NET& told)
{
    const auto unit = std::make_shared<FieldUnit>();
    unit->live_object = true;
    unit->guid = toText(told.unit_guid);
    unit->local_guid = GuidManager::Instance()->GetLocalGuid();
    unit->unit_index = told.unit_index;
    unit->unit_type = unit->_unit_DB().unit_type;
    unit->pos_x = told.pos_x;
    unit->pos_z = told.pos_z;
    unit->rotate_y = told.rotate;
    unit->level = told.unit_level;
    unit->CompletTime = told.buildCompleteTime;
    unit->reduece_b_time = told.build_reduce_time;
    unit->product_slot_count = told.slot_num;
    unit->masteryStep = told.masteryStep;
    unit->MasteryAllStepConvertByLevel();
    unit->cur_skin_index = TownSkinManager::Instance()->GetCurTownSkinIndex(told.unit_index);
    unit->Net_Check = e_NET_CHECK::OK_DATA;
    // These four read what was set above: the open slots, the type, the completion time and its
    // reduction. They have to stay behind those lines.
    SetSlotPrices(*unit);
    SetLevels(*unit);
    SetCosts(*unit);
    SetHero(*unit, told);
    return unit;
}

// What it makes

s_Material MakeSlot(const s_Material_Server& told, FIELD_UNIT_TYPE maker)
{
    enum Bonus
    {
        Doubled = 1,
        Learnt,
        Both,
        OfEventHero = 100, // in addition
    };
    const bool grows = maker == FIELD_FACTORY_V0 || maker == FIELD_FACTORY_V10;
    // The hundreds are split off first: 103 leaves 3, which means both bonuses, and 102 leaves 2,
    // the learnt one. Without a bonus amount neither of the two is flagged.
    const int bonus = told.get_bonus_count > 0 ? told.get_bonus_count_type % OfEventHero : 0;

    // Starts as a copy of the table's row; the lines below overwrite what the server knows better.
    // This copy also supplies farmProductTime, which they read.
    s_Material slot = materialAllData.find(told.material_index);
    slot.slot_index = told.slot_index;
    slot.material_index = slot.product_id = told.material_index;
    slot.MtrlCompletTime = told.MtrlCompletTime;
    slot.product_gold = 0;
    slot.product_xp = told.get_exp;
    slot.product_material = slot.product_count = told.get_count;
    slot.product_time = slot.farmProductTime;
    slot.product_reduce_time = told.get_reduce_time;
    // The server's number has two meanings. For the two growing types it is a saving, so 300 less
    // 60 gives 240; for the others it is taken as the whole time.
    slot.product_tot_time = grows ? slot.farmProductTime - told.get_reduce_time : told.get_reduce_time;
    slot.product_bonus_exp = told.get_bonus_exp;
    slot.product_bonus_mtrl_amount = told.get_bonus_count;
    slot.is_bouns = bonus == Doubled || bonus == Both;
    slot.is_mastery_mtrladd = bonus == Learnt || bonus == Both;
    slot.is_event_hero_bouns = told.get_bonus_count_type >= OfEventHero;
    return slot;
}

// Decides in Open whether a finished building goes through Produce or simply plays its idle
// animation.
bool IsProducer(FIELD_UNIT_TYPE type)
{
    constexpr std::array producers{FIELD_FACTORY_V0, FIELD_FACTORY_V1,  FIELD_FACTORY_V2,
                                   FIELD_FACTORY_V3, FIELD_FACTORY_V10, FIELD_ADV_CRAFT};
    return std::ranges::find(producers, type) != producers.end();
}

void Sleep(const FieldUnitPtr& unit)
{
    const auto model = PartOf<unit_model_script>(unit);
    model->PlayZzzEffect(EffectHeight(*unit), unit->unit_type);
    model->PlayIdle();
}

// Fills the unit's slots first, then chooses between waiting, sleeping and working. The model must
// exist by now, since each of these paths can reach for its scripts.
void Produce(const FieldUnitPtr& unit, const std::vector<s_Material_Server>& slots)
{
    const auto units = FieldUnitManager::Instance();
    for (const s_Material_Server& slot : slots)
        unit->pMtrlData[size_t(slot.slot_index)] = MakeSlot(slot, unit->unit_type);
    // Stands before the returns for empty slots, so an idle workshop gets its figure as well.
    if (unit->unit_type == FIELD_FACTORY_V3)
        PartOf<unit_model_script>(unit)->CreateUnitNpcV3(0, unit);
    // In the player's own town such a unit is only noted here and starts later. It neither falls
    // asleep nor reaches ProductReActive; in another town it sleeps like the rest.
    if (slots.empty() && unit->unit_type == FIELD_FACTORY_V10 && IsOwnTown())
        return units->_needProductV10List.push_back(PartOf<FieldUnitObject>(unit));
    if (slots.empty())
        return Sleep(unit);
    // The look of the field follows the crop in slot 0, so the slots must have been filled before.
    if (unit->unit_type == FIELD_FACTORY_V0)
        units->ChangeFarmPrefab(unit, unit->pMtrlData[0].unit_index);
    unit->ProductReActive();
}

// How it looks

LayoutPtr TemplateOf(const FieldUnit& unit)
{
    const FieldUnitData_DB& kind = unit._unit_DB();
    const s_TownSkinData* skin = unit.cur_skin_index > 0 ? townSkinTable.search(unit.cur_skin_index) : nullptr;
    // A skin with releaseOption set is treated as if the unit wore none, and the kind's own model
    // and bundle are used.
    const bool wearsSkin = skin && !skin->releaseOption;
    const int look = unit._upgrade_DB().view;
    std::string suffix;
    // Mirrored types have a model of their own for any turn, so their name gets "_flip" and no
    // number for the look. Others get a number from look 2 on, such as "_02", unless they wear a
    // skin.
    if (HasMirroredModel(unit.unit_type))
        suffix = unit.rotate_y != 0 ? "_flip" : "";
    else if (look >= 2 && !wearsSkin)
        suffix = formatText("_{0:00}", look);
    return GameResManager::Instance()->LoadObjectAssetBundle(
        e_ResourceType::UNIT, (wearsSkin ? skin->modelName : kind.model_name) + suffix,
        wearsSkin ? skin->bundle : kind.bundle, int(suffix.size()));
}

void Turn(const FieldUnitPtr& unit)
{
    const auto behaviour = PartOf<FieldUnitObject>(unit);
    const auto model = PartOf<unit_model_script>(unit);
    // Only the first child is turned. The prefab itself stays at the corner of its cell, where
    // MakeObject has put it.
    const auto holder = unit->cur_Prefab->child(size_t(0));
    // Mirrored types got their turn with the choice of template; turning them here as well would
    // apply it twice.
    const int angle = HasMirroredModel(unit->unit_type) ? 0 : unit->rotate_y;
    const float height = unit->_unit_DB().ground == 2 ? -1 : 0;
    // Keeps the template's own offset before the holder moves. Turn therefore needs a fresh model:
    // a second call would take the moved position for the original one.
    const float x = unit->unit_gap_x = holder->position().x, z = unit->unit_gap_z = holder->position().z;
    // At 90 and 270 degrees the offset changes axes and signs: x 1.5 and z -1 become x 1 and z
    // -1.5.
    holder->setPosition(angle % 180 == 0 ? vec3(x, height, z) : vec3(-z, height, -x));
    holder->setAngles({0, angle, 0});
    // Any angle other than 0 also flips the model along x.
    holder->setScale({angle == 0 ? 1 : -1, 1, 1});
    if (unit->_unit_DB().chg_ani_type == 2)
        model->SetModelRotate(unit->rotate_y);
    behaviour->SetShadows(angle != 0);
    behaviour->AdjustEffect(unit->rotate_y);
    model->UnitEffectRotate(1, unit->rotate_y);
}

// False when there is no whole model of it.
bool MakeObject(const FieldUnitPtr& unit, Ref<Object> group)
{
    unit->cur_Prefab = instantiate(TemplateOf(*unit), group);
    const auto behaviour = PartOf<FieldUnitObject>(unit);
    // Later steps use both scripts without asking, so a model that lacks either is refused here.
    // What was made of it is destroyed, lest half a building stay in the town.
    if (!behaviour || !PartOf<unit_model_script>(unit))
    {
        if (unit->cur_Prefab)
            unit->cur_Prefab->destroy();
        return false;
    }
    behaviour->fieldUnit = unit;
    unit->cur_Prefab->setPosition(cellCorner({unit->pos_x, unit->pos_z}));
    Turn(unit);
    return true;
}

void ShowGauge(const FieldUnitPtr& unit)
{
    const auto gauge = AddFieldHud(e_FieldBalloonGroup::ItemDropHUD, ResourcePaths::fieldObjectPrefabUrl + "UnitGauge");
    if (!gauge)
        return;
    unit->UnitGauge_Prefab = gauge;
    // True becomes 1 and false 0: in another player's town the gauge exists but can't be seen.
    gauge->get<Panel>()->alpha = IsOwnTown();
    gauge->get<UIFollowTargetGapPosition>()->target = unit->cur_Prefab;
    gauge->add<UnitGauge>().UpdateBuildingGauge(unit);
}

// What a building does for the player

// People, the room for them, and happiness.
void BringPeople(const FieldUnitData_DB& kind)
{
    // The totals belong to the player, so a visit to another town must not add to them.
    if (!IsOwnTown())
        return;
    const auto user = UserDataManager::Instance();
    if (kind.unit_type == FIELD_PUBLIC)
        user->AddPublicPopulationLimit(kind.maxPop_incr);
    if (kind.unit_type == FIELD_HOUSE)
        user->AddPopulationLimit(kind.pop_incr);
    // A house counts twice, for the room above and for happiness here.
    if (kind.unit_type == FIELD_HOUSE || kind.unit_type == FIELD_DECO || kind.unit_type == FIELD_JOIN_DECO)
        user->AddHappyPoint(kind.hp_point, false, false);
}

// It has become a part of another building, or lacks a model: people live there all the same.
void CountUnseen(const FieldUnit_MAP_NET& told)
{
    const FieldUnitData_DB& kind = _fieldUnit_DB.find(told.unit_index);
    // A unit that is still being built brings nobody yet. Types other than these two leave the
    // shop's count alone as well.
    if (told.buildCompleteTime.isSet() || (kind.unit_type != FIELD_HOUSE && kind.unit_type != FIELD_PUBLIC))
        return;
    BringPeople(kind);
    FieldUnitManager::Instance()->BuildShopCountSet(told.unit_index);
}

// Each of these is for one type of unit, see the lists below.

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
    // The player's own capacity and its icon must not take on the level of a storage in a town
    // that is only visited.
    if (!IsOwnTown())
        return;
    game->UserStorageMax = unit->_upgrade_DB().warehouse_capa;
    UiManager::Instance()->GetWareInfo()->WareIconLevelSet(unit->_upgrade_DB().view);
}

void PlaceMergedHouse(const FieldUnitPtr& unit)
{
    GameDataManager::Instance()->mergeFieldUnitList.push_back(unit);
    PartOf<FieldUnitObject>(unit)->FieldUnitUpgradeBalloonSet();
}

void PlaceTower(const FieldUnitPtr& unit)
{
    if (UserDataManager::Instance()->userTowerGameData.playCount > 0)
        PartOf<FieldUnitObject>(unit)->ShowReadyGameTowerIcon();
}

void PlaceZooHouse(const FieldUnitPtr& unit)
{
    // The unit index is the key, so a later house with the same index takes the place of the
    // earlier one.
    FieldUnitManager::Instance()->_fieldUnitAnimalList[unit->unit_index] = unit;
}

void PlaceAcademy(const FieldUnitPtr&)
{
    MagicAcademyCheck();
}

// Shared by the dragon and the elephants, which get the script that moves them on top of what
// their prefab holds.
void SendOut(const FieldUnitPtr& board)
{
    board->cur_Prefab->add<UnitObject_AI>();
    board->workstate = 0;
    board->is_reactive = true;
}

void PlaceDragon(const FieldUnitPtr& unit)
{
    GameDataManager::Instance()->dragonFieldUnit = PartOf<FieldUnitObject>(unit);
    SocialShopManager::Instance()->dragonShopNum = unit->unit_index;
    SendOut(unit);
    Hud()->noticeIcon->setActive(true);
}

void PlaceElephant(const FieldUnitPtr& unit)
{
    const auto game = GameDataManager::Instance();
    const std::array elephants{&game->elephantFieldUnit1, &game->elephantFieldUnit2, &game->elephantFieldUnit3};
    // Counts on the three board types following one another: the first gives 0 and the third 2.
    // The number addresses both the array above and elephantShopNum, to which ForgetLastTown gives
    // three entries.
    const auto number = size_t(unit->unit_type - FIELD_ELEPHANT_BOARD_1);
    *elephants[number] = PartOf<FieldUnitObject>(unit);
    SocialShopManager::Instance()->elephantShopNum[number] = unit->unit_index;
    // Undoes the angle that Turn has given to the holder, so the row's rotation doesn't show in
    // it.
    unit->cur_Prefab->child(size_t(0))->setAngles(vec3(0));
    SendOut(unit);
    Hud()->noticeElephantShopIcon->setActive(true);
}

// Gives the new object the layer of the place it is put into, and returns null when nothing could
// be made.
Ref<Object> PutInto(const Ref<Object>& place, const LayoutPtr& layout)
{
    const auto thing = instantiate(layout, place);
    if (thing)
        thing->setLayers(place->layer);
    return thing;
}

void OpenLab(const FieldUnitPtr& unit)
{
    const auto model = PartOf<unit_model_script>(unit);
    // Without a hero the place stays empty, but the animation state is still checked below.
    if (unit->cur_hero_user_index > 0)
        unit->cur_CitizenPrefab =
            PutInto(model->GetCharPostion(), GetCharacterPrefabByUserCharIndex(unit->cur_hero_user_index));
    model->Call_CheckAniState(unit, unit_model_script::Nothing);
}

void OpenMarket(const FieldUnitPtr& unit)
{
    const s_MapMarketInfo& market = UserDataManager::Instance()->mapMarketInfo;
    const auto model = PartOf<unit_model_script>(unit);
    // Shop and employee are independent of each other: an index of 0 leaves just that place empty.
    if (market.shopIndex > 0)
        unit->cur_StagePrefab =
            PutInto(model->GetShopPostion(),
                    GameResManager::Instance()->LoadObjectAssetBundle(
                        e_ResourceType::BUILDING_IN, marketMapShopAllData.find(market.shopIndex).prefab));
    if (market.npcIndex > 0)
        unit->cur_CitizenPrefab =
            PutInto(model->GetCharPostion(),
                    GetCharacterPrefabByCharIndex(marketMapEmployeeAllData.find(market.npcIndex).character_index));
}

void OpenExchange(const FieldUnitPtr& unit)
{
    PartOf<unit_model_script>(unit)->CreateExchangeNpc(unit);
}

void OpenTower(const FieldUnitPtr& unit)
{
    FieldUnitManager::Instance()->ChangeTowerDirect(unit);
}

void OpenWhaleShop(const FieldUnitPtr& unit)
{
    GameDataManager::Instance()->whaleFieldUnit = PartOf<FieldUnitObject>(unit);
    SocialShopManager::Instance()->whaleShopNum = unit->unit_index;
    Hud()->noticeWhaleShopIcon->setActive(true);
}

void OpenTownShop(const FieldUnitPtr& unit)
{
    if (!IsOwnTown())
        return;
    GameDataManager::Instance()->npcShopUnit = PartOf<FieldUnitObject>(unit);
    const auto shop = SocialShopManager::Instance();
    // The exchange raises the flag and tells whether it was up before, so a request goes out only
    // once until something lowers it. It stands second so that the flag stays down while there is
    // still time left.
    if (shop->slotRefleshTimeSpan <= Duration() && !std::exchange(shop->npcShopCallState, true))
        DBSend_GetNpcStore(e_ServerPHPType::npcstore);
}

void OpenMuseum(const FieldUnitPtr&)
{
    DBSend_GetUserAnimalData(e_ServerPHPType::Animal, 0, 0);
}

void OpenRoulette(const FieldUnitPtr& unit)
{
    const auto model = PartOf<unit_model_script>(unit);
    model->Call_CheckAniState(unit, unit_model_script::Nothing);
    model->PlayRouletteAction();
}

void OpenHallOfFame(const FieldUnitPtr& unit)
{
    PartOf<unit_model_script>(unit)->PlayAction();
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

// Steps for a unit with a model, whether it is finished or still being built. They run after it
// has entered the town's lists.
const ByType onPlaced = {
    {FIELD_CASTLE, PlaceCastle},
    {FIELD_STORAGE, PlaceStorage},
    {FIELD_MERGE, PlaceMergedHouse},
    {FIELD_BRICK_TOWER, PlaceTower},
    {FIELD_ZOO_HOUSE, PlaceZooHouse},
    {FIELD_MASTERY, PlaceAcademy},
    {FIELD_BOARD, PlaceDragon},
    {FIELD_ELEPHANT_BOARD_1, PlaceElephant},
    {FIELD_ELEPHANT_BOARD_2, PlaceElephant},
    {FIELD_ELEPHANT_BOARD_3, PlaceElephant},
    {FIELD_ROAD, ShowRoad},
    {FIELD_WALL, ShowWall},
};

// Steps for finished units only, called from Open and so before those of onPlaced. A finished
// brick tower has an entry in both: it gets its height first and its icon afterwards.
const ByType onBuilt = {
    {FIELD_LAB, OpenLab},           {FIELD_MARKET, OpenMarket},         {FIELD_EXCHANGE, OpenExchange},
    {FIELD_BRICK_TOWER, OpenTower}, {FIELD_WHAEL_BOARD, OpenWhaleShop}, {FIELD_TRADE, OpenTownShop},
    {FIELD_ZOO_MUSEUM, OpenMuseum}, {FIELD_ROULETTE, OpenRoulette},     {FIELD_ACHIEVE, OpenHallOfFame},
};

// A type without an entry needs nothing special, so it is passed over.
void Call(const ByType& steps, const FieldUnitPtr& unit)
{
    if (const auto step = steps.find(unit->unit_type); step != steps.end())
        step->second(unit);
}

void Open(const FieldUnitPtr& unit, const std::vector<s_Material_Server>& slots)
{
    // Reached only for finished units, so a building site adds no people and no happiness.
    BringPeople(unit->_unit_DB());
    if (IsProducer(unit->unit_type))
        Produce(unit, slots);
    else
        PartOf<unit_model_script>(unit)->PlayIdle();
    Call(onBuilt, unit);
}

} // namespace

void FieldUnitManager::LoadUnitListFromMsgPack(const Answer& answer)
{
    _fieldUnit_NetList.clear();
    ClearBuffLabWork();
    for (const Answer& row : answer["data"])
    {
        // The reference is good only until the next emplace_back, which may move the list's
        // elements.
        const FieldUnit_MAP_NET& unit = _fieldUnit_NetList.emplace_back(ReadUnit(row));
        // A lab that is still being built can't have work under way.
        if (_fieldUnit_DB.find(unit.unit_index).unit_type == FIELD_LAB && !unit.buildCompleteTime.isSet())
            AddLabWork(unit);
    }
    if (_fieldUnit_NetList.empty())
        report("the server tells of an empty town");
    // Set for an empty answer too: such a town is reported, but it counts as loaded.
    load_UnitList = true;
}

// Has to run between LoadUnitListFromMsgPack, which clears the list, and InstanceUnitObjects,
// which reads it.
void FieldUnitManager::Add_ADUnit()
{
    SeasonEventManager::Instance()->CheckOperEvent();
    const auto user = UserDataManager::Instance();
    for (const int offer : user->userADUnitData)
    {
        const s_AD_UnitData& unit = AD_UnitData.find(offer);
        // Both limits belong to the range: with 5 and 10, levels 5 and 10 still get the unit.
        if (unit.build_min_level > user->UserLevel() || user->UserLevel() > unit.build_max_level)
            continue;
        // Only kind, place and rotation are filled in. The rest, such as the guid, keeps the
        // defaults of the struct, and the entry passes through the same checks as those from the
        // server.
        FieldUnit_MAP_NET& added = _fieldUnit_NetList.emplace_back();
        added.unit_index = unit.unit_index;
        added.pos_x = int(unit.pos.x);
        added.pos_y = int(unit.pos.y);
        added.pos_z = int(unit.pos.z);
        added.rotate = unit.rotate;
    }
}

// Withdraws the offer for the next Add_ADUnit. An entry already in the list, or a unit that
// already stands, is left as it is.
void FieldUnitManager::Sub_ADUnit(int offer)
{
    std::erase(UserDataManager::Instance()->userADUnitData, offer);
}

bool FieldUnitManager::HaveFieldUnitInNetList(int unitIndex) const
{
    return std::ranges::find(_fieldUnit_NetList, unitIndex, &FieldUnit_MAP_NET::unit_index) != _fieldUnit_NetList.end();
}

// The first unit of the type in the list decides, and 0 means that there is none.
int FieldUnitManager::Get_LevelInNetList(FIELD_UNIT_TYPE type) const
{
    for (const FieldUnit_MAP_NET& unit : _fieldUnit_NetList)
        if (_fieldUnit_DB.find(unit.unit_index).unit_type == type)
            return unit.unit_level;
    return 0;
}

void FieldUnitManager::InstanceUnitObjects()
{
    // Must come before the loop, because the Place and Open steps write into the very fields that
    // this resets.
    ForgetLastTown();
    for (const FieldUnit_MAP_NET& told : _fieldUnit_NetList)
        InstanceUnit(told);
    Hud()->SetPopulation();
    Hud()->SetHappyPoint();
    // Waits for the whole loop: the list may name a building before the road beside it.
    FieldUnitNoRoadIconCheck();
    StartUpdateJoindeco();
    create_Unit_OK = true;
    BuildShopDecoAddCountSet();
}

// Resets what the steps for single types leave behind. It doesn't touch _fieldUnitList;
// DeleteAllFieldUnit does that, and it clears the list from the server too, so it has to run
// before loading.
void FieldUnitManager::ForgetLastTown()
{
    const auto shop = SocialShopManager::Instance();
    const auto game = GameDataManager::Instance();
    Hud()->SetNoticeInit();
    shop->whaleShopNum = shop->dragonShopNum = 0;
    shop->elephantShopNum.assign(3, 0);
    game->npcShopUnit = nullptr;
    game->mergeFieldUnitList.clear();
    TutorialManager::Instance()->FieldUnitFirstClickFingerDelete(0);
    _needProductV10List.clear();
    _fieldUnitAnimalList.clear();
    ClearBuildShopCountSet();
}

// Takes one entry all the way into the town. The order matters: the record is needed for the
// model, and the model for the gauge, for production and for the steps by type.
void FieldUnitManager::InstanceUnit(const FieldUnit_MAP_NET& told)
{
    constexpr int unseen = 2; // has never stood in a town
    // The unseen kind is tested first and so dropped without a report.
    if (told.unit_index == unseen || !MayStand(told))
        return;
    if (told.merged)
        return CountUnseen(told);

    const FieldUnitPtr unit = MakeRecord(told);
    const bool isGround = unit->unit_type == FIELD_ROAD || unit->unit_type == FIELD_WALL;
    const bool hasModel = MakeObject(unit, isGround ? fieldRoadObjGroup : fieldUnitObjGroup);
    // Comes before the test for a model, so a unit that lacks one goes through this as well.
    FieldAreaData::Set_Field_Size(unit, false);
    if (!hasModel)
    {
        // Such a unit gets a dummy and is counted where people live in it, but it never enters
        // _fieldUnitList and its type's steps don't run.
        ChangeFieldUnitPrefabForDummy(*unit);
        return CountUnseen(told);
    }
    // A completion time that is set means that the building isn't finished, and its slots are
    // ignored until it is.
    if (unit->CompletTime.isSet())
        ShowGauge(unit);
    else
        Open(unit, told.pMtrlData_SV);
    CreateFieldUnit_BuyComplete(unit);
    // Asked after Open, since production may have begun there.
    if (unit->pro_state == PRODUCT_STATE_NONE)
        TutorialManager::Instance()->FieldUnitFirstClickFinger(*unit);
    Call(onPlaced, unit);
    BuildShopCountSet(unit->unit_index);
}

void FieldUnitManager::CreateFieldUnit_BuyComplete(const FieldUnitPtr& unit)
{
    if (unit->unit_type == FIELD_STORAGE && IsOwnTown())
        QuestManager::Instance()->QuestStateChange(eMissionKind::WARE_CAPACITY, 0, unit->_upgrade_DB().warehouse_capa,
                                                   true, false);
    // Roads, walls and the like go into the list of their own kind and into the common one below;
    // for other types PiecesLike gives null.
    if (PiecesByCell* pieces = PiecesLike(unit->unit_type))
        pieces->push_back(unit);
    _fieldUnitList.push_back(unit);
}

} // namespace quillhaven

#include "buildings/town_skin_manager.h"
#include "buildings/unit_gauge.h"
#include "core/game_time_manager.h"
#include "core/local_push.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/report.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/panel.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/season/season_event_manager.h"
#include "heroes/user_heroes.h"
#include "heroes/work/buff_lab.h"
#include "net/guid_manager.h"
#include "quests/quest_manager.h"
#include "shops/orders/order_boards.h"
#include "town/ground/field_map_manager.h"
#include "town/units/event_units.h"
#include "town/units/field_area_data.h"
#include "town/units/field_unit_manager.h"
#include "town/units/planned_units.h"
#include "town/units/unit_roles.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// What can't stand in the town

bool IsOnMap(const CellArea& area)
{
    const auto map = FieldMapManager::Instance();
    return area.column >= 0 && area.column <= map->Get_MapWidth() - area.columns && area.row >= 0 &&
           area.row <= map->Get_MapHeight() - area.rows;
}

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
    const FieldUnitData_DB* kind = _fieldUnit_DB.search(told.unit_index);
    if (!kind)
        return "the tables don't know it";
    if (told.merged)
        return nullptr;
    if (kind->upgrading == 1 && UpgradeDataByIndexLevel(told.unit_index, told.unit_level).index == 0)
        return "it has no such level";
    const CellArea area = FieldAreaData::Footprint(*kind, told.rotate, told.pos_x, told.pos_z);
    if (!IsOnMap(area))
        return "it lies beyond the map";
    return IsFree(area) ? nullptr : "something stands there already";
}

// What a unit is

void SetCosts(FieldUnit& unit)
{
    const FieldUnitShopData_DB& offer = _fieldUnitShop_DB.find(unit.unit_index);
    unit.build_cash = offer.build_cash;
    unit.build_gold = offer.OfNext(offer.build_gold_arr);
    unit.build_time_src = offer.OfNext(offer.build_time);
    unit.pop_incr = offer.pop_incr;
    unit.buff_kind = offer.buff_kind;
    unit.buff_value = offer.buff_value;
    unit.unit_att_type = offer.unit_att_type;

    // It may have begun at another building's time.
    const Duration left = unit.timeSpan();
    unit.build_time_tot = std::max(unit.build_time_src - unit.reduece_b_time, int(std::max(left, {}).wholeSeconds()));
}

void SetSlotPrices(FieldUnit& unit)
{
    const FieldUnitData_DB& kind = unit._unit_DB();
    const auto price = [&](int slot, int cash) { return unit.product_slot_count < slot ? cash : 0; };
    unit.slot3_cash = price(3, kind.slot3_cash);
    unit.slot4_cash = price(4, kind.slot4_cash);
    unit.slot5_cash = price(5, kind.slot5_cash);
    unit.slot6_cash = kind.slot6_cash;
}

// In the workshops of the player's own town heroes work whom the list of heroes has told of.
void SetHero(FieldUnit& unit, const FieldUnit_MAP_NET& told)
{
    unit.cur_hero_user_index = told.hero_user_index;
    const auto& workers = FieldUnitManager::Instance()->_fieldUnit_HeroData;
    const auto worker = workers.find(told.unit_guid);
    if (unit.unit_type != FIELD_FACTORY_V3 || !IsOwnTown() || worker == workers.end())
        return;
    unit.cur_hero_user_index = worker->second;
    UseDungeonHeroListByUserIndex(worker->second, HERO_AT_WORK);
}

// What it makes

int SecondsToMake(const s_Material& made, const FieldUnitData_DB& maker)
{
    const auto recipe = std::ranges::find(maker.product_info, made.material_index, &s_ProductInfo::product_index);
    return recipe != maker.product_info.end() ? recipe->product_time : made.farmProductTime;
}

s_Material MakeSlot(const s_Material_Server& told, const FieldUnitData_DB& maker)
{
    enum Bonus
    {
        Doubled = 1,
        Learnt,
        Both,
        OfEventHero = 100, // in addition
    };
    const int bonus = told.get_bonus_count > 0 ? told.get_bonus_count_type % OfEventHero : 0;

    s_Material slot = materialAllData.find(told.material_index);
    slot.slot_index = told.slot_index;
    slot.material_index = slot.product_id = told.material_index;
    slot.MtrlCompletTime = told.MtrlCompletTime;
    slot.product_gold = 0;
    slot.product_xp = told.get_exp;
    slot.product_material = slot.product_count = told.get_count;
    slot.product_time = SecondsToMake(slot, maker);
    slot.product_reduce_time = told.get_reduce_time;
    slot.product_tot_time = slot.product_time - told.get_reduce_time;
    slot.product_bonus_exp = told.get_bonus_exp;
    slot.product_bonus_mtrl_amount = told.get_bonus_count;
    slot.is_bouns = bonus == Doubled || bonus == Both;
    slot.is_mastery_mtrladd = bonus == Learnt || bonus == Both;
    slot.is_event_hero_bouns = told.get_bonus_count_type >= OfEventHero;
    return slot;
}

void Sleep(const FieldUnitPtr& unit)
{
    const auto model = PartOf<unit_model_script>(unit);
    model->PlayZzzEffect(EffectHeight(*unit), unit->unit_type);
    model->PlayIdle();
}

void Produce(const FieldUnitPtr& unit, const std::vector<s_Material_Server>& slots)
{
    const auto units = FieldUnitManager::Instance();
    for (const s_Material_Server& slot : slots)
    {
        unit->pMtrlData[size_t(slot.slot_index)] = MakeSlot(slot, unit->_unit_DB());
        AddLocalPushDataForFieldUnit(*unit, slot.slot_index);
    }
    if (slots.empty() && unit->unit_type == FIELD_FACTORY_V10 && IsOwnTown())
        return units->_needProductV10List.push_back(PartOf<FieldUnitObject>(unit));
    if (slots.empty())
        return Sleep(unit);
    if (unit->unit_type == FIELD_FACTORY_V0)
        units->ChangeFarmPrefab(unit, unit->pMtrlData[0].unit_index);
    unit->ProductReActive();
}

// What a building does for the player

void BringPeople(const FieldUnitData_DB& kind)
{
    if (IsOwnTown())
        for (const s_RewardItemData& gift : GiftsOf(kind))
            FieldUnitObject::Credit(gift);
}

// What the town puts up by itself gives way to what the player has built there.
FieldUnit_MAP_NET OnFreeGround(FieldUnit_MAP_NET planned)
{
    const FieldUnitData_DB& kind = _fieldUnit_DB.find(planned.unit_index);
    if (!IsFree(FieldAreaData::Footprint(kind, planned.rotate, planned.pos_x, planned.pos_z)))
    {
        HVEventObjectsManager::Instance()->HoldGround();
        const vec3 ground = GroundFor(kind, vec3(planned.pos_x, 0, planned.pos_z), planned.rotate);
        planned.pos_x = int(ground.x);
        planned.pos_z = int(ground.z);
    }
    return planned;
}

// It has become a part of another building, or lacks a model: people live there all the same.
void CountUnseen(const FieldUnit_MAP_NET& told)
{
    const FieldUnitData_DB& kind = _fieldUnit_DB.find(told.unit_index);
    if (told.buildCompleteTime.isSet() || (kind.unit_type != FIELD_HOUSE && kind.unit_type != FIELD_PUBLIC))
        return;
    BringPeople(kind);
    FieldUnitManager::Instance()->BuildShopCountSet(told.unit_index);
}

} // namespace

bool FieldUnitManager::MayStand(const FieldUnit_MAP_NET& told)
{
    const char* fault = FaultOf(told);
    if (fault)
        report("unit ", told.unit_guid, " of kind ", told.unit_index, " and level ", told.unit_level, " at ",
               told.pos_x, ", ", told.pos_z, " is left out: ", fault);
    return !fault;
}

FieldUnitPtr FieldUnitManager::MakeRecord(const FieldUnit_MAP_NET& told)
{
    const auto unit = std::make_shared<FieldUnit>();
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
    unit->Wear(TownSkinManager::Instance()->WornCastleSkin());
    unit->Net_Check = e_NET_CHECK::OK_DATA;
    SetSlotPrices(*unit);
    unit->upgrade_max_level = unit->_unit_DB().upgrading == 1 ? UpgradeMaxLevel(unit->unit_index) : 0;
    SetCosts(*unit);
    SetHero(*unit, told);
    return unit;
}

void FieldUnitManager::LoadUnitListFromMsgPack(const Answer& answer)
{
    _fieldUnit_NetList.clear();
    ClearBuffLabWork();
    for (const Answer& row : answer["data"])
    {
        const FieldUnit_MAP_NET& unit = _fieldUnit_NetList.emplace_back(ReadServerUnit(row));
        if (_fieldUnit_DB.find(unit.unit_index).unit_type == FIELD_LAB && !unit.buildCompleteTime.isSet())
            AddLabWork(unit);
    }
    if (_fieldUnit_NetList.empty())
        report("the server tells of an empty town");
}

void FieldUnitManager::Add_ADUnit()
{
    SeasonEventManager::Instance()->CheckOperEvent();
    AddPlannedUnits(My<PlannedUnits>().userADUnitData, AD_UnitData);
}

void AddPlannedUnits(const std::vector<int>& rows, Table<s_AD_UnitData>& plans)
{
    const int level = UserDataManager::Instance()->UserLevel();
    for (const int row : rows)
    {
        const s_AD_UnitData& unit = plans.find(row);
        if (unit.build_min_level > level || level > unit.build_max_level)
            continue;
        FieldUnit_MAP_NET& added = FieldUnitManager::Instance()->_fieldUnit_NetList.emplace_back();
        added.unit_index = unit.unit_index;
        added.pos_x = int(unit.pos.x);
        added.pos_y = int(unit.pos.y);
        added.pos_z = int(unit.pos.z);
        added.rotate = unit.rotate;
    }
}

void FieldUnitManager::Sub_ADUnit(int offer)
{
    std::erase(My<PlannedUnits>().userADUnitData, offer);
}

bool FieldUnitManager::HaveFieldUnitInNetList(int unitIndex) const
{
    return std::ranges::find(_fieldUnit_NetList, unitIndex, &FieldUnit_MAP_NET::unit_index) != _fieldUnit_NetList.end();
}

int FieldUnitManager::Get_LevelInNetList(FIELD_UNIT_TYPE type) const
{
    for (const FieldUnit_MAP_NET& unit : _fieldUnit_NetList)
        if (_fieldUnit_DB.find(unit.unit_index).unit_type == type)
            return unit.unit_level;
    return 0;
}

void FieldUnitManager::InstanceUnitObjects()
{
    ForgetLastTown();
    for (const FieldUnit_MAP_NET& told : _fieldUnit_NetList)
        InstanceUnit(told.unit_guid == 0 ? OnFreeGround(told) : told);
    const auto hud = UiManager::Instance()->GetUiMainScript();
    hud->SetPopulation();
    hud->SetHappyPoint();
    FieldUnitNoRoadIconCheck();
    StartUpdateJoindeco();
    create_Unit_OK = true;
    BuildShopDecoAddCountSet();
}

void FieldUnitManager::ForgetLastTown()
{
    OrderBoards& boards = My<OrderBoards>();
    const auto game = GameDataManager::Instance();
    UiManager::Instance()->GetUiMainScript()->SetNoticeInit();
    boards.whaleShopNum = boards.dragonShopNum = 0;
    boards.elephantShopNum = {};
    game->npcShopUnit = nullptr;
    game->mergeFieldUnitList.clear();
    TutorialManager::Instance()->FieldUnitFirstClickFingerDelete(0);
    _needProductV10List.clear();
    _fieldUnitAnimalList.clear();
    ClearBuildShopCountSet();
}

void FieldUnitManager::InstanceUnit(const FieldUnit_MAP_NET& told)
{
    constexpr int unseen = 2; // has never stood in a town
    if (told.unit_index == unseen || !MayStand(told))
        return;
    if (told.merged)
        return CountUnseen(told);

    const FieldUnitPtr unit = MakeRecord(told);
    if (!MakeObject(unit))
    {
        FieldAreaData::Set_Field_Size(unit, false);
        ChangeFieldUnitPrefabForDummy(*unit);
        return CountUnseen(told);
    }
    Stand(unit);
    if (!unit->CompletTime.isSet())
        Open(unit, told.pMtrlData_SV);
    else if (const auto gauge = GaugeOver(unit))
        gauge->UpdateBuildingGauge(unit);
    if (unit->pro_state == PRODUCT_STATE_NONE)
        TutorialManager::Instance()->FieldUnitFirstClickFinger(*unit);
}

void FieldUnitManager::Stand(const FieldUnitPtr& unit)
{
    FieldAreaData::Set_Field_Size(unit, false);
    CreateFieldUnit_BuyComplete(unit);
    TakeItsPlace(unit);
    BuildShopCountSet(unit->unit_index);
}

void FieldUnitManager::Open(const FieldUnitPtr& unit, const std::vector<s_Material_Server>& slots)
{
    BringPeople(unit->_unit_DB());
    if (IsProducer(unit->unit_type))
        Produce(unit, slots);
    else
        PartOf<unit_model_script>(unit)->PlayIdle();
    BeginWork(unit);
}

void FieldUnitManager::CreateFieldUnit_BuyComplete(const FieldUnitPtr& unit)
{
    if (unit->unit_type == FIELD_STORAGE && IsOwnTown())
        QuestManager::Instance()->QuestStateChange(eMissionKind::WARE_CAPACITY, 0, unit->_upgrade_DB().warehouse_capa,
                                                   true);
    if (PiecesByCell* pieces = PiecesLike(unit->unit_type))
        pieces->push_back(unit);
    _fieldUnitList.push_back(unit);
}

} // namespace quillhaven

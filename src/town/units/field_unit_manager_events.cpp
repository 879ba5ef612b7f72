// What comes to the town by itself: the buildings of an event, of which the server doesn't know, and what a
// place in the town turns into once all its steps are done.
#include <algorithm>

#include "core/state_manager.h"
#include "events/season/season_event_manager.h"
#include "shops/orders/order_requests.h"
#include "town/editing/placing_requests.h"
#include "town/units/event_units.h"
#include "town/units/field_area_data.h"
#include "town/units/field_unit_manager.h"
#include "town/units/unit_roles.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

// In the scene rows run against z.
FieldUnit_MAP_NET Told(int unitIndex, vec3 place, int rotate, int level = 1)
{
    return {.unit_index = unitIndex,
            .unit_level = level,
            .pos_x = int(place.x),
            .pos_z = int(std::abs(place.z)),
            .rotate = rotate,
            .slot_num = _fieldUnit_DB.find(unitIndex).slot_num};
}

int LookAtStep(const s_SeasonEvent_FieldUnitInfo& unit)
{
    const int step = IsFriendTown() ? 1 : std::max(SeasonEventManager::Instance()->CurrentEventStep, 1);
    const auto look = unit.lookData.find(step);
    return look == unit.lookData.end() ? 1 : look->second;
}

} // namespace

vec3 GroundFor(const FieldUnitData_DB& kind, vec3 planned, int rotate)
{
    const CellArea area = FieldAreaData::Footprint(kind, rotate, int(planned.x), int(std::abs(planned.z)));
    const vec3 middle = cellCorner({area.column, area.row}) + vec3(area.columns, 0, -area.rows) * 0.5f;
    const auto cell = FreeGroundNear(middle, kind.build_size_x, kind.build_size_z, rotate, kind.ground);
    return cell ? vec3(cell->column, 0, cell->row) : planned;
}

FieldUnitPtr FieldUnitManager::MakeUnsent(const FieldUnit_MAP_NET& told)
{
    const FieldUnitPtr unit = MayStand(told) ? MakeRecord(told) : nullptr;
    if (!unit || !MakeObject(unit))
        return nullptr;
    unit->guid = std::to_string(unit->local_guid);
    return unit;
}

void FieldUnitManager::CreateSeasonEventUint()
{
    const s_SeasonEvent_UnitInfo* layout = SeasonEventManager::Instance()->GetCurrentSeasonEventUnitInfo();
    if (!layout || layout->fieldUnitInfoList.empty())
        return;
    DeleteAllSeasonEventUnit();
    for (const s_SeasonEvent_FieldUnitInfo& unit : layout->fieldUnitInfoList)
        if (unit.unit_index != 0)
            CreateEventUnit_Active(unit.unit_index, unit.position, 0, LookAtStep(unit));
}

void FieldUnitManager::DeleteAllSeasonEventUnit()
{
    std::vector<FieldUnitPtr> seasonal;
    std::ranges::copy_if(_fieldUnitList, std::back_inserter(seasonal), [](const FieldUnitPtr& unit) {
        return IsSeasonal(unit->unit_type) && unit->unit_type != FIELD_EVENT_INFO; // that tells of the next event
    });
    for (const FieldUnitPtr& unit : seasonal)
        DeleteFieldUnit(unit);
}

// Between events a building tells of the next one; there is one at most.
void FieldUnitManager::CreateEventUnit_Active(int item_index, vec3 build_pos, int build_rot, int build_level)
{
    const auto events = SeasonEventManager::Instance();
    const FieldUnitData_DB& kind = _fieldUnit_DB.find(item_index);
    const bool isInfo = kind.unit_type == FIELD_EVENT_INFO;
    const bool hasBegun = IsOwnTown() && (events->IsActiveSeasonEvent() || events->IsActiveMiniGame());
    if (const FieldUnitPtr info = GetUnitOfType(FIELD_EVENT_INFO); info && (isInfo || hasBegun))
        DeleteFieldUnit(info);
    const FieldUnitPtr unit =
        MakeUnsent(Told(item_index, GroundFor(kind, build_pos, build_rot), build_rot, build_level));
    if (!unit)
        return;
    FieldAreaData::Set_Field_Size(unit, false);
    CreateFieldUnit_BuyComplete(unit);
    PartOf<unit_model_script>(unit)->PlayIdle();
}

void FieldUnitManager::CreateFieldUnit_Active(int item_index, vec3 build_pos, int build_rot, int event_object_id)
{
    constexpr int restored = 3, fanfare = 9;
    const FieldUnitPtr unit = MakeUnsent(Told(item_index, build_pos, build_rot));
    if (!unit)
        return;
    Stand(unit);
    Open(unit, {});
    PartOf<unit_model_script>(unit)->CreateEffect(restored);
    HVSoundManager::Instance()->StartSound(fanfare);
    unit->Net_Check = e_NET_CHECK::WAIT_DATA;
    _fieldUnitList_ready.push_back(unit);
    DBSend_Get_Place(PlaceMode::Buy, *unit, {.eventObject = event_object_id});
    if (TakesOrders(unit->unit_type)) // the server deals them to boards that stand
        DBSend_GetNpcOrders(unit->unit_index, true);
}

} // namespace quillhaven

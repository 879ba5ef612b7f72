// What comes to the town by itself: the buildings of a season's event, of which the server doesn't know, and what a
// place in the town turns into once all its steps are done.
#include <algorithm>

#include "core/state_manager.h"
#include "events/season/season_event_manager.h"
#include "town/editing/placing_requests.h"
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

} // namespace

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
    const auto events = SeasonEventManager::Instance();
    const s_SeasonEvent_UnitInfo* layout = events->GetCurrentSeasonEventUnitInfo();
    if (!layout || layout->fieldUnitInfoList.empty())
        return;
    DeleteAllSeasonEventUnit();
    const int step = IsFriendTown() ? 1 : std::max(events->CurrentEventStep, 1);
    for (const s_SeasonEvent_FieldUnitInfo& unit : layout->fieldUnitInfoList)
    {
        const auto look = unit.lookData.find(step);
        if (unit.unit_index != 0)
            CreateEventUnit_Active(unit.unit_index, unit.position, 0, look == unit.lookData.end() ? 1 : look->second);
    }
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
    const bool isInfo = _fieldUnit_DB.find(item_index).unit_type == FIELD_EVENT_INFO;
    const bool hasBegun = IsOwnTown() && (events->IsActiveSeasonEvent() || events->IsActiveMiniGame());
    if (const FieldUnitPtr info = GetUnitOfType(FIELD_EVENT_INFO); info && (isInfo || hasBegun))
        DeleteFieldUnit(info);
    const FieldUnitPtr unit = MakeUnsent(Told(item_index, build_pos, build_rot, build_level));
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
    DBSend_Get_Place(PlaceMode::Buy, *unit, {.isReward = true, .eventObject = event_object_id});
}

} // namespace quillhaven

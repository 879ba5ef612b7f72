#include "events/hv_event_objects_manager.h"

#include <algorithm>

#include "events/event_object_requests.h"
#include "events/event_object_tables.h"
#include "town/map/field_unit_manager.h"

namespace quillhaven
{

s_MapEventObj HVEventObjectsManager::MapEventObjDataByEventObjID(int id) const
{
    const auto found = std::ranges::find(eventObjMapData, id, &s_MapEventObj::event_index);
    return found == eventObjMapData.end() ? s_MapEventObj() : *found;
}

void HVEventObjectsManager::MapEventObjUpdateByMapEventObjData(const s_MapEventObj& place,
                                                               const std::vector<s_MaterialInven>& useMtrl,
                                                               bool isServerUpdate, bool isNetLock)
{
    const auto known = std::ranges::find(eventObjMapData, place.object_id, &s_MapEventObj::object_id);
    if (known == eventObjMapData.end())
        return;
    *known = place;
    if (isServerUpdate)
        DBSend_Get_UpdateStep(e_ServerPHPType::Funit, place, {}, useMtrl, isNetLock);
}

void HVEventObjectsManager::EventObjectEventStepComplete(const s_MapEventObj& place)
{
    const s_EventObjData& event = eventObjAllData.find(place.event_index);
    if (event.make_unit_index > 0 && place.event_step >= event.upgrade_max)
        FieldUnitManager::Instance()->CreateFieldUnit_Active(event.make_unit_index,
                                                             {event.make_unit_index_x, 0, -event.make_unit_index_z},
                                                             event.make_unit_index_rotate, place.object_id);
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::HVEventObjectsManager>();

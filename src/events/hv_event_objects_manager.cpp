#include "events/hv_event_objects_manager.h"

#include "events/event_object_tables.h"
#include "town/map/field_unit_manager.h"

namespace quillhaven
{

s_MapEventObj HVEventObjectsManager::MapEventObjDataByEventObjID(int id) const
{
    for (const s_MapEventObj& object : eventObjMapData)
        if (object.object_id == id)
            return object;
    return {};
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

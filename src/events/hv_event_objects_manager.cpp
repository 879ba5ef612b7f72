#include "events/hv_event_objects_manager.h"

namespace quillhaven
{

s_MapEventObj HVEventObjectsManager::MapEventObjDataByEventObjID(int id) const
{
    for (const s_MapEventObj& object : eventObjMapData)
        if (object.object_id == id)
            return object;
    return {};
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::HVEventObjectsManager>();

#include "events/hv_event_object_script.h"

#include <algorithm>

#include "buildings/ui_building_time.h"
#include "events/event_object_requests.h"
#include "events/event_object_tables.h"
#include "events/hv_event_objects_manager.h"
#include "town/map/tilemaps_info.h"

namespace quillhaven
{

s_MapEventObj HVEventObjectScript::Place() const
{
    const auto& places = HVEventObjectsManager::Instance()->eventObjMapData;
    const auto found = std::ranges::find(places, eventObjIndex, &s_MapEventObj::event_index);
    return found == places.end() ? s_MapEventObj() : *found;
}

void HVEventObjectScript::EventObjectTouch(int fogValue, bool /*playsSound*/)
{
    if (const s_MapEventObj place = Place(); fogValue == FOG_CLEAR && place.build_time_state == 1)
        UIBuildingTime::StartEventObjBuildingTime(object(), eventObjAllData.find(eventObjIndex).name, place.object_id);
}

void HVEventObjectScript::TreasureBoxOpen()
{
    DBSend_GetTreasureReward(e_ServerPHPType::Funit, Place().object_id, eventObjIndex,
                             eventObjAllData.find(eventObjIndex).reward_index, this);
}

} // namespace quillhaven

// The places on the map where something waits, and the tree of the three-day event.
#pragma once

#include <map>

#include "core/singletons.h"
#include "town/fighters/field_event.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

struct s_threeDayEventData
{
    FieldUnitPtr threeDayUnit;    // the tree in the town, once it is planted
    Duration threeDayTimeSpan;    // left until it gives again
    Instant threeDayTimeComplete; // when it does
    int step = 0;                 // so many times it has given
};

class FieldEventManager : public NamedManager<FieldEventManager>
{
public:
    static constexpr const char* objectName = "FieldEventManager";

    s_threeDayEventData threeDayEventData;
    Running treeWatch;
    void ThreeDayMissionInit(); // forgets it, and today's missions

    // What is on the map. None, or -1, where nothing fits.
    std::vector<FieldEventPtr> _fieldEventList;
    std::map<int, EventBalloon_DB> _eventBalloon_DB;
    const EventBalloon_DB* Get_EventBalloon_DB(int index) const;
    FieldEventPtr GetEventArea(FIELD_EVENT_TYPE) const;
    FieldEventPtr GetEventByIndex(int index) const;
    Ref<Object> GetEventObject(int index) const;
    Ref<Object> GetEventObjectByGuid(const std::string& guid) const;
    Ref<Object> GetMonsterInEvent(int index) const;
    int IsEventObjectActive(int index) const; // its active_value, if it lies on clear ground
    void SetDeadMonster(const std::string& owner);

    // The places that the map's file lists. A developer gathers them from a scene and writes it.
    std::vector<FieldEventData_MAP> _fieldEvent_MapList;
    void AddEventFromMap(int index, int x, int z);
    void AddEventFromScene(int index, vec3 place, float turn);
    void SaveFileEventMap() const;
    bool LoadEventListFromJson(); // false: the game's data have none

    std::string url;       // of a list of events to try the town with; empty: there is none
    void LoadFieldEvent(); // and see in the log what it tells

private:
    Sequence Download();
    Running download;
};

} // namespace quillhaven

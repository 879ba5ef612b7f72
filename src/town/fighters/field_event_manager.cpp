/*
 * Finds places on the map by index, guid or type, and counts their monsters down as these die. The
 * lookups share one search over _fieldEventList. A second list, _fieldEvent_MapList, is gathered
 * from a scene or read from the game's bundle and can be written out as JSON; saving and loading
 * go through the same table of field names. A downloaded list of events goes to the log and
 * changes neither list.
 */
#include "town/fighters/field_event_manager.h"

#include <algorithm>
#include <filesystem>

#include "core/asset_bundle_manager.h"
#include "core/session.h"
#include "engine/answer.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/json.h"
#include "engine/report.h"
#include "engine/world.h"
#include "net/guid_manager.h"
#include "quests/quest_manager.h"
#include "town/ground/field_map_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

// Saving and loading both walk this table, so a field added here is written and read alike. Its
// order is the order of the keys in a saved row.
constexpr std::pair<const char*, int FieldEventData_MAP::*> pointFields[] = {
    {"object_id", &FieldEventData_MAP::object_id},
    {"event_index", &FieldEventData_MAP::event_index},
    {"pos_x", &FieldEventData_MAP::pos_x},
    {"pos_z", &FieldEventData_MAP::pos_z},
    {"angle", &FieldEventData_MAP::angle},
    {"event_step", &FieldEventData_MAP::event_step},
    {"event_sub_step", &FieldEventData_MAP::event_sub_step},
    {"event_play", &FieldEventData_MAP::event_play},
    {"touch_mark", &FieldEventData_MAP::touch_mark},
};

// Gives the first event in list order that fits, or null. Entries of the list must not be null, as
// the test gets a reference.
template <class Test>
FieldEventPtr FindEvent(const Test& fits)
{
    const auto& events = FieldEventManager::Instance()->_fieldEventList;
    const auto found = std::ranges::find_if(events, [&](const FieldEventPtr& event) { return fits(*event); });
    return found == events.end() ? nullptr : *found;
}

Ref<Object> ModelOf(const FieldEventPtr& event)
{
    return event ? event->Cur_Prefab : nullptr;
}

} // namespace

const SessionEnds threeDayMissionEnds{{[] { FieldEventManager::Instance()->ThreeDayMissionInit(); }}};

void FieldEventManager::ThreeDayMissionInit()
{
    threeDayEventData = {};
    if (const auto hud = UiManager::Instance()->GetUiMainScript())
        hud->ThreeDayIconInit();
    QuestManager::Instance()->todayMissionData = {};
}

const EventBalloon_DB* FieldEventManager::Get_EventBalloon_DB(int index) const
{
    const auto row = _eventBalloon_DB.find(index);
    return row == _eventBalloon_DB.end() ? nullptr : &row->second;
}

FieldEventPtr FieldEventManager::GetEventArea(FIELD_EVENT_TYPE type) const
{
    return FindEvent([type](const FieldEvent& event) { return event._event_DB.event_type == type; });
}

FieldEventPtr FieldEventManager::GetEventByIndex(int index) const
{
    return FindEvent([index](const FieldEvent& event) { return event.event_index == index; });
}

Ref<Object> FieldEventManager::GetEventObject(int index) const
{
    return ModelOf(GetEventByIndex(index));
}

Ref<Object> FieldEventManager::GetEventObjectByGuid(const std::string& guid) const
{
    return ModelOf(FindEvent([&guid](const FieldEvent& event) { return event.guid == guid; }));
}

Ref<Object> FieldEventManager::GetMonsterInEvent(int index) const
{
    const FieldEventPtr event = GetEventByIndex(index);
    return event ? event->GetLiveMonster() : nullptr;
}

// Gives -1 both for an unknown index and for a place in fog. With two places of index 7, the first
// in fog and the second on clear ground, the second one's active_value counts, since the fog is
// part of the search.
int FieldEventManager::IsEventObjectActive(int index) const
{
    const auto map = FieldMapManager::Instance();
    const FieldEventPtr found = FindEvent([&](const FieldEvent& event) {
        return event.event_index == index && map->Get_Map_ATT_FOG_value(event.pos_x, event.pos_z) == FOG_CLEAR;
    });
    return found ? found->active_value : -1;
}

// The owner is the guid of the event that the monster belongs to. At a count of 0 nothing changes,
// so the count can't fall below it.
void FieldEventManager::SetDeadMonster(const std::string& owner)
{
    for (const FieldEventPtr& event : _fieldEventList)
        if (event->guid == owner && event->cur_mob_cnt > 0)
        {
            --event->cur_mob_cnt;
            // Each counted death starts the wait anew: with 30 seconds between monsters, a death
            // at 100 sets 130, and another at 110 moves it to 140.
            event->next_Create_Time = Time::game + event->_event_DB.gen_monster_time;
        }
}

void FieldEventManager::AddEventFromMap(int index, int x, int z)
{
    _fieldEvent_MapList.push_back({.event_index = index, .pos_x = x, .pos_z = z});
}

void FieldEventManager::AddEventFromScene(int index, vec3 place, float turn)
{
    const auto numbers = GuidManager::Instance();
    // The list holds positive whole numbers, while rows run towards negative z in the world: a z
    // of -12.7 becomes 12. A turn of 270 is stored as 3 quarter turns, another one as 0.
    _fieldEvent_MapList.push_back({.object_id = numbers->GetLocalGuid() - numbers->GetLocalBaseGuid(),
                                   .event_index = index,
                                   .pos_x = int(std::abs(place.x)),
                                   .pos_z = int(std::abs(place.z)),
                                   .angle = turn == 270 ? 3 : 0});
}

// Other tools read it line by line.
void FieldEventManager::SaveFileEventMap() const
{
    std::string text = "{ \n \"eventmap\" : [\n";
    for (const FieldEventData_MAP& point : _fieldEvent_MapList)
    {
        OrderedJson row;
        for (const auto& [name, field] : pointFields)
            row[name] = point.*field;
        // The comma goes before each row but the first, told by its address, so the array has no
        // trailing comma and an empty list still gives valid JSON.
        if (&point != &_fieldEvent_MapList.front())
            text += ", \n\n";
        text += writeJson(row) + "\n";
    }
    Folder(std::filesystem::current_path()).write("event_map.json", text + "]\n}\n");
}

// The result tells whether the bundle was there, not whether it listed a place. Rows are added
// behind those that the list already holds.
bool FieldEventManager::LoadEventListFromJson()
{
    const std::string* text = HVAssetBundleManager::Instance()->LoadBundleJsonToObject("event_map");
    if (!text)
        return false;
    const Answer map = parseAnswer(*text, "event_map");
    for (const Answer& row : map["eventmap"])
    {
        FieldEventData_MAP& point = _fieldEvent_MapList.emplace_back();
        for (const auto& [name, field] : pointFields)
            point.*field = Number(row[name]);
    }
    return true;
}

void FieldEventManager::LoadFieldEvent()
{
    if (!url.empty())
        restart(download, Download());
}

Sequence FieldEventManager::Download()
{
    const auto list = http().get(url);
    // The coroutine waits here until the request has ended; after an error the body isn't read.
    co_await finished(list);
    if (!list->error().empty())
        co_return;
    const Answer answer = parseAnswer(list->body(), url);
    for (const Answer& row : answer["event"])
    {
        const auto number = [&row](const char* key) { return Number(row[key]); };
        const FieldEventData_S event{.guid = row["guid"].AsText(),
                                     .local_guid = number("local_guid"),
                                     .event_index = number("event_index"),
                                     .hp = number("hp"),
                                     .condition = number("condition"),
                                     .active_value = number("active_value")};
        report(LogText(event));
    }
}

} // namespace quillhaven

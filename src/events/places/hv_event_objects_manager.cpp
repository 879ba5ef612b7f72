#include "events/places/hv_event_objects_manager.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "engine/field/footprint.h"
#include "events/places/event_object_requests.h"
#include "events/places/event_object_tables.h"
#include "events/places/hv_event_object_script.h"
#include "town/editing/field_unit_grid.h"
#include "town/units/field_area_data.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum Play
{
    Untouched,
    Begun,
    Done,
};

bool IsBefore(const s_EventObjData& place, const HVEventObjectsManager& places) // another one must be done first
{
    return place.pre_event_index > 0 &&
           places.MapEventObjDataByEventObjID(place.pre_event_index).event_step < place.pre_event_max;
}

} // namespace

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
    if (const auto object = FieldEventObjGroupByEventObjIndex(place.event_index))
        object->get<HVEventObjectScript>()->ShowTouchIcon();
    if (isServerUpdate)
        sendBuffer.push_back({place, useMtrl, isNetLock});
}

// --- What the server has to hear

void HVEventObjectsManager::EventInit()
{
    sendBuffer.clear();
    waitDbSendData = eventUpdateState = false;
}

void HVEventObjectsManager::on_update()
{
    constexpr int lastOfServer = 99999999; // greater numbers were given here
    if (waitDbSendData || sendBuffer.empty() || !IsOwnTown())
        return;
    const Step step = std::move(sendBuffer.front());
    sendBuffer.pop_front();
    if (step.place.object_id > lastOfServer)
        return;
    waitDbSendData = true;
    DBSend_Get_UpdateStep(step.place, {}, step.useMtrl, step.isNetLock);
}

void HVEventObjectsManager::UserLevelUpTouchIconCheck()
{
    const int level = UserDataManager::Instance()->UserLevel();
    for (s_MapEventObj place : std::vector(eventObjMapData))
        if (const s_EventObjData& kind = eventObjAllData.find(place.event_index);
            place.event_play == Untouched && place.touch_mark == 0 && kind.user_level <= level &&
            !IsBefore(kind, *this))
        {
            place.touch_mark = 1;
            MapEventObjUpdateByMapEventObjData(place, {}, true, false);
        }
}

void HVEventObjectsManager::ForceEventObjStepChangeByEventObjIndex(int eventObject, int step)
{
    s_MapEventObj place = MapEventObjDataByEventObjID(eventObject);
    place.event_step = step;
    MapEventObjUpdateByMapEventObjData(place, {}, true, false);
    EventObjectEventStepComplete(place);
}

void HVEventObjectsManager::EventObjectEventStepComplete(const s_MapEventObj& place)
{
    const s_EventObjData& event = eventObjAllData.find(place.event_index);
    if (event.make_unit_index > 0 && place.event_step >= event.upgrade_max)
        FieldUnitManager::Instance()->CreateFieldUnit_Active(event.make_unit_index,
                                                             {event.make_unit_index_x, 0, -event.make_unit_index_z},
                                                             event.make_unit_index_rotate, place.object_id);
    AskForOpenBoards();
}

// --- What stands in the town

void HVEventObjectsManager::InstanceEventObjects()
{
    ClearAllEventObjets();
    eventObjGroup = &world().create("EventObjects", &object());
    for (const s_MapEventObj& place : eventObjMapData)
        if (place.event_play != Done)
            Create(place);
    DungeonManager::Instance()->FieldDungeonObjAddBalloon();
    create_EventOK = true;
}

void HVEventObjectsManager::Create(const s_MapEventObj& place)
{
    constexpr int fight = 2, fightOfASeason = 16;
    const s_EventObjData& kind = eventObjAllData.find(place.event_index);
    const auto made = instantiate(
        GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EVENT, kind.model_name), eventObjGroup);
    if (!made)
        return;
    made->setPosition(cellCorner({place.pos_x, place.pos_z}));
    made->get<HVEventObjectScript>()->StartEventObject(kind, place);
    const CellArea area{place.pos_x, place.pos_z, kind.build_size_x, kind.build_size_z};
    FieldAreaData::Set_Field_Base_Size_1(area, false);
    FieldAreaData::Set_Field_Build_Size_1(area, false);
    const bool isOpen = UserDataManager::Instance()->UserLevel() >= GameDataManager::dgShotcoutBtnLevel;
    if (kind.event_type == fightOfASeason || (kind.event_type == fight && isOpen))
        DungeonManager::Instance()->FieldCombatSetting(place.event_index);
}

void HVEventObjectsManager::ClearAllEventObjets()
{
    if (eventObjGroup)
        eventObjGroup->destroy();
}

void HVEventObjectsManager::HideAllEventObjGroup(bool hidden)
{
    constexpr float depth = 500;
    if (!eventObjGroup || (eventObjGroup->position().y != 0) == hidden)
        return;
    if (hidden)
        for (const auto& place : eventObjGroup->children())
            FieldUnitGrid::Instance()->MakeUnitGrid(place->child("Holder")->get<Footprint>()->area());
    eventObjGroup->setPosition({0, hidden ? -depth : 0, 0});
}

Ref<Object> HVEventObjectsManager::FieldEventObjGroupByEventObjIndex(int eventObject) const
{
    if (eventObjGroup)
        for (const auto& place : eventObjGroup->children())
            if (place->get<HVEventObjectScript>()->eventObjIndex == eventObject)
                return place;
    return {};
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::HVEventObjectsManager>();

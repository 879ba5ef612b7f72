#include "events/places/hv_event_objects_manager.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "engine/field/footprint.h"
#include "engine/text.h"
#include "events/places/event_object_requests.h"
#include "events/places/event_object_tables.h"
#include "events/places/hv_event_object_script.h"
#include "events/places/place_price.h"
#include "events/places/place_story.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "rewards/reward_flights.h"
#include "town/editing/field_unit_grid.h"
#include "town/scenes/input_tables.h"
#include "town/scenes/small_models.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_area_data.h"
#include "town/units/field_unit_manager.h"
#include "town/units/planned_units.h"
#include "ui/ui_main.h"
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

Ref<HVEventObjectScript> ScriptOf(const Ref<Object>& place)
{
    return place ? place->get<HVEventObjectScript>() : nullptr;
}

// Of the place that a step of a scene names.
Ref<HVEventObjectScript> ScriptOf(const s_FieldAniData& row)
{
    return ScriptOf(
        HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(readNumber<int>(row.actionValue1)));
}

void Pay(const s_EventObjStepDataSub& step)
{
    if (step.material > 0)
        DeleteMaterialInven(step.material, step.materialvalue);
    if (step.gold > 0)
        UserDataManager::Instance()->SpendGold(step.gold);
}

s_RewardItemData RewardOf(const s_EventObjStepDataSub& step)
{
    return {.reward_kind = step.reward_kind, .reward_value = step.reward_value, .reward_amount = step.reward_amount};
}

CellArea GroundOf(const s_MapEventObj& place)
{
    const s_EventObjData& kind = eventObjAllData.find(place.event_index);
    return {place.pos_x, place.pos_z, kind.build_size_x, kind.build_size_z};
}

void SetFree(const CellArea& area, bool isFree)
{
    FieldAreaData::Set_Field_Base_Size_1(area, isFree);
    FieldAreaData::Set_Field_Build_Size_1(area, isFree);
}

bool IsLeft(const s_MapEventObj& place)
{
    const s_EventObjData& kind = eventObjAllData.find(place.event_index);
    return place.event_play != Done || (HasStory(kind) && kind.comp != "0");
}

} // namespace

bool IsBefore(const s_EventObjData& place)
{
    const auto places = HVEventObjectsManager::Instance();
    return place.pre_event_index > 0 && !places->firstWorkCheckTestMode &&
           places->MapEventObjDataByEventObjID(place.pre_event_index).event_step < place.pre_event_max;
}

s_MapEventObj HVEventObjectsManager::MapEventObjDataByEventObjID(int id) const
{
    const auto found = std::ranges::find(eventObjMapData, id, &s_MapEventObj::event_index);
    return found == eventObjMapData.end() ? s_MapEventObj() : *found;
}

void HVEventObjectsManager::Keep(const s_MapEventObj& place)
{
    const auto known = std::ranges::find(eventObjMapData, place.object_id, &s_MapEventObj::object_id);
    if (known != eventObjMapData.end())
        *known = place;
    if (const auto script = ScriptOf(FieldEventObjGroupByEventObjIndex(place.event_index)))
        script->ShowTouchIcon();
}

void HVEventObjectsManager::MapEventObjUpdateByMapEventObjData(const s_MapEventObj& place,
                                                               const std::vector<s_MaterialInven>& useMtrl,
                                                               bool isServerUpdate, bool isNetLock)
{
    if (std::ranges::find(eventObjMapData, place.object_id, &s_MapEventObj::object_id) == eventObjMapData.end())
        return;
    Keep(place);
    if (isServerUpdate)
        sendBuffer.push_back({place, useMtrl, isNetLock});
}

// --- What the server has to hear

const SessionEnds eventObjectsEnd{{[] { HVEventObjectsManager::Instance()->EventInit(); }}};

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
    awaited = std::move(sendBuffer.front());
    sendBuffer.pop_front();
    if (awaited.place.object_id > lastOfServer)
        return;
    waitDbSendData = true;
    s_MapEventObj& place = awaited.place;
    if (place.end.isSet())
        place.event_CompletTime = float((place.end - GameTimeManager::Instance()->g_ServerTime).wholeSeconds());
    DBSend_Get_UpdateStep(place, awaited.made, awaited.useMtrl, awaited.isNetLock);
}

void HVEventObjectsManager::StepIsKept(bool bringsPlace)
{
    waitDbSendData = false;
    const Step step = std::exchange(awaited, {});
    if (bringsPlace)
        DBSend_Get_EventUnit(); // it tells where the new one has found room
    if (!step.isPlayed)
        return;
    s_MapEventObj before = step.place;
    --before.event_step;
    const s_EventObjStepDataSub& done = *NextStep(before);
    const s_RewardItemData reward = RewardOf(done);
    AddInvenItem(reward, {.EventObjStep = true});
    QuestManager::Instance()->QuestStateChange(eMissionKind::STORY_EVENT_STEP, step.place.event_index,
                                               step.place.event_step, true);
    if (const auto script = ScriptOf(FieldEventObjGroupByEventObjIndex(step.place.event_index)))
        script->ShowStep(done, reward);
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->ResetDGShortcutFirstSetState();
}

// --- Places with a story

void HVEventObjectsManager::PlayStep(int eventObject)
{
    s_MapEventObj place = MapEventObjDataByEventObjID(eventObject);
    const s_EventObjData& kind = eventObjAllData.find(eventObject);
    const s_EventObjStepDataSub* step = NextStep(place);
    if (!step || place.object_id == 0)
        return;
    Pay(*step);
    place.event_play = Begun;
    place.event_step_play = 1;
    if (++place.event_step == kind.upgrade_max && kind.build_time > 0)
    {
        place.build_check = place.build_time_state = 1;
        place.end = GameTimeManager::Instance()->g_ServerTime + std::chrono::seconds(kind.build_time);
    }
    Keep(place);
    Step played{.place = place, .isPlayed = true};
    if (step->material > 0)
        played.useMtrl = {{step->material, step->materialvalue}};
    sendBuffer.push_back(played);
}

void HVEventObjectsManager::TimeTaskComplete(int eventObject)
{
    s_MapEventObj place = MapEventObjDataByEventObjID(eventObject);
    if (place.build_time_state == 0)
        return; // it was done meanwhile
    UserDataManager::Instance()->SpendCash(cashToFinishPlace);
    place.build_check = place.build_time_state = 0;
    place.event_CompletTime = 0;
    place.end = {};
    MapEventObjUpdateByMapEventObjData(place, {}, true, false);
    if (const auto script = ScriptOf(FieldEventObjGroupByEventObjIndex(eventObject)))
        script->TreasureBoxOpen();
}

// A building is told of by itself, and with it that the place has gone.
void HVEventObjectsManager::EndStory(int eventObject)
{
    const s_EventObjData& kind = eventObjAllData.find(eventObject);
    s_MapEventObj place = MapEventObjDataByEventObjID(eventObject);
    place.event_play = Done;
    place.build_check = 0;
    place.end = {};
    Keep(place);
    QuestManager::Instance()->QuestStateChange(eMissionKind::DELETE_EVENT_UNIT, eventObject, 1);
    QuestManager::Instance()->ArchiveStateChange(ARCHIVE_EventObjClear, eventObject, 0, 1);
    if (kind.eventUnit_change > 0)
        ForceEventObjStepChangeByEventObjIndex(kind.eventUnit_change, kind.eventUnit_changeStep);
    for (const int building : FindBlueprints())
    {
        FlyReward(FieldEventObjGroupByEventObjIndex(eventObject), {e_RewardType::Building, building, 1});
        FieldUnitManager::Instance()->BuildShopNewMarkCheck();
    }
    if (kind.make_unit_index > 0)
    {
        Remove(place);
        return EventObjectEventStepComplete(place);
    }
    s_MapEventObj made;
    if (kind.make_event_index > 0)
        made = {.object_id = 1,
                .event_index = kind.make_event_index,
                .pos_x = kind.make_event_index_x,
                .pos_z = kind.make_event_index_z,
                .angle = kind.make_event_index_rotate};
    sendBuffer.push_back({.place = place, .made = made});
    AskForOpenBoards();
}

std::vector<int> HVEventObjectsManager::FindBlueprints()
{
    std::vector<int> found;
    for (const FieldUnitShopData_DB& offer : _fieldUnitShop_DB)
    {
        const bool isFound = MapEventObjDataByEventObjID(offer.eventunit_index).event_play == Done;
        if (offer.eventunit_index == 0 || isFound == (offer.silhouette > 0))
            continue;
        FieldUnitManager::Instance()->SetShopUnitActive(offer.unit_index, isFound);
        if (isFound)
            found.push_back(offer.unit_index);
    }
    return found;
}

void HVEventObjectsManager::UserLevelUpTouchIconCheck()
{
    const int level = UserDataManager::Instance()->UserLevel();
    for (s_MapEventObj place : std::vector(eventObjMapData))
        if (const s_EventObjData& kind = eventObjAllData.find(place.event_index);
            place.event_play == Untouched && place.touch_mark == 0 && kind.user_level <= level && !IsBefore(kind))
        {
            place.touch_mark = 1;
            MapEventObjUpdateByMapEventObjData(place, {}, true, false);
        }
}

void HVEventObjectsManager::ForceEventObjStepChangeByEventObjIndex(int eventObject, int step)
{
    s_MapEventObj place = MapEventObjDataByEventObjID(eventObject);
    place.event_step = step;
    place.event_step_play = 0; // nobody has paid for it
    MapEventObjUpdateByMapEventObjData(place, {}, true, false);
    EventObjectEventStepComplete(place);
}

void HVEventObjectsManager::EventObjectEventStepComplete(const s_MapEventObj& place)
{
    const s_EventObjData& event = eventObjAllData.find(place.event_index);
    const bool isElsewhere = event.make_unit_index_x > 0;
    const vec3 spot =
        isElsewhere ? vec3(event.make_unit_index_x, 0, -event.make_unit_index_z) : vec3(place.pos_x, 0, -place.pos_z);
    if (event.make_unit_index > 0 && place.event_step >= event.upgrade_max)
        FieldUnitManager::Instance()->CreateFieldUnit_Active(event.make_unit_index, spot, event.make_unit_index_rotate,
                                                             place.object_id);
    AskForOpenBoards();
}

// --- What stands in the town

void HVEventObjectsManager::InstanceEventObjects()
{
    ClearAllEventObjets();
    eventObjGroup = &world().create("EventObjects", &object());
    ShowNewPlaces();
    DungeonManager::Instance()->FieldDungeonObjAddBalloon();
    create_EventOK = true;
}

void HVEventObjectsManager::HoldGround()
{
    for (const s_MapEventObj& place : eventObjMapData)
        if (IsLeft(place))
            SetFree(GroundOf(place), false);
}

void HVEventObjectsManager::ShowNewPlaces()
{
    for (const s_MapEventObj& place : eventObjMapData)
        if (eventObjGroup && IsLeft(place) && !FieldEventObjGroupByEventObjIndex(place.event_index))
        {
            Create(place);
            if (create_EventOK) // the town has long been there
                FieldCamMoveToTarget(FieldEventObjGroupByEventObjIndex(place.event_index));
        }
}

void HVEventObjectsManager::MakeDirectAddEventUnitData()
{
    AddPlannedUnits(My<PlannedUnits>().userDAEventUnitData, DA_EventUnitData);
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
    SetFree(GroundOf(place), false);
    const bool isOpen = UserDataManager::Instance()->UserLevel() >= GameDataManager::dgShotcoutBtnLevel;
    if (kind.event_type == fightOfASeason || (kind.event_type == fight && isOpen))
        DungeonManager::Instance()->FieldCombatSetting(place.event_index);
}

void HVEventObjectsManager::Remove(const s_MapEventObj& place)
{
    if (const auto object = FieldEventObjGroupByEventObjIndex(place.event_index))
        object->destroy();
    SetFree(GroundOf(place), true);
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

// --- In the little scenes of the town

void HVEventObjectsManager::EventObjAniByFieldAniData(const s_FieldAniData& row)
{
    if (const auto place = ScriptOf(row))
        for (const auto& model : place->object().getBelow<event_model_script>())
            model->Play(row.actionValue2);
}

void HVEventObjectsManager::EventObjTouchIconByFieldAniData(const s_FieldAniData& row)
{
    if (const auto place = ScriptOf(row); place && place->touchIcon)
        place->touchIcon->setActive(true);
}

void HVEventObjectsManager::EventObjAddChar(const s_FieldAniData& row, const Ref<Object>& character)
{
    const auto place = ScriptOf(row);
    if (!place || !character)
        return;
    character->setParent(place->object().child("Holder"), false);
    character->setPosition(vec3(0));
    character->setAngles({0, row.actionRotation, 0});
}

void HVEventObjectsManager::EventObjMakeEmoti(const s_FieldAniData& row)
{
    if (const auto place = ScriptOf(row))
        place->Feel(row.actionValue2, row.actionValue3, readNumber<int>(row.actionValue4));
}

void HVEventObjectsManager::EventObjDelEmoti(const s_FieldAniData& row)
{
    if (const auto place = ScriptOf(row))
        place->FeelNoMore();
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::HVEventObjectsManager>();

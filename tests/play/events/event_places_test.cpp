#include "buildings/ui_building_time.h"
#include "engine/animation/animator.h"
#include "engine/camera.h"
#include "engine/ui/sprite.h"
#include "events/places/event_object_tables.h"
#include "events/places/hv_event_object_script.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/places/place_story.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_event_tables.h"
#include "tests/play/event_days.h"
#include "town/editing/field_build_grid.h"
#include "town/editing/ui_touch_state.h"
#include "town/ground/field_map_manager.h"
#include "town/units/field_area_data.h"

namespace
{

using namespace quillhaven;

class EventPlaces : public InTown
{
protected:
    EventPlaces() { town()->DeleteFieldUnit(town()->GetUnitOfType(FIELD_EVENT_INFO)); }

    static bool isFree(const s_SeasonEvent_FieldUnitInfo& told)
    {
        const FieldUnitData_DB& kind = _fieldUnit_DB.find(told.unit_index);
        return FieldBuildGrid::Instance()->Is_BuidableArea(cellCorner({int(told.position.x), int(told.position.z)}),
                                                           kind.build_size_x, kind.build_size_z, 0, kind.ground);
    }
};

TEST_F(EventPlaces, AreFreeInTheFirstTown)
{
    for (auto* events : {&seasonEventUnitData, &miniGameEventUnitData})
        for (const s_SeasonEvent_UnitInfo& event : *events)
            for (const s_SeasonEvent_FieldUnitInfo& unit : event.fieldUnitInfoList)
                EXPECT_TRUE(isFree(unit)) << unit.unit_index << " of event " << event.index;
}

TEST_F(EventPlaces, ASeasonBringsItsFair)
{
    const auto count = [] { return town()->_fieldUnitList.size(); };
    const size_t before = count();
    constexpr int woods = 1;
    beginSeason(woods);
    town()->CreateSeasonEventUint();
    EXPECT_EQ(count(), before + seasonEventUnitData.find(1).fieldUnitInfoList.size());
    EXPECT_TRUE(town()->GetUnitOfType(FIELD_EVENT_MALL));
    lookAt({23, 33});
    player->wait(1);
    show("fair");
}

TEST_F(EventPlaces, AreAskedForTheirTreasureOnce)
{
    expectRefused("treasurereward");
    constexpr int gate = 1;
    const auto place =
        HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(gate)->get<HVEventObjectScript>();
    server.takeReceived();
    server.faults.play(silence, "treasurereward");
    for (int touch = 0; touch < 3; ++touch)
    {
        place->TreasureBoxOpen();
        player->wait(0.2);
    }
    EXPECT_EQ(asked("treasurereward"), 1);
}

TEST_F(EventPlaces, CallOneAtATime)
{
    constexpr int level = 8, newest = 226;
    changeAccount([](Account& account) { account.level = level; });
    enter();
    closeGreetings();
    HVEventObjectsManager::Instance()->UserLevelUpTouchIconCheck();
    std::vector<int> calling, waiting;
    for (const auto& root : world().roots())
        for (const auto& place : root->getBelow<HVEventObjectScript>())
            if (place->touchIcon->active())
            {
                const bool calls = place->touchIcon->child("Arrow")->get<Animator>()->current() == "calls";
                (calls ? calling : waiting).push_back(place->eventObjIndex);
                lookAt(cellUnder(place->object().worldPosition()));
                player->wait(1);
                show("mark-" + std::to_string(place->eventObjIndex));
            }
    EXPECT_EQ(calling, std::vector{newest});
    EXPECT_GT(waiting.size(), 2u);
}

// Also where the place lies near the view's upper edge.
TEST_F(EventPlaces, AskBelowTheHud)
{
    constexpr int gate = 1, well = 3, ahead = 7;
    constexpr float hud = 115; // pixels
    changeAccount([](Account& account) { account.level = 12; });
    enter();
    closeGreetings();
    const auto topOf = [](const char* balloon, const char* back) {
        const auto sprite = world().find(balloon)->child(back)->get<Sprite>();
        return cameraOfLayer(sprite->object().layer)->worldToScreen(sprite->worldCorners()[1]).y;
    };
    for (const auto& [index, balloon] : {std::pair(gate, "EventStepBalloon"), {well, "HVDragItemBalloon"}})
    {
        const auto place = HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(index);
        const Cell cell = cellUnder(place->worldPosition());
        lookAt({cell.column + ahead, cell.row + ahead});
        player->wait(0.5);
        place->get<HVEventObjectScript>()->EventObjectTouch(FOG_CLEAR, false);
        player->wait(1);
        show(balloon);
        EXPECT_GT(topOf(balloon, "Back"), hud) << balloon;
        ClearEventHud();
    }

    const FieldUnitPtr storehouse = town()->GetUnitOfType(FIELD_STORAGE);
    lookAt({storehouse->pos_x + ahead + 5, storehouse->pos_z + ahead + 5});
    player->wait(0.5);
    UIBuildingTime::StartUnitInfo(storehouse);
    player->wait(0.5);
    show("UIBuildingTime");
    EXPECT_GT(topOf("UIBuildingTime", "Tooltip"), hud);
}

// The view goes there only from where their balloon would lie beneath the HUD's icons.
TEST_F(EventPlaces, AskInTheMiddle)
{
    constexpr int gate = 1;
    changeAccount([](Account& account) { account.level = 12; });
    enter();
    closeGreetings();
    const auto place = HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(gate);
    const Cell cell = cellUnder(place->worldPosition());
    for (const int aside : {-7, -2, 3, 8})
    {
        lookAt({cell.column + aside, cell.row - aside});
        player->wait(0.5);
        const auto seen = [&] { return mainCamera()->worldToScreen(place->worldPosition()).x; };
        const float before = seen();
        place->get<HVEventObjectScript>()->EventObjectTouch(FOG_CLEAR, false);
        player->wait(1);
        show("aside" + std::to_string(aside));
        EXPECT_NEAR(seen(), std::abs(aside) > 3 ? 640 : before, 20) << "from " << before;
        ClearEventHud();
    }
}

// A town in which something stands wherever the calendar would like to build.
class CrowdedTown : public EventDays
{
protected:
    static constexpr int stall = 616;

    explicit CrowdedTown(Instant now = operationEventAt(tables, utcNow()).start + 1h)
        : EventDays(
              [](Account& account) {
                  account.level = 8;
                  account.town.units[9000] = {.guid = 9000, .kind = fountain, .x = 28, .z = 46};
              },
              now)
    {}

    static std::vector<CellArea> placesInTown()
    {
        std::vector<CellArea> areas;
        for (const s_MapEventObj& place : HVEventObjectsManager::Instance()->eventObjMapData)
            if (HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(place.event_index))
                areas.push_back({place.pos_x, place.pos_z, eventObjAllData.find(place.event_index).build_size_x,
                                 eventObjAllData.find(place.event_index).build_size_z});
        return areas;
    }

    static void expectNoneOnAnother(const std::vector<CellArea>& areas)
    {
        std::set<std::pair<int, int>> covered;
        for (const CellArea& area : areas)
            for (int x = area.column; x <= area.lastColumn(); ++x)
                for (int z = area.row; z <= area.lastRow(); ++z)
                    EXPECT_TRUE(covered.emplace(x, z).second) << x << ", " << z;
    }
};

TEST_F(CrowdedTown, HasRoomForTheWeekendsStall)
{
    const FieldUnitPtr fair = town()->FieldUnitByIndex(stall);
    ASSERT_TRUE(fair);
    EXPECT_TRUE(town()->FieldUnitByGuid("9000"));
    lookAt({fair->pos_x, fair->pos_z});
    player->wait(0.5);
    show("stall");
    std::vector<CellArea> areas = placesInTown();
    areas.push_back(FieldAreaData::Footprint(*fair));
    expectNoneOnAnother(areas);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(CrowdedTown, HasRoomForTheSeasonsPlace)
{
    constexpr int spring = 1, boat = 4;
    const vec3 planned = seasonEventUnitData.find(spring).event_unit_position;
    changeAccount([&](Account& account) {
        std::string& known = account.parts["places"].text;
        Json places = Json::parse(known);
        for (Json& entry : places.at("rows"))
            if (Json& row = entry.at(1); row.at(1) == boat)
            {
                row.at(3) = int(planned.x);
                row.at(5) = int(planned.z);
            }
        known = places.dump();
    });
    enterDuring(EventType::Season, spring);
    EXPECT_EQ(SeasonEventManager::Instance()->CurrentEventIndex, spring);
    const std::vector<CellArea> areas = placesInTown();
    EXPECT_TRUE(std::ranges::any_of(areas, [&](const CellArea& area) {
        return area.column == int(planned.x) && area.row == int(planned.z);
    })) << "the old one stays";
    expectNoneOnAnother(areas);
}

} // namespace

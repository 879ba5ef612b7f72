// The ways to expeditions, as they stand in the town.
#include "dungeon/dungeon_tables.h"
#include "engine/field/footprint.h"
#include "events/places/hv_event_object_script.h"
#include "events/places/hv_event_objects_manager.h"
#include "tests/play/in_town.h"
#include "town/ground/field_map_manager.h"
#include "town/ground/tilemaps_info.h"
#include "town/units/field_area_data.h"

namespace
{

using namespace quillhaven;

struct Entrances : InTown
{
    static Ref<Object> entrance(int place)
    {
        return HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(place);
    }

    void touch(int place)
    {
        const vec3 middle = entrance(place)->child("Holder")->worldPosition();
        lookAt(cellUnder(middle));
        player->wait(1.5); // until the camera rests
        const vec2 at = mainCamera()->worldToScreen(middle + vec3(0, 1, 0));
        player->game.input.press(leftButton, at);
        player->wait(0.1);
        player->game.input.release(leftButton, at);
        player->wait(1);
    }

    static int playOf(int place)
    {
        return HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(place).event_play;
    }
};

TEST_F(Entrances, StandOnFreeGroundOutsideTheFog)
{
    std::set<std::pair<int, int>> covered;
    for (const FieldUnitPtr& unit : town()->_fieldUnitList)
        forEachCell(FieldAreaData::Footprint(*unit), [&](int x, int z) { covered.emplace(x, z); });
    for (const s_DungeonBoardData& board : dungeonBoardAllDataTable)
    {
        if (board.isOfSeason())
            continue; // it comes with one, to ground that is free then
        const auto place = entrance(board.eventObjectIndex);
        ASSERT_TRUE(place) << board.dungeonName;
        const auto map = FieldMapManager::Instance();
        forEachCell(place->child("Holder")->get<Footprint>()->area(), [&](int x, int z) {
            EXPECT_TRUE(covered.emplace(x, z).second) << board.dungeonName << " at " << x << ", " << z;
            EXPECT_EQ(map->Get_Map_ATT_FOG_value(x, z), FOG_CLEAR) << board.dungeonName;
            EXPECT_FALSE(map->Get_Map_ATT_BASE(x, z)) << "somebody could build there";
        });
    }
}

TEST_F(Entrances, RememberTheFirstTouch)
{
    constexpr int woods = 2, tower = 96;
    touch(tower);
    EXPECT_TRUE(player->sees("Opens at level 6"));
    tap("UIPanelEventBlock/okBtn");
    EXPECT_EQ(playOf(tower), 0);

    server.takeReceived();
    touch(woods);
    touch(woods);
    EXPECT_EQ(asked("updatestep"), 1);
    enter();
    EXPECT_EQ(playOf(woods), 1);
    EXPECT_EQ(playOf(tower), 0);
}

} // namespace

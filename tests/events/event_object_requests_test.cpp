#include "events/places/event_object_requests.h"

#include "events/places/hv_event_object_script.h"
#include "events/places/hv_event_objects_manager.h"
#include "net/db_send_manager.h"
#include "tests/play/road.h"
#include "town/ground/tilemaps_info.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

struct EventObjects : Road
{
    EventObjects() { player->waitUntil(isTownPlayed, 60, "the town"); }

    // What was told behind the player's number.
    std::string asked(const std::string& mode)
    {
        for (const auto& request : server.takeReceived())
            if (request.json.find('"' + mode + '"') != std::string::npos)
            {
                Json data = Json::parse(request.json).at("data");
                data.erase(0);
                return data.dump();
            }
        return {};
    }

    const std::unique_ptr<Player> player = begin();
    const Ref<HVEventObjectsManager> places = HVEventObjectsManager::Instance();
};

TEST_F(EventObjects, TellHowLongTheyStillTake)
{
    const auto row = [](int id, const std::string& end) { return Json{id, 3, 0, 1, 2, 4, 90, end, 2, 1, 1, 0, 1}; };
    const Instant now = utcNow();
    server.faults.play({.members = {{"data", {row(7, ""), row(8, toText(now + 100s)), row(9, toText(now - 30s))}}}},
                       "eventmap");
    DBSend_Get_EventUnit();
    player->wait(0.2);
    ASSERT_EQ(places->eventObjMapData.size(), 3u);
    const std::pair<float, int> expected[] = {{0, 0}, {100, 1}, {-30, 0}};
    for (int i = 0; i < 3; ++i)
    {
        const s_MapEventObj& place = places->eventObjMapData[size_t(i)];
        EXPECT_EQ(place.object_id, 7 + i);
        EXPECT_EQ(place.event_step, 2);
        EXPECT_EQ(place.pos_z, 4);
        EXPECT_NEAR(place.event_CompletTime, expected[i].first, 2);
        EXPECT_EQ(place.build_time_state, expected[i].second);
    }
}

TEST_F(EventObjects, ReportOneStepAfterTheOther)
{
    expectRefused("updatestep");
    server.faults.play({.members = {{"retcd", 0}, {"data", {12, 0, 5, 0}}}}, "updatestep", 1);
    server.faults.play({.members = {{"retcd", 0}, {"data", {0, 0, 0, 0}}}}, "updatestep");
    const Json made{12, 5, 0, 14, 0, 20, 0, "", 0, 0, 0, 0, 0}; // the server tells where it has found room
    server.faults.play({.members = {{"data", Json::array({made})}}}, "eventmap");
    places->waitDbSendData = true;
    DBSend_Get_UpdateStep({.object_id = 7, .event_index = 3, .event_CompletTime = 90.9f},
                          {.object_id = 100000001, .event_index = 5, .pos_x = 14, .pos_z = 20}, {{31, 3}});
    player->wait(0.2);
    EXPECT_EQ(asked("updatestep"),
              R"(["7","0","0","0","90",[["31","3"]],["5","1","14","0","20","0","1"],"0","0","0",["3"]])");
    EXPECT_EQ(places->MapEventObjDataByEventObjID(5).object_id, 12);
    EXPECT_FALSE(places->waitDbSendData);

    const size_t known = places->eventObjMapData.size();
    places->waitDbSendData = true;
    DBSend_Get_UpdateStep({.object_id = 7, .event_index = 3, .event_CompletTime = 0.5f}, {}, {});
    player->wait(0.2);
    EXPECT_EQ(asked("updatestep"), R"(["7","0","0","0","","",["","","","","","",""],"0","0","0",["3"]])");
    EXPECT_EQ(places->eventObjMapData.size(), known);
    EXPECT_FALSE(places->waitDbSendData);
}

// What an adventure's hero has found goes into storage.
TEST_F(EventObjects, BringBuildingsHome)
{
    expectRefused("removeobject");
    const int fountain = 70;
    for (const auto& [kind, asksForStorage] : {std::pair(e_RewardType::Building, true), {e_RewardType::Gold, false}})
    {
        const Json found = {0, 0, 0, 0, 0, {{int(kind), fountain, 1}}};
        server.faults.play({.members = {{"retcd", 0}, {"data", found}}}, "removeobject", 1);
        server.takeReceived();
        Send("removeobject", {}, {.ping = {"now"}});
        player->wait(0.5);
        EXPECT_EQ(Road::asked("inven") > 0, asksForStorage);
    }
}

TEST_F(EventObjects, TellHowTheirBuildingGoesOn)
{
    constexpr int well = 3;
    UserDataManager::Instance()->UserLevel() = 10;
    const Ref touched = world().create("Well", world().findTagged("LookObject")).add<HVEventObjectScript>();
    touched->eventObjIndex = well;
    places->eventObjMapData = {{.object_id = 7, .event_index = well}};
    touched->EventObjectTouch(FOG_CLEAR, true);
    player->wait(0.5);
    EXPECT_TRUE(player->sees("(2/2)")) << "it asks for stone";
    places->eventObjMapData[0].build_time_state = 1;
    touched->EventObjectTouch(FOG_CLEAR, true);
    player->wait(0.2);
    EXPECT_EQ(std::ranges::count(player->texts(), "Dry well"), 2);
    places->eventObjMapData[0].build_time_state = 0;
    player->wait(0.2);
    EXPECT_EQ(std::ranges::count(player->texts(), "Dry well"), 1) << "it is built: there is nothing to pay for";
}

} // namespace

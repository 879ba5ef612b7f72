#include <gtest/gtest.h>

#include "core/state_manager.h"
#include "engine/runtime.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "net/envelope.h"
#include "net/guid_manager.h"
#include "net/server_modes.h"
#include "tests/user/asked_server.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

TEST(PostDataMaker, PutsValuesWhereTheirPositionsSay)
{
    PostDataMaker data;
    data.Add("0", "1094");
    data.Add("1", 1);
    data.Add("2,0", "A");
    data.Add("2,1", "B");
    for (const char* row : {"3,0,", "3,1,"})
        for (int column = 0; column < 4; ++column)
            data.Add(row + std::to_string(column), column + 1);
    EXPECT_EQ(data.GetPostString(), R"(["1094","1",["A","B"],[["1","2","3","4"],["1","2","3","4"]]])");

    data.Add("9", "appended");
    data.Add("2,0", "before A");
    data.Add("0", "replaced");
    EXPECT_EQ(data.GetPostString(),
              R"(["replaced","1",["before A","A","B"],[["1","2","3","4"],["1","2","3","4"]],"appended"])");
}

TEST(PostDataMaker, KeepsListsUnderKeys)
{
    PostDataMaker data{7};
    data.Add("1", "in", "0,0", 5);
    data.Add("1", "in", "0,1", 6);
    data.Add("1", "out", "0", "x");
    EXPECT_EQ(data.GetPostString(), R"(["7",{"in":[["5","6"]],"out":["x"]}])");
}

TEST(Request, IsWrittenAsTheServerReadsIt)
{
    Runtime game({});
    GuidManager::Instance()->Init();
    preferences().set("Session_Key", "key");
    UserDataManager::Instance()->UserGuid() = 7;
    const ServerMode time{"svrinfo", Script::User, nullptr, {.beforeSession = true}}, rename{"rename", Script::User},
        list{"list", Script::User, nullptr, {.beginsWith = NoId}},
        map{"map", Script::Funit, nullptr, {.beginsWith = HostId}};
    EXPECT_EQ(writeJson(NewPost(time, PostDataMaker::None())), R"({"mode":"svrinfo","data":"[]","ping":["1"]})");
    EXPECT_EQ(writeJson(NewPost(rename, {"Zoë \"Z\"\t"}, {.ping = {0, "3"}})),
              R"({"mode":"rename","data":["7","Zo\u00EB \"Z\"\t"],"ping":["2","0","3"],"skey":"key"})");
    EXPECT_EQ(writeJson(NewPost(list, {5})), R"({"mode":"list","data":["5"],"ping":["3"],"skey":"key"})");

    const auto state = StateManager::Instance();
    state->visitfriendData.friendUserId = 9;
    EXPECT_EQ(writeJson(NewPost(map, {}).at("data")), R"(["7"])");
    state->curRunFieldState = RUN_FRIEND_FIELD;
    EXPECT_EQ(writeJson(NewPost(map, {}).at("data")), R"(["9"])");
}

TEST(AppClientManager, FindsTheAddressesOfItsBuild)
{
    Runtime game({});
    device().appVersion = "1.4.2";
    const auto client = AppClientManager::Instance();
    client->servers = {{100, {"https://game/", "http://content/QH_CDN/Live/"}},
                       {0, {"https://dev/", "http://dev/Dev/"}}};
    client->SetServer(100);
    EXPECT_EQ(client->GetGameInfoJsonUrl(), "http://content/QH_CDN/Live/AOS/gameinfo/gameinfo_1.json");
    EXPECT_EQ(client->GetBundleUrl(), "http://content/QH_CDN/Live/AOS/Bundle/");
    EXPECT_EQ(client->GetVersionString(), "1.4.2.1");
    EXPECT_EQ(DBSendManager::ServerUrl(e_ServerPHPType::TimeSale), "https://game/skinchange.php");
    EXPECT_EQ(DBSendManager::ServerUrl(e_ServerPHPType::None), "https://game/");
    client->SetAssertFolder("v2");
    EXPECT_EQ(client->GetBundleUrl(), "http://content/QH_CDN/Live/AOS/v2/Bundle/");

    client->SetServer(0);
    EXPECT_EQ(client->GetServerUrl(), "https://dev/");
    EXPECT_EQ(client->GetVersionString(), "1.4.2.1d");

    for (const auto& [system, version] :
         {std::pair{"Android OS 13 / API-33", "13"}, {"Android OS 5.1.1 / API-22", "5.1.1"}, {"Linux 6.1.0", "0.0"}})
    {
        device().system = system;
        EXPECT_EQ(client->OS_Version(), version);
    }
}

// Gathering and placing leave in turn. What is asked otherwise leaves at once, unless it comes after them.
TEST(RequestFrame, WhatLeavesInTurnWaitsForAllBeforeItAndHoldsAllBehindIt)
{
    Runtime game({});
    AskedServer server;
    Send("settutorial", {1});
    Send("settutorial", {2});
    SendInTurn("settutorial", {3});
    Send("settutorial", {4});
    Send("settutorial", {5});
    SendInTurn("settutorial", {6});
    for (const size_t leaving : {2, 1, 2, 1, 0})
    {
        EXPECT_EQ(server.asked().size(), leaving);
        game.frame(0.1);
        game.frame(0.1);
    }
}

TEST(RequestFrame, NothingLeavesOnABrokenRoad)
{
    Runtime game({});
    AskedServer server;
    SendInTurn("settutorial", {1});
    SendInTurn("settutorial", {2});
    EXPECT_EQ(server.asked().size(), 1);
    DBSendManager::Instance()->isNetworkError = true;
    game.frame(0.1);
    game.frame(0.1);
    EXPECT_TRUE(server.asked().empty());
}

TEST(RequestFrame, OneWhoseEndFailsHoldsUpNoOther)
{
    constexpr int sessionKeyRefused = 6;

    Runtime game({}); // where no popup can open to tell the player
    AskedServer server(sessionKeyRefused);
    SendInTurn("settutorial", {1});
    SendInTurn("settutorial", {2});
    for (const size_t leaving : {1, 1, 0})
    {
        EXPECT_EQ(server.asked().size(), leaving);
        game.frame(0.1);
        game.frame(0.1);
    }
    EXPECT_EQ(DBSendManager::Instance()->server_call_count, 0);
}

struct Curious : Component
{
    std::string heard, booked;

    Sequence Wonder()
    {
        const auto modeIn = [](const Answer& answer) { return answer["mode"].AsText(); };
        const auto book = [this](const std::string& mode) { booked += mode; };
        const Pending<std::string> mode{Send("settutorial"), modeIn, noteUnseen};
        heard = co_await mode.Then(book);
    }

    static inline int unseen = 0;
    static void noteUnseen(const std::string&) { ++unseen; }
};

// What it brings is booked in any case.
TEST(Request, IsAnsweredToWhoWaitsAndIsStillThere)
{
    Runtime game({});
    AskedServer server;
    Curious::unseen = 0;
    const Ref<Curious> stays = world().create("Stays").add<Curious>(), leaves = world().create("Leaves").add<Curious>();
    for (const auto& one : {stays, leaves})
        one->start(one->Wonder());
    EXPECT_EQ(stays->heard, "");
    leaves->object().setActive(false);
    EXPECT_EQ(server.asked().size(), 2);
    for (int i = 0; i < 4; ++i)
        game.frame(0.1);
    EXPECT_EQ(stays->heard, "settutorial");
    EXPECT_EQ(leaves->heard, "");
    EXPECT_EQ(leaves->booked, "settutorial");
    EXPECT_EQ(stays->booked, "settutorial");
    EXPECT_EQ(Curious::unseen, 1);
}

TEST(Request, KeepsNobodyBusyOnABrokenRoad)
{
    Runtime game({});
    AskedServer server;
    Curious& one = world().create("Curious").add<Curious>();
    DBSendManager::Instance()->isNetworkError = true;
    EXPECT_FALSE(one.start(one.Wonder()).lasts());
}

} // namespace

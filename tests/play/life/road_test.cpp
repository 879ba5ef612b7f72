// From the logo into the town, against the local server.
#include "tests/play/road.h"

#include "core/field_load_manager.h"
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "engine/field/town_dress.h"
#include "net/db_send_manager.h"
#include "server/events/calendar.h"
#include "social/friends/visit.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_panel_loading.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

TEST_F(Road, LeadsANewPlayerIntoTheTownAndFindsThemAgain)
{
    auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
    EXPECT_EQ(StateManager::Instance()->game_Load_Stage, LOAD_DATA_END);
    const auto sound = HVSoundManager::Instance();
    EXPECT_TRUE(sound->IsBGMPlaying());
    EXPECT_EQ(sound->GetBgmAudioSource().clip, sound->GetDefultBgm()) << "no longer that of the title";
    const int64_t guid = UserDataManager::Instance()->UserGuid();
    EXPECT_GT(guid, 0);

    player.reset();
    player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    EXPECT_EQ(UserDataManager::Instance()->UserGuid(), guid);
}

std::set<std::string> seasonsOnTheWay(Player& player)
{
    std::set<std::string> seen;
    const auto look = [&seen] {
        const TownDress* dress = TownDress::worn();
        seen.insert(dress ? dress->season : "none");
        return isTownPlayed();
    };
    player.waitUntil(look, 60, "the town");
    return seen;
}

// Also at the very first start.
TEST_F(Road, ShowsTheSeasonUntilTheTownStands)
{
    holdEvents(true);
    setUtcNow(*toInstant({2027, 12, 10, 12}));
    for (int start = 0; start < 2; ++start)
        EXPECT_EQ(seasonsOnTheWay(*begin()), std::set<std::string>{"winter"});
}

TEST_F(Road, PromisesNoSeasonWhereTheTownHasNone)
{
    setUtcNow(*toInstant({2027, 12, 10, 12}));
    seasonsOnTheWay(*begin());
    EXPECT_EQ(seasonsOnTheWay(*begin()), std::set<std::string>{"none"});
}

Fault banned(int how)
{
    return {.members = {{"ban", how}}};
}

TEST_F(Road, SurvivesWhatNetworksDo)
{
    enum Way
    {
        GoesOn, // once all is well again
        Quits,
    };
    const struct
    {
        const char* target;
        Fault fault;
        const char *message, *button;
        Way way;
    } cases[] = {
        {"gameinfo_1.json", serverError, "try again later.", "OK", GoesOn},
        {"gameinfo_1.json", signInPage, "try again later.", "OK", GoesOn},
        {"gameinfo_1.json", halfBody, "try again later.", "OK", GoesOn},
        {"gameinfo_1.json", garbage, "try again later.", "OK", GoesOn},
        {"gameinfo_1.json", noSuchFile, "try again later...", "OK", GoesOn},
        {"gameinfo_1.json", maintenance, "", "cancelBtn", Quits},
        {"gameinfo_1.json", forcedUpdate, "", "cancelBtn", Quits},
        {"social", serverError, "Start Menu", "OK", GoesOn},
        {"social", silence, "response time.\n try again later.....", "OK", Quits},
        {"svrinfo", returnCode(3), "Please try again later. [3]", "OK", Quits},
        {"AssetListData.json", garbage, "try again later.", "OK", GoesOn},
        {"jsondata_eng.bundle", halfBody, "try again later.", "OK", GoesOn},
        {"newsid", halfBody, "Start Menu", "OK", GoesOn},
        {"uinfo", silence, "response time.\n Restarting game.....", "OK", GoesOn},
        {"uinfo", garbage, "try again later", "OK", GoesOn},
        {"uinfo", banned(1), "can't play at the moment", "Quit", Quits},
        {"uinfo", banned(9), "This account has been deleted", "OK", Quits},
        {"ingamenotice", banned(2), "can't play at the moment", "Quit", Quits},
        {"setlang", wrongSessionKey, "on another device", "OK", Quits},
        {"setlang", returnCode(3), "Please try again later. [3]", "OK", Quits},
        {"gettutorial", unknownMode, "try again later", "OK", GoesOn},
        {"checkstatus", signInPage, "try again later", "OK", GoesOn},
    };
    for (const auto& [target, fault, message, button, way] : cases)
    {
        SCOPED_TRACE(testing::Message() << target << ": " << message);
        std::filesystem::remove_all(folder);
        server.faults.play(fault, target);
        const auto player = begin();
        int quits = 0;
        services().quit = [&quits] { ++quits; };
        try
        {
            player->waitToSee(message, 60);
            player->wait(3);
            EXPECT_TRUE(player->sees(message)) << "it waits for the player";
            player->waitUntil([&, &button = button] { return player->sees(button) || world().find(button); }, 5,
                              button);
            server.faults.end();
            player->tap(button);
            if (way == GoesOn)
                playOn(*player);
            else
                player->waitUntil([&] { return quits > 0; }, 5, "the end");
        }
        catch (const std::exception& error)
        {
            ADD_FAILURE() << error.what();
        }
        server.faults.end();
    }
}

TEST_F(Road, WaitsForAServerThatIsNotThere)
{
    server.goAway();
    const auto player = begin();
    player->waitToSee("try again later..");
    player->tap("OK");
    player->waitUntil([] { return bool(world().find("Wait")); }, 5, "the sign of a new try");
    EXPECT_FALSE(player->sees("try again later.."));
    player->waitToSee("try again later..");
    EXPECT_FALSE(world().find("Wait"));
    server.comeBack();
    player->tap("OK");
    player->waitUntil(isTownPlayed, 60, "the town");
}

TEST_F(Road, WaitsUntilTheDeviceHasRoomForTheAccount)
{
    const std::string account = folder + "/QH_LUD.dat";
    std::filesystem::create_directories(account + "/in the way");
    const auto player = begin();
    player->waitToSee("make some room", 60);
    std::filesystem::remove_all(account);
    player->tap("okBtn");
    player->waitUntil(isTownPlayed, 60, "the town");
}

TEST_F(Road, IsOpenToInvitedDevicesWhileTheServersAreClosed)
{
    const std::string end = toText(utcNow() + 119min, serverTimeForm);
    const Fault closed{.members = {{"serverType", "0"}, {"chkType", "1"}, {"chkEndTime", end}}};
    const Fault refused{.members = {{"data", "false"}}};

    server.faults.play(closed, "gameinfo_1.json");
    begin()->waitUntil(isTownPlayed, 60, "the town of an invited player");

    server.faults.play(refused, "whiteipcheck", 1);
    auto player = begin();
    player->waitToSee("Remaining 01hours", 60);
    player.reset();

    server.faults.play(serverError, "whiteipcheck", 1);
    player = begin();
    player->waitToSee("Start Menu", 60);
    server.faults.end(); // and the servers open
    player->tap("OK");
    playOn(*player);
}

TEST_F(Road, LeadsToAFriendAndHome)
{
    const auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    const auto state = StateManager::Instance();
    for (const auto town : {RUN_FRIEND_FIELD, RUN_MY_FIELD, RUN_FRIEND_FIELD})
    {
        server.takeReceived();
        if (town == RUN_FRIEND_FIELD)
            VisitTown({.friendUserId = 7});
        else
            ReturnToOwnTown();
        EXPECT_FALSE(isTownPlayed());
        player->waitUntil(isTownPlayed, 30, "the next town");
        EXPECT_EQ(GameDataManager::Instance()->loadingImgType, int(LoadingImage::Visit));
        EXPECT_FALSE(state->isMovingFriendAndHome || state->activeLoading || state->activeChangeScene);
        const auto sent = server.takeReceived();
        EXPECT_EQ(std::ranges::count_if(
                      sent, [](const auto& request) { return request.json.find("gettutorial") != std::string::npos; }),
                  town == RUN_MY_FIELD);
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Road, BeginsAnewInAnotherLanguage)
{
    const auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    const auto texts = LocalizationManager::Instance();
    const std::string english = texts->GetJsonLabelTextByIndex(332);
    texts->SetLanguageByIndex(LocalizationManager::KOREAN);
    StateManager::Instance()->isReloadLocalizationFiles = true;
    DBSendManager::Instance()->MoveInitStartScene();
    player->waitUntil(isTownPlayed, 60, "the town in Korean");
    EXPECT_FALSE(StateManager::Instance()->isReloadLocalizationFiles);
    EXPECT_NE(texts->GetJsonLabelTextByIndex(332), english);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Road, RestartsFromEverywhere)
{
    const auto state = StateManager::Instance;
    const auto startShows = [](const char* step) {
        return world().activeScene() == START_SCENE && StateManager::Instance()->gProgStr == step;
    };
    const std::pair<const char*, std::function<bool()>> moments[] = {
        {"the server check", [&] { return startShows(" (1/10)"); }},
        {"the sign-in", [&] { return startShows(" (3/10)"); }},
        {"the login", [&] { return startShows(" (9/10)"); }},
        {"the title", [&] { return state()->GetLogin_State() == LI_USER_BAN_CHECK_SUCCESS; }},
        {"the loading scene", [] { return world().activeScene() == LOADING_SCENE; }},
        {"the tables", [&] { return state()->game_Load_Stage == LOAD_DATA_650; }},
        {"the town's making", [&] { return state()->game_Load_Stage == CREATE_DATA_NPC; }},
        {"the fog", [] { return FieldLoadManager::Instance()->isLoadFxEnd; }},
        {"the town", isTownPlayed},
    };
    const std::pair<const char*, void (*)()> ways[] = {
        {"through the loading scene", [] { DBSendManager::Instance()->MoveStartScene(); }},
        {"to the start scene", [] { DBSendManager::Instance()->MoveInitStartScene(); }},
        {"to the logo", [] { DBSendManager::Instance()->MoveInitIntroScene(); }},
    };
    for (const auto& [moment, isThere] : moments)
        for (const auto& [way, restart] : ways)
        {
            SCOPED_TRACE(testing::Message() << "from " << moment << " " << way);
            const auto player = begin();
            player->waitUntil(isThere, 60, moment);
            state()->activeGamePause = true; // a question whether to leave the game stood there
            restart();
            player->wait(0.1);
            playOn(*player);
            EXPECT_FALSE(state()->activeLoading);
            EXPECT_EQ(takeReports(), std::vector<std::string>{});
        }
}

TEST_F(Road, LeavesTheTownBeforeTheTitle)
{
    const auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    DBSendManager::Instance()->MoveStartScene();
    player->waitUntil([] { return world().activeScene() == START_SCENE; }, 60, "the title");
    player->wait(0.5);
    for (const char* things : {"FieldUnitObjects", "FieldRoadObjects", "EventObjects"})
    {
        const auto left = world().find(things);
        EXPECT_TRUE(!left || left->childCount() == 0) << things;
    }
}

TEST_F(Road, LeadsBackWhenAFailureWentWithItsScene)
{
    const auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    DBSendManager::Instance()->isNetworkError = true;
    VisitTown({.friendUserId = 7});
    player->waitUntil([] { return world().activeScene() == START_SCENE; }, 60, "the title");
    EXPECT_FALSE(StateManager::Instance()->activeChangeScene) << "its camera looks at nothing";
    playOn(*player);
    EXPECT_EQ(StateManager::Instance()->curRunFieldState, RUN_MY_FIELD);
}

TEST_F(Road, BeginsAnewAfterFiveMinutesAway)
{
    setUtcNow(*toInstant({2026, 12, 24, 18, 0, 0}));
    const auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    const auto leaveFor = [&](Duration absence) {
        GameTimeManager::Instance()->on_focus(false);
        setUtcNow(utcNow() + absence);
        GameTimeManager::Instance()->on_focus(true);
        player->wait(0.5);
    };
    leaveFor(4min + 59s);
    EXPECT_TRUE(isTownPlayed());
    leaveFor(5min);
    EXPECT_FALSE(isTownPlayed());
    EXPECT_FALSE(IsOpen(e_UiPanel_Loading)) << "the title waits for the player";
    playOn(*player);
    EXPECT_FALSE(StateManager::Instance()->isReloadLocalizationFiles);
}

} // namespace

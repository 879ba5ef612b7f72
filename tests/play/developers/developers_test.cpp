/*
 * Plays the game as a developer and checks what the developer tools open, send to the server and
 * leave behind. The fixture has the server welcome developers and raises the client's own flag in
 * LogManager. Tests reach the tool page by a press at the middle of the screen's upper edge, or
 * open a tool straight from its table entry. Game state sits in singletons such as LogManager and
 * AppClientManager, so a test that starts the game anew or changes the player sets the developer
 * flag again before it presses.
 */
#include "account/terms_popup.h"
#include "account/tracking_popup.h"
#include "core/log_manager.h"
#include "devtools/consoles/input_json_cheat.h"
#include "devtools/consoles/ui_conv_test.h"
#include "devtools/consoles/ui_level_up_cheat.h"
#include "devtools/consoles/ui_panel_px_dev_script.h"
#include "devtools/developer_page.h"
#include "devtools/exit/ui_panel_start_end_game_ani.h"
#include "engine/camera.h"
#include "engine/preferences.h"
#include "engine/services.h"
#include "net/app_client_manager.h"
#include "tests/play/in_town.h"
#include "tests/play/visits.h"
#include "town/editing/ui_info.h"
#include "town/ground/fog_talk.h"

namespace
{

using namespace quillhaven;

class Developers : public InTown
{
protected:
    Developers()
    {
        server.welcomeDevelopers(true);
        LogManager::Instance()->SetDeveloper(true);
    }

    void pressTools() { press(0); }

    void press(int button) // from above
    {
        // Buttons lie 20 pixels apart in one column: button 0 is hit at y = 10, button 1 at y =
        // 30.
        const vec2 place(screenSize().x / 2, 10 + 20 * button);
        player->game.input.press(leftButton, place);
        player->wait(0.1);
        player->game.input.release(leftButton, place);
        player->wait(0.5);
    }

    void openEachTwice()
    {
        // The table is copied, so the screens that nothing else opens can be appended without
        // changing it. The second round shows that a tool opens again after it was left.
        std::vector<DeveloperTool> tools = quillhaven::DeveloperTools::all();
        std::ranges::copy(UnopenedScreens::all(), std::back_inserter(tools));
        for (const DeveloperTool& tool : tools)
            for (int twice = 0; twice < 2; ++twice)
            {
                SCOPED_TRACE(tool.name);
                // Reports from before are dropped here, so the check below speaks of this tool
                // alone.
                takeReports();
                tool.open();
                player->wait(1);
                show("tool " + tool.name);
                EXPECT_EQ(takeReports(), std::vector<std::string>{});
                leaveTool();
            }
    }

    void leaveTool()
    {
        // Both popups are answered with their own buttons before closeAll. Consoles, info windows
        // and fog messages are sought below UIRoot afterwards and shut by their own exits, so that
        // the next tool starts from a clear screen.
        if (const auto terms = FindOpenScreen<UIPanelPopupTerms>()) // nobody gets past them
        {
            terms->AllAgreeBtnClick();
            terms->OkBtnClick();
        }
        if (const auto explanation = FindOpenScreen<UIPanelPopupATT>())
            explanation->OkBtnClick();
        closeAll();
        const Object& windows = world().first<UIRoot>()->object();
        for (const auto& console : windows.getBelow<Console>())
            console->HideInputUI();
        for (const auto& window : windows.getBelow<UIinfo>())
            window->UIExit();
        for (const auto& message : windows.getBelow<UITalkFog>())
            message->UITalkFogExit();
    }
};

TEST_F(Developers, FindTheirToolsOnOnePage)
{
    pressTools();
    pressTools();
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 1) << "the page once, and nothing of the town below";
    show("developers");
    tap("Choose a level");
    EXPECT_TRUE(player->sees("Choose a level") && !world().first<UIPanelDeveloper>());
    closeAll();

    // Only the client's flag falls; the server still welcomes developers. So it is this flag that
    // decides whether the press opens the page.
    LogManager::Instance()->SetDeveloper(false);
    pressTools();
    EXPECT_FALSE(world().first<UIPanelDeveloper>()) << "players have none";
}

TEST_F(Developers, SwitchTheirTestsOnOneByOne)
{
    const auto log = LogManager::Instance();
    const auto figures = [&] { return log->object().childCount(); };
    log->gMiniTest = true;
    press(1); // no game is chosen
    EXPECT_EQ(figures(), 0);
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);

    log->gMiniTest = false;
    log->gIsAniTest = true;
    log->gAniName = "Dance";
    // Two presses must leave one figure, not two, below the LogManager's object.
    press(1);
    press(1);
    EXPECT_EQ(figures(), 1);
    show("dance");

    // The flag lives in the singleton and the fixture's constructor doesn't clear it, so it is put
    // back here.
    log->gIsAniTest = false;
}

TEST_F(Developers, PlayAsSomebodyElse)
{
    const int64_t first = me;
    // Read before forget(), since afterwards the singleton holds the data of the new player.
    const std::string account = UserDataManager::Instance()->qh_LUD.social_id;
    forget();
    enter();
    ASSERT_NE(me, first);
    const auto log = LogManager::Instance();
    log->gIsChangeUser = true;
    log->gChangeUserSID = account;
    // The same press is made without and with the developer flag: the first must leave the town as
    // it is, the second must lead to the first account.
    press(1);
    EXPECT_TRUE(isTownPlayed()) << "players can't";
    log->SetDeveloper(true);
    press(1);
    playOn();
    EXPECT_EQ(UserDataManager::Instance()->UserGuid(), first);
}

TEST_F(Developers, BeginAnewWhereTheyLike)
{
    constexpr int alpha = 1;
    pressTools();
    tap("Begin anew");
    tap("From the logo on");
    player->waitUntil([] { return world().activeScene() == START_SCENE; });
    playOn();
    const auto client = AppClientManager::Instance();
    // Alpha gets the entry of server 100, so the game can be played on after the choice. As both
    // entries are then alike, buildType is what tells that Alpha was chosen.
    client->servers[alpha] = client->servers[100];
    pressTools();
    tap("Choose a server");
    tap("Alpha");
    playOn();
    EXPECT_EQ(client->buildType, alpha);
}

TEST_F(Developers, OpenEachTool)
{
    openEachTwice();
    closeGreetings();
    // The tools are opened once more in a neighbour's town, where they meet other data than at
    // home.
    visitTown(*player, quilla);
    openEachTwice();
}

TEST_F(Developers, FindNoToolsOfATownAtTheTitle)
{
    // The old game is destroyed first; with the assignment alone, begin() would run while it still
    // exists.
    player.reset();
    player = begin();
    LogManager::Instance()->SetDeveloper(true);
    pressTools();
    world().first<DeveloperToolList>()->ShowCell(int(quillhaven::DeveloperTools::all().size()) - 1, [](Object&) {});
    player->waitToSee("Tile samples");
    player->wait(0.3);
    show("tools at the title");
    EXPECT_FALSE(player->sees("A cook's sheet")) << "there is no kitchen yet";
}

// Only who leaves the game from there leaves nothing behind.
TEST_F(Developers, LookAtTheEndOfADemonstration)
{
    services().quit = [] {};
    pressTools();
    tap("End a demonstration");
    tap("stayButton");
    closeAll();
    // Whoever stays is no longer in a demonstration, so the way out by the back button is an
    // ordinary one and the saved file survives it.
    EXPECT_FALSE(AppClientManager::Instance()->isZazev);
    player->pressBack();
    player->wait(0.5);
    tap("Quit");
    EXPECT_TRUE(playerFiles().exists("QH_LUD.dat"));
}

TEST_F(Developers, SeeWhatNobodyAsks)
{
    // A set keeps equal screens once, so twenty askings must bring at least eleven different ones.
    std::set<std::vector<std::string>> seen;
    for (int question = 0; question < 20; ++question)
    {
        closeAll();
        UnopenedScreens::find<&DeveloperTool::name>("Ask what nobody asks")->open();
        player->wait(0.5);
        EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 1);
        seen.insert(player->texts());
        show("question" + std::to_string(question));
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
    EXPECT_GT(seen.size(), 10u);
}

TEST_F(Developers, ListenToATalk)
{
    pressTools();
    tap("Listen to a talk");
    // Were 0 allowed, the taps would go 1, 0, 1, 0; held at 1, they go 1, 1, 2, 1, and the check
    // below sees "1".
    tap("minusBtn"); // there is none before the first
    tap("plusBtn");
    tap("minusBtn");
    EXPECT_TRUE(player->sees("1"));
    tap("Listen");
    EXPECT_TRUE(FindOpenScreen<UIConv>());
}

TEST_F(Developers, ChooseALevel)
{
    const auto level = [] { return UserDataManager::Instance()->UserLevel(); };
    const auto choose = [&](const std::vector<const char*>& buttons) {
        pressTools();
        tap("Choose a level");
        for (const char* button : buttons)
            tap(button);
    };
    // At level 1 there is nothing below to choose, so no request may go out.
    choose({"minusBtn", "okBtn"});
    EXPECT_EQ(asked("testlevelup"), 0);
    // The choice goes 1, 2, 3, 2, 3, and one request covers both levels. Entering again shows that
    // the server kept the result.
    choose({"plusBtn", "plusBtn", "minusBtn", "plusBtn", "okBtn"});
    waitForNewLevel("Level up!");
    EXPECT_EQ(level(), 3);
    EXPECT_EQ(asked("testlevelup"), 1);
    enter();
    EXPECT_EQ(level(), 3);
}

TEST_F(Developers, LookAtOneAreaOfTheWorld)
{
    closeAll();
    lookAt({27, 38});
    for (const char* area : {"orchard", "pond"})
    {
        EXPECT_FALSE(world().find(area) && world().find(area)->active());
        OpenScreen<UIPanelPXDevScript>();
        // The std::string makes this a comparison of text; two plain pointers would be compared by
        // address.
        tap(area == std::string("pond") ? "area0" : "area1");
        tap("closeBtn");
        player->wait(0.5);
        show(area);
        EXPECT_TRUE(world().find(area) && world().find(area)->active());
    }
}

TEST_F(Developers, LoadAllTablesAgain)
{
    const auto mayBuild = [] { return town()->MayBuildAnother(cottage); };
    EXPECT_TRUE(mayBuild());
    OpenConsole<InputJsonCheat>("JsonCheat");
    // The second run loads the tables over those that are already there.
    for (int run = 0; run < 2; ++run)
    {
        tap("JsonCheatUI/okBtn");
        player->waitUntil([&] { return player->sees(" End"); }, 120, "the last table");
        show("tables");
    }
    tap("JsonCheatUI/closeBtn");
    player->waitUntil([] { return world().activeScene() == START_SCENE; });
    playOn();
    EXPECT_TRUE(mayBuild()) << "the shop knows the player again";
}

TEST_F(Developers, EndADemonstration)
{
    int quits = 0;
    services().quit = [&quits] { ++quits; };
    pressTools();
    tap("End a demonstration");
    player->waitToSee("Leaving already?");
    player->wait(0.5);
    show("leaving");
    EXPECT_EQ(world().find("heroModelFrame")->childCount(), 1);
    tap("Quit");
    player->waitUntil([] { return IsOpen(e_UiPanel_EndPopupGameAni); });
    // Seconds after the panel opens: at 5.5 there are no thanks yet, at 6.5 they stand without the
    // farewell, at 9.5 the farewell can be tapped.
    player->wait(3.5);
    show("coming");
    player->wait(1);
    show("thanks");
    player->wait(1);
    EXPECT_FALSE(player->sees("Thank you for playing!"));
    player->wait(1);
    EXPECT_TRUE(player->sees("Thank you for playing!") && !player->sees("See you soon"));
    player->wait(3);
    show("goodbye");
    // The back button must not quit here; only the tap on the farewell does, and by then the saved
    // player is gone.
    player->pressBack();
    EXPECT_EQ(quits, 0);
    tap("See you soon");
    EXPECT_EQ(quits, 1);
    EXPECT_FALSE(playerFiles().exists("QH_LUD.dat") || preferences().has("VELKORSID"));
}

} // namespace

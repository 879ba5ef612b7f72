/*
 * Plays the game with the developer flag raised and checks the tool page and several of its tools.
 * The fixture opens the page by a press at the middle of the screen's upper edge; the tests then
 * tap through a tool, or open it directly from its table or as a console. They judge by what is on
 * the screen, which requests the server got, and which saved data is left.
 */
#include "core/log_manager.h"
#include "devtools/consoles/input_json_cheat.h"
#include "devtools/consoles/ui_conv_test.h"
#include "devtools/consoles/ui_level_up_cheat.h"
#include "devtools/developer_page.h"
#include "devtools/exit/ui_panel_start_end_game_ani.h"
#include "engine/camera.h"
#include "engine/preferences.h"
#include "engine/services.h"
#include "net/app_client_manager.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

class Developers : public InTown
{
protected:
    Developers() { LogManager::Instance()->SetDeveloper(true); }

    void pressTools()
    {
        const vec2 place(screenSize().x / 2, 10);
        player->game.input.press(leftButton, place);
        player->wait(0.1);
        player->game.input.release(leftButton, place);
        player->wait(0.5);
    }
};

TEST_F(Developers, FindTheirToolsOnOnePage)
{
    pressTools();
    // The second press must not lay another page over the first.
    pressTools();
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 1) << "the page once, and nothing of the town below";
    show("developers");
    tap("Choose a level");
    EXPECT_TRUE(player->sees("Choose a level") && !world().first<UIPanelDeveloper>());
    closeAll();

    LogManager::Instance()->SetDeveloper(false);
    pressTools();
    EXPECT_FALSE(world().first<UIPanelDeveloper>()) << "players have none";
}

TEST_F(Developers, OpenEachTool)
{
    for (const DeveloperTool& tool : DeveloperTools::all())
    {
        SCOPED_TRACE(tool.name);
        // Empties the reports, so that those taken after opening belong to this tool.
        takeReports();
        tool.open();
        player->wait(1);
        show("tool " + tool.name);
        EXPECT_EQ(takeReports(), std::vector<std::string>{});
        closeAll();
        // Consoles are hidden one by one below UIRoot, in addition to closeAll, before the next
        // tool opens.
        for (const auto& console : world().first<UIRoot>()->object().getBelow<Console>())
            console->HideInputUI();
    }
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
    // Nothing lies below the first level, so confirming must send no request.
    choose({"minusBtn", "okBtn"});
    EXPECT_EQ(asked("testlevelup"), 0);
    // The choice goes 1, 2, 3, 2, 3 and is sent as one request; entering again reads the level
    // back from the server.
    choose({"plusBtn", "plusBtn", "minusBtn", "plusBtn", "okBtn"});
    waitForNewLevel("Level up!");
    EXPECT_EQ(level(), 3);
    EXPECT_EQ(asked("testlevelup"), 1);
    enter();
    EXPECT_EQ(level(), 3);
}

TEST_F(Developers, LoadAllTablesAgain)
{
    OpenConsole<InputJsonCheat>("JsonCheat");
    for (int run = 0; run < 2; ++run)
    {
        tap("JsonCheatUI/okBtn");
        player->waitUntil([&] { return player->sees(" End"); }, 120, "the last table");
        show("tables");
    }
}

TEST_F(Developers, EndADemonstration)
{
    int quits = 0;
    services().quit = [&quits] { ++quits; };
    // With this flag set, the back button leads to the demonstration's farewell.
    AppClientManager::Instance()->isZazev = true;
    player->pressBack();
    player->waitToSee("Leaving already?");
    player->wait(0.5);
    show("leaving");
    tap("Quit");
    player->waitUntil([] { return IsOpen(e_UiPanel_EndPopupGameAni); });
    // The checks follow the animation's clock: no thanks 5.5 seconds after the panel opens, thanks
    // without the farewell at 6.5, the farewell at 9.5.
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
    // Going back is ignored at this point. Only the tap on the farewell quits, exactly once, and
    // the saved player has been removed by then.
    player->pressBack();
    EXPECT_EQ(quits, 0);
    tap("See you soon");
    EXPECT_EQ(quits, 1);
    EXPECT_FALSE(playerFiles().exists("QH_LUD.dat") || preferences().has("VELKORSID"));
}

} // namespace

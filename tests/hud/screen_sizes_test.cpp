// A player may pull at the window's corner at any time.
#include <array>
#include <map>
#include <string>

#include <gtest/gtest.h>

#include "engine/ui/panel.h"
#include "engine/ui/widget.h"
#include "game/start_game.h"
#include "guild/chat/ui_chat.h"
#include "tests/play/player.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "ui/ui_panel_loading.h"

namespace
{

using namespace quillhaven;

using Places = std::map<std::string, std::array<vec3, 4>>;

// With all that keeps to the edges of the screen.
struct Game
{
    // The player must exist before startGame. The HUD, its chat, the loading screen and the login
    // popup are then switched on together, so that one game holds widgets tied to many different
    // edges.
    Game(int width, int height) : player(settings(width, height))
    {
        startGame();
        player.wait(0.1);
        const auto screens = UiManager::Instance();
        const auto hud = screens->GetUiMainScript();
        hud->object().setActive(true);
        hud->SetUIMain();
        hud->GetChatScrt()->object().setActive(true);
        for (const e_UiPanel screen : {e_UiPanel_Loading, e_UiPanel_PopupLoginType})
            screens->GetUIPanelGameObject(screen)->setActive(true);
        player.wait(0.1);
    }

    static RuntimeSettings settings(int width, int height)
    {
        RuntimeSettings settings = gameSettings();
        settings.width = width;
        settings.height = height;
        return settings;
    }

    // Maps the path of each widget to its four corners in the world.
    static Places places()
    {
        const auto root = world().first<UIRoot>();
        // The index among the siblings is part of the name, since children may share one and would
        // overwrite each other in the map. The lambda is handed itself to climb to the parent and
        // stops below the root.
        const auto pathOf = [&](const Object& object, const auto& again) -> std::string {
            const std::string name = "/" + object.name + "#" + std::to_string(object.index());
            return object.parent() == root->object() ? name : again(*object.parent(), again) + name;
        };
        Places places;
        for (const auto& widget : root->object().getBelow<Widget>(true))
            places[pathOf(widget->object(), pathOf)] = widget->worldCorners();
        return places;
    }

    Player player;
};

TEST(ScreenSizes, EverythingStandsAsIfTheGameHadStartedSo)
{
    // The first size comes again at the end, so the way back from a narrow window is covered too.
    constexpr std::pair<int, int> sizes[] = {{1440, 1080}, {1920, 1080}, {2520, 1080}, {900, 1300}, {1440, 1080}};
    std::vector<Places> expected;
    for (size_t i = 0; i < std::size(sizes); ++i)
    {
        // The game lives for one round of the loop, so it is gone before the next one starts.
        Game game(sizes[i].first, sizes[i].second);
        // Round i resizes i + 1 times, as often as the single game below has been resized when it
        // reaches that size. For the third size that is three times in both.
        for (size_t frames = 0; frames <= i; ++frames) // what moves by itself has gone as far
            game.player.resize(sizes[i].first, sizes[i].second);
        expected.push_back(game.places());
    }
    // If two sizes gave the same places, the comparison below would prove nothing.
    ASSERT_NE(expected[0], expected[1]);

    // It starts in a size that isn't in the list, so even the first step is a real change.
    Game game(1280, 720);
    for (size_t i = 0; i < std::size(sizes); ++i)
    {
        const auto& [width, height] = sizes[i];
        SCOPED_TRACE(std::to_string(width) + " x " + std::to_string(height));
        game.player.resize(width, height);
        const Places places = game.places();
        // Guards against a nearly empty map, with which the loop would pass without comparing
        // much.
        ASSERT_GT(places.size(), 200u);
        // A path that the freshly started game didn't have gets a new entry here and is compared
        // with that.
        for (const auto& [path, corners] : places)
            EXPECT_EQ(corners, expected[i][path]) << path;
    }
}

} // namespace

#include <filesystem>
#include <stdexcept>

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/runtime.h"
#include "engine/window.h"

namespace
{

using namespace engine;
namespace fs = std::filesystem;

// On a screen of 1024 by 768 that nobody sees.
class WindowTest : public testing::Test
{
protected:
    WindowTest() { SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy"); }
    ~WindowTest() override
    {
        SDL_ResetHint(SDL_HINT_VIDEODRIVER);
        fs::remove_all(folder);
    }

    std::unique_ptr<Runtime> play()
    {
        return std::make_unique<Runtime>(RuntimeSettings{.playerFolder = folder, .inWindow = true, .width = 800});
    }

    static void pressKey(Runtime& game, SDL_Keycode key)
    {
        SDL_Event event{};
        event.key = {.type = SDL_KEYDOWN, .keysym = {.sym = key}};
        SDL_PushEvent(&event);
        quit(game);
    }
    static void quit(Runtime& game)
    {
        SDL_Event event{.type = SDL_QUIT};
        SDL_PushEvent(&event);
        game.run();
    }

    static SDL_Rect placeOf(const Runtime& game)
    {
        SDL_Rect place;
        SDL_GetWindowPosition(game.window->get(), &place.x, &place.y);
        SDL_GetWindowSize(game.window->get(), &place.w, &place.h);
        return place;
    }
    static void expectPlace(const Runtime& game, SDL_Rect expected)
    {
        const SDL_Rect place = placeOf(game);
        EXPECT_TRUE(SDL_RectEquals(&place, &expected)) << place.x << ' ' << place.y << ' ' << place.w << ' ' << place.h;
    }

    const std::string folder = fs::temp_directory_path() / "window_test";
};

TEST_F(WindowTest, OpensAsThePlayerLeftIt)
{
    const SDL_Rect screen{0, 0, 1024, 768}, chosen{30, 40, 640, 480};
    auto game = play();
    expectPlace(*game, {112, 24, 800, 720});
    EXPECT_EQ(game->display.size(), vec2(800, 720));
    SDL_SetWindowPosition(game->window->get(), chosen.x, chosen.y);
    SDL_SetWindowSize(game->window->get(), chosen.w, chosen.h);

    game.reset();
    game = play();
    expectPlace(*game, chosen);
    pressKey(*game, SDLK_F11);
    expectPlace(*game, screen);

    game.reset();
    game = play();
    expectPlace(*game, screen);
    pressKey(*game, SDLK_F11);
    expectPlace(*game, chosen);
}

TEST_F(WindowTest, IsSeenAsAWholeWhateverWasKept)
{
    const struct
    {
        SDL_Rect kept, shown;
    } cases[] = {
        {{-300, -20, 640, 480}, {0, 0, 640, 480}},
        {{2000, 1500, 640, 480}, {384, 288, 640, 480}}, // another screen stood there
        {{100, 100, 3840, 2160}, {0, 0, 1024, 768}},
        {{100, 100, 0, -5}, {100, 100, 200, 200}},
    };
    for (const auto& [kept, shown] : cases)
    {
        {
            Preferences preferences{Folder(folder)};
            preferences.set("WindowX", kept.x);
            preferences.set("WindowY", kept.y);
            preferences.set("WindowWidth", kept.w);
            preferences.set("WindowHeight", kept.h);
        }
        expectPlace(*play(), shown);
    }
}

TEST_F(WindowTest, NeedsADisplay)
{
    Preferences preferences{Folder("")};
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "none");
    EXPECT_THROW(Window(40, 30, "Quillhaven", preferences), std::runtime_error);
}

TEST_F(WindowTest, WhoHasMinimisedItCanStillBeCalled)
{
    struct Caller : Notifications
    {
        int polls = 0;
        void poll() override
        {
            if (++polls == 3)
                engine::quit();
        }
    };
    const auto game = play();
    auto caller = std::make_unique<Caller>();
    const int& polls = caller->polls;
    game->services.notifications = std::move(caller);
    SDL_Event minimised{};
    minimised.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED};
    SDL_PushEvent(&minimised);
    game->run();
    EXPECT_EQ(polls, 3);
}

} // namespace

// Quillhaven in its window or, with --picture FILE, without one until the town stands, which is then the picture. Fails
// when no town stands there.
#include <cstdio>
#include <string_view>
#include <thread>

#include "core/state_manager.h"
#include "custom/ui_panel_create_char.h"
#include "engine/desktop_services.h"
#include "game/start_game.h"
#include "services/quiet_videos.h"
#include "ui/open_screen.h"
#include "ui/popups/error_popup.h"

using namespace quillhaven;

namespace
{

constexpr int failure = 1, noDisplay = 3;

RuntimeSettings settingsOfPlayer()
{
    RuntimeSettings settings = gameSettings();
    settings.playerFolder = userDataFolder("quillhaven");
    return settings;
}

int play()
try
{
    RuntimeSettings settings = settingsOfPlayer();
    settings.inWindow = true;
    Runtime game(settings);
    useDesktop(game.services);
    game.services.rewardedVideos = std::make_unique<QuietVideos>();
    startGame();
    game.mixer.open();
    game.run();
    return 0;
}
catch (const std::exception& error)
{
    std::fprintf(stderr, "Quillhaven can't open its window: %s.\nFor a picture instead: ./play --picture FILE\n",
                 error.what());
    return noDisplay;
}

// Answers and calculations take real time: the game's clock goes no faster while they are awaited.
void showFrame(Runtime& game)
{
    constexpr int milliseconds = 16;
    for (int waited = 0; waited < milliseconds && (game.http.busy() || game.jobs.busy()); ++waited)
    {
        std::this_thread::sleep_for(1ms);
        game.http.poll();
    }
    game.frame(milliseconds / 1000.);
}

int drawPicture(const std::string& file)
{
    constexpr double toSettle = 3, longest = 60;
    Runtime game(settingsOfPlayer());
    startGame();
    const auto isTownPlayed = [] { return StateManager::Instance()->GetLevel_2_State() == L2_PLAY_FIELD_GAME; };
    for (double end = longest; Time::clock < end; showFrame(game))
    {
        if (const auto choice = FindOpenScreen<UIPanelCreateChar>())
            choice->BeAnybody();
        if (end == longest && (isTownPlayed() || IsErrorPopupOpen()))
            end = Time::clock + toSettle;
    }
    if (!game.picture()->savePng(file))
        return failure;
    if (isTownPlayed() && !IsErrorPopupOpen())
        return 0;
    std::fprintf(stderr, "The town can't be played: %s shows what stands in its place.\n", file.c_str());
    return failure;
}

} // namespace

int main(int count, char** words)
{
    if (count == 1)
        return play();
    if (count == 3 && std::string_view(words[1]) == "--picture")
        return drawPicture(words[2]);
    std::fprintf(stderr, "Use: ./play [--picture FILE]\n");
    return 2;
}

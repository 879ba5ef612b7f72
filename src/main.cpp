// Quillhaven in its window or, with --picture FILE, without one until the town stands, which is then the picture.
#include <cstdio>
#include <string_view>
#include <thread>

#include "core/state_manager.h"
#include "game/start_game.h"

using namespace quillhaven;

namespace
{

constexpr int noDisplay = 3;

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

bool isTownPlayed()
{
    return StateManager::Instance()->GetLevel_2_State() == L2_PLAY_FIELD_GAME;
}

int drawPicture(const std::string& file)
{
    constexpr double frame = 1. / 60, toSettle = 3, longest = 60;
    Runtime game(settingsOfPlayer());
    startGame();
    for (double end = longest; Time::clock < end; game.frame(frame))
    {
        if (game.http.busy() || game.jobs.busy())
            std::this_thread::sleep_for(1ms); // answers take real time
        if (end == longest && isTownPlayed())
            end = Time::clock + toSettle;
    }
    return game.picture()->savePng(file) ? 0 : 1;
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

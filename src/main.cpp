// Quillhaven in its window or, with --picture FILE, without one until the start scene stands, which is then the
// picture.
#include <cstdio>
#include <string_view>

#include "core/start_game.h"
#include "core/work_state.h"

using namespace quillhaven;

namespace
{

constexpr int noDisplay = 3;

int play()
try
{
    RuntimeSettings settings = gameSettings();
    settings.display = Display::Kind::Window;
    settings.playerFolder = userDataFolder("quillhaven");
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

int drawPicture(const std::string& file)
{
    constexpr double frame = 1. / 60, longest = 60;
    Runtime game(gameSettings());
    startGame();
    while (world().activeScene() != START_SCENE && Time::clock < longest)
        game.frame(frame);
    game.frame(frame);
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

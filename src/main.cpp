// Quillhaven in its window or, with --picture FILE, without one until the town stands, which is then the picture. Fails
// when no town stands there.
#include <malloc.h>

#include <cstdio>
#include <string_view>
#include <thread>

#include "core/state_manager.h"
#include "custom/ui_panel_create_char.h"
#include "engine/desktop_services.h"
#include "engine/log.h"
#include "engine/report.h"
#include "game/content_folder.h"
#include "game/start_game.h"
#include "services/quiet_videos.h"
#include "ui/open_screen.h"
#include "ui/popups/error_popup.h"

using namespace quillhaven;

namespace
{

constexpr int failure = 1, wrongUse = 2, noDisplay = 3;

int play(RuntimeSettings settings)
try
{
    settings.inWindow = true;
    Runtime game(settings);
    useDesktop(game.services);
    game.services.rewardedVideos = std::make_unique<QuietVideos>();
    startGame();
    game.mixer.open();
    game.run();
    return 0;
}
catch (const NoDisplay& error)
{
    report("Quillhaven can't open its window: ", error.what(), ". For a picture instead: ./play --picture FILE");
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

int drawPicture(const RuntimeSettings& settings, const std::string& file)
{
    constexpr double toSettle = 3, longest = 60;
    Runtime game(settings);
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
    report("The town can't be played: ", file, " shows what stands in its place.");
    return failure;
}

} // namespace

int main(int count, char** words)
{
    mallopt(M_MMAP_THRESHOLD, 256 * 1024); // the memory of a picture that goes is the machine's again at once
    const bool drawsPicture = count == 3 && std::string_view(words[1]) == "--picture";
    if (count != 1 && !drawsPicture)
    {
        std::fprintf(stderr, "Use: ./play [--picture FILE]\n");
        return wrongUse;
    }

    RuntimeSettings settings = gameSettings();
    settings.playerFolder = userDataFolder("quillhaven");
    openLog(Folder(settings.playerFolder), "quillhaven.log");
    const auto startedFrom = std::filesystem::current_path(), program = std::filesystem::canonical("/proc/self/exe");
    const auto content = FindContent(startedFrom, program);
    if (!content)
    {
        report("Quillhaven can't find its folder \"content\": it is neither in ", startedFrom.native(), " nor beside ",
               program.native(), " or above it.");
        return failure;
    }
    settings.contentFolder = *content;
    return drawsPicture ? drawPicture(settings, words[2]) : play(settings);
}

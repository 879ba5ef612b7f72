#include "net/server_modes.h"

#include <filesystem>
#include <regex>
#include <set>

#include "net/db_send_manager.h"
#include "tests/play/road.h"
#include "ui/open_screen.h"
#include "ui/ui_panel_interface.h"

namespace
{

using namespace quillhaven;

TEST(ServerModes, ListEachOnceWhatTheGameSends)
{
    std::set<std::string_view> listed;
    for (const ServerMode& mode : ServerModes::all())
        EXPECT_TRUE(listed.insert(mode.name).second) << mode.name;

    const std::regex sending(R"re(\bSend(?:InTurn|WithoutAnswer|Progress)?\((?:\w+\(\), )?"(\w+)")re");
    size_t sent = 0;
    for (const auto& source : std::filesystem::recursive_directory_iterator("src"))
    {
        if (source.path().extension() != ".cpp")
            continue;
        const std::string text = Folder(".").read(source.path().string()).value();
        for (std::sregex_iterator found(text.begin(), text.end(), sending), end; found != end; ++found, ++sent)
            EXPECT_TRUE(listed.contains((*found)[1].str())) << source.path() << ": " << (*found)[1];
    }
    EXPECT_GT(sent, 100u);
}

bool isErrorShown()
{
    return bool(FindOpenScreen<HVUIPanelInterface>(e_UiPanel_HVPopupError));
}

TEST_F(Road, ToldIsWhatTheServerRefusesAlsoWhereNothingWaitsForTheAnswer)
{
    expectRefused("carecnt");
    expectRefused("funitgradeupdate");
    const auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    for (const char* mode : {"charstat", "settutorial", "funitunlock", "caredone", "surveyinfo", "surveyreward"})
    {
        server.faults.play(returnCode(3), mode, 1);
        Send(mode);
        player->wait(1);
        EXPECT_FALSE(isErrorShown()) << mode;
    }
    for (const char* mode : {"carecnt", "castledel", "dailyrewardrefresh", "funitgradeupdate", "settowncare"})
    {
        server.faults.play(returnCode(3), mode, 1);
        Send(mode);
        player->waitUntil(isErrorShown, 5, mode);
        EXPECT_TRUE(player->sees("[3]")) << mode;
        player->tap("OK");
        playOn(*player);
        player->wait(1); // the town has questions of its own
        EXPECT_FALSE(isErrorShown()) << mode;
    }
}

} // namespace

/*
 * Makes the server refuse requests in a running town and looks for the error popup. Send is used
 * directly, with nothing waiting for the answer, so the popup has to depend on the mode alone. Two
 * modes are refused silently, and the others must show the code.
 */
#include "net/server_modes.h"

#include "net/db_send_manager.h"
#include "tests/play/road.h"
#include "ui/open_screen.h"
#include "ui/ui_panel_interface.h"

namespace
{

using namespace quillhaven;

bool isErrorShown()
{
    return bool(FindOpenScreen<HVUIPanelInterface>(e_UiPanel_HVPopupError));
}

TEST_F(Road, ToldIsWhatTheServerRefusesAlsoWhereNothingWaitsForTheAnswer)
{
    const auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    for (const char* mode : {"charstat", "settutorial"})
    {
        // The refusal is set up before sending, so that this request meets it.
        server.faults.play(returnCode(3), mode, 1);
        Send(e_ServerPHPType::User, mode, {1});
        player->wait(1);
        EXPECT_FALSE(isErrorShown()) << mode;
    }
    for (const char* mode : {"addmtrl", "caredone", "castledel", "donateguild", "funitunlock", "levelupguildfloor",
                             "resetmyanimal", "settowncare"})
    {
        server.faults.play(returnCode(3), mode, 1);
        Send(e_ServerPHPType::User, mode, {1});
        player->waitUntil(isErrorShown, 5, mode);
        EXPECT_TRUE(player->sees("[3]")) << mode;
        player->tap("OK");
        // The popup has to be gone before the next mode, or the next wait would be content with
        // the old one.
        playOn(*player);
        EXPECT_FALSE(isErrorShown()) << mode;
    }
}

} // namespace

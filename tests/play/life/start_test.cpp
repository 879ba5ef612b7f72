#include <gtest/gtest.h>

#include "game/start_game.h"

#include "core/state_manager.h"
#include "engine/report.h"
#include "tests/play/player.h"

namespace
{

using namespace quillhaven;

TEST(Start, TheLogoStandsForAMomentThenComesTheStartScene)
{
    takeReports();
    Player player(gameSettings());
    startGame();
    player.waitToSee("A town of your own");
    EXPECT_EQ(StateManager::Instance()->GetLevel_2_State(), L2_PLAY_Logo_Company);
    const double shown = Time::clock;

    player.waitUntil([] { return world().activeScene() == START_SCENE; });
    EXPECT_NEAR(Time::clock - shown, 1.5, 0.05);
    EXPECT_EQ(StateManager::Instance()->GetLevel_2_State(), L2_EXIT_Logo_Company);
    EXPECT_EQ(StateManager::Instance()->GetLevel_2_State_Next(), L2_LOAD_START_SCENE);
    player.waitToSee("(1/10)");
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

} // namespace

/*
 * Puts the game into one state, adds a CLoading and watches the state, the clock and the scene
 * that becomes active. Four exit states must each lead to their own loading state at once and to a
 * scene after the fade. Any other state has to stay as it was.
 */
#include <gtest/gtest.h>

#include "game/fade_screen.h"

#include "core/state_manager.h"
#include "game/start_game.h"
#include "tests/play/player.h"

namespace
{

using namespace quillhaven;

TEST(FadeScreen, LeadsFromFourExitsToTheTitleOrTheTown)
{
    const struct
    {
        LEVEL2_WORK_STATE exit, loading;
        LEVEL1_WORK_STATE arrived;
        GAME_SCENE_NUMBER scene;
    } cases[] = {
        {L2_EXIT_Logo_Company, L2_FIRST_LOAD_FIELD_GAME, L1_FIELD_GAME, FIELD_GAME_SCENE},
        {L2_EXIT_FIELD_GAME_MOVE_MAP, L2_LOAD_FIELD_GAME_MOVE_MAP, L1_FIELD_GAME, FIELD_GAME_SCENE},
        {L2_EXIT_DUNGEON_GAME, L2_RELOAD_FIELD_GAME_TO_DUNGEON, L1_FIELD_GAME, FIELD_GAME_SCENE},
        {L2_EXIT_FIELD_GAME_MOVE_TITLE, L2_LOAD_TITLE_MENU, L1_TITLE_MENU, START_SCENE},
    };
    for (const auto& [exit, loading, arrived, scene] : cases)
    {
        SCOPED_TRACE(exit);
        Player player(gameSettings());
        const auto state = StateManager::Instance();
        state->SetLevel_2_State(exit);
        // This state waits behind the loading. Once the scene is there it must have become the
        // current one and left L2_NO_WORK in its place.
        state->SetLevel_2_State_Next(L2_PLAY_TITLE_MENU);
        world().create("fade").add<CLoading>();
        EXPECT_EQ(state->GetLevel_1_State(), L1_LOADING);
        EXPECT_EQ(state->GetLevel_2_State(), loading);

        // The active scene is -1 until one is loaded, so zero or more means that the fade is over.
        player.waitUntil([] { return world().activeScene() >= 0; });
        EXPECT_NEAR(Time::clock, 4, 0.1); // two seconds to fade in, and as long to stand
        EXPECT_EQ(world().activeScene(), scene);
        EXPECT_EQ(state->GetLevel_1_State(), arrived);
        EXPECT_EQ(state->GetLevel_2_State(), L2_PLAY_TITLE_MENU);
        EXPECT_EQ(state->GetLevel_2_State_Next(), L2_NO_WORK);
    }
}

TEST(FadeScreen, ChangesNothingInAnyOtherState)
{
    Player player(gameSettings());
    const auto state = StateManager::Instance();
    state->SetLevel_2_State(L2_PLAY_FIELD_GAME);
    world().create("fade").add<CLoading>();
    // Longer than the four seconds of a whole fade, so a scene wrongly loaded would show by now.
    player.wait(5);
    EXPECT_EQ(state->GetLevel_1_State(), L1_NO_WORK);
    EXPECT_EQ(state->GetLevel_2_State(), L2_PLAY_FIELD_GAME);
    EXPECT_EQ(world().activeScene(), -1);
}

} // namespace

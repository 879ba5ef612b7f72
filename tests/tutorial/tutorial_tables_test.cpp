/*
 * Starts the game at 2160 by 1080, where ResVec().x is 120, and checks which positions of a row
 * ResPosParse moves sideways by that amount.
 */
#include <gtest/gtest.h>

#include "tutorial/tutorial_tables.h"

#include "core/resolution_manager.h"
#include "game/start_game.h"

namespace
{

using namespace quillhaven;

TEST(Tutorial, FingersKeepToTheEdgesOfAWideScreen)
{
    RuntimeSettings settings = gameSettings();
    settings.width = 2160;
    settings.height = 1080;
    Runtime game(settings);
    startGame();
    game.frame(0.02);
    game.frame(0.02);
    ASSERT_EQ(int(ResolutionManager::Instance()->ResVec().x), 120);

    using Position = std::vector<int>;
    // The resolution column chooses what moves, and a position moves away from the middle. Under 1
    // both do: 100 becomes 220 and -100 becomes -220. Under 5 the finger moves alone, under 8 the
    // explanation. An x of 0 has no side and stays, and an empty position stays empty.
    const struct
    {
        int resolution;
        Position finger, explain, movedFinger, movedExplain;
    } cases[] = {
        {0, {100, 50}, {100, 50}, {100, 50}, {100, 50}}, {1, {100, 50}, {-100, 50}, {220, 50}, {-220, 50}},
        {3, {100, 50}, {100, 50}, {100, 50}, {100, 50}}, // y alone
        {5, {-1, 0}, {100, 0}, {-121, 0}, {100, 0}},     {5, {0, 0}, {100, 0}, {0, 0}, {100, 0}},
        {8, {100, 0}, {1, 0}, {100, 0}, {121, 0}},       {8, {}, {}, {}, {}},
        {12, {100, 0}, {100, 0}, {100, 0}, {100, 0}},
    };
    for (const auto& [resolution, finger, explain, movedFinger, movedExplain] : cases)
    {
        s_Tutorial row{.explain_position = explain, .finger_position = finger, .resolution = resolution};
        ResPosParse(row);
        EXPECT_EQ(row.finger_position, movedFinger) << resolution;
        EXPECT_EQ(row.explain_position, movedExplain) << resolution;
    }
}

} // namespace

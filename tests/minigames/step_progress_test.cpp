#include "minigames/step_progress.h"

#include <gtest/gtest.h>

#include "events/season/season_event_manager.h"

namespace
{

using namespace quillhaven;

TEST(StepProgress, GoesOnAfterTheLastStep)
{
    const s_MiniGameEventData event{.stepPointList = {100, 200, 300}, .repeatPoint = 50};
    const struct
    {
        int points, won, inside, size;
    } cases[] = {{0, 0, 0, 100},  {99, 0, 99, 100}, {100, 1, 0, 100}, {299, 2, 99, 100},
                 {300, 3, 0, 50}, {349, 3, 49, 50}, {350, 4, 0, 50},  {1000, 17, 0, 50}};
    for (const auto& [points, won, inside, size] : cases)
    {
        const StepProgress progress = ProgressAt(event, points);
        EXPECT_EQ((std::vector{progress.won, progress.points, progress.size}), (std::vector{won, inside, size}))
            << points << " points";
    }
    EXPECT_EQ(ProgressAt({.repeatPoint = 50}, 120).won, 2) << "without steps";
}

TEST(MiniGameItems, ChangeANumberOfTheGame)
{
    using enum eMiniItemKind;
    const struct
    {
        eMiniItemKind kind;
        int value, changed;
    } cases[] = {{ADD, 15, 75}, {MUL, 2, 120}, {MUL, 0, 0}, {SUB, 70, -10}, {DIV, 7, 8}, {DIV, 0, 0}, {{}, 9, 60}};
    for (const auto& [kind, value, changed] : cases)
        EXPECT_EQ(SeasonEventManager::CalculateItemEffect(60, {.itemKind = kind, .itemKindValue = value}), changed)
            << int(kind) << " " << value;
}

} // namespace

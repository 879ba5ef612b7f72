// How far so many points lead on the way through an event's prizes: its steps, and after the last one the same stretch
// again and again.
#pragma once

#include <algorithm>

#include "minigames/mini_games.h"

namespace quillhaven
{

struct StepProgress
{
    int won = 0;              // steps, with those after the last one
    int points = 0, size = 0; // in the next one
};

inline StepProgress ProgressAt(const s_MiniGameEventData& event, int points)
{
    const auto& steps = event.stepPointList;
    const auto next = std::ranges::find_if(steps, [points](int step) { return points < step; });
    const int won = int(next - steps.begin()), from = won > 0 ? steps[size_t(won) - 1] : 0;
    if (next != steps.end())
        return {won, points - from, *next - from};
    const int size = std::max(event.repeatPoint, 1), beyond = points - from;
    return {won + beyond / size, beyond % size, size};
}

} // namespace quillhaven

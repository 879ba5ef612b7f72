/*
 * Plain arithmetic for strength, time saved and rank on a stage, without any state.
 */
#include "dungeon/stage_rules.h"

#include <algorithm>
#include <cmath>

namespace quillhaven
{

int StrengthOnStage(int points, int talent)
{
    // The bonus is rounded up: 105 points with talent 10 give 105 + 11.
    return points + int(std::ceil(points * 0.01 * talent));
}

int TimeSavedOnStage(int way, int seconds, int percent, int byOthers)
{
    constexpr int shortestWay = 60;
    // A way of 100 with 20 saved by others leaves at most 20 to save here.
    return std::clamp(seconds + way * percent / 100, 0, std::max(way - byOthers - shortestWay, 0));
}

int BlessingOnStage(int needed, int percent)
{
    return int(float(percent) / 100 * float(needed));
}

bool IsFarTooWeak(int reached, int needed)
{
    constexpr int leastPart = 4;
    // Multiplied rather than divided, so nothing is rounded: of 100 needed, 24 is too weak and 25
    // is not.
    return reached * leastPart < needed;
}

int RankOnStage(int strength, int needed, int blessing, const std::vector<float>& steps)
{
    const int reached = strength + BlessingOnStage(needed, blessing);
    // Searched from the end, so steps must ascend. With steps 0.5, 1, 1.5 and 100 needed, 120
    // reaches the second: rank 2. Below the first the rank is 0.
    const auto highest =
        std::find_if(steps.rbegin(), steps.rend(), [=](float step) { return reached >= int(step * float(needed)); });
    return int(steps.rend() - highest);
}

} // namespace quillhaven

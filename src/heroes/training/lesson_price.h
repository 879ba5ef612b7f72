// What a hero takes for teaching another one. The game and its server take the same.
#pragma once

#include "core/game.h"

namespace quillhaven
{

// By the hero's grade: how many points it teaches at a time, and for how much gold.
struct LessonPrice
{
    int grade = 1, pointsAtATime = 0, gold = 0;

    int For(int points) const
    {
        if (pointsAtATime == 0)
            return 0;
        return int(float(points) / float(pointsAtATime) * float(gold) * float(grade));
    }
};

} // namespace quillhaven

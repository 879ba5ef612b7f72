// The games' tables go by the prize that the player is after.
#pragma once

#include <vector>

#include "events/season/season_event_manager.h"

namespace quillhaven
{

inline int CurrentPlayStep()
{
    return SeasonEventManager::Instance()->CurrentMiniGameStep;
}

// A row holds until the next one begins, and the last one for ever. An empty one when none has begun.
template <class Row>
Row RowOfStep(const std::vector<Row>& rows, int Row::*first = &Row::minStep, int step = CurrentPlayStep())
{
    Row found;
    for (const Row& row : rows)
        if (row.*first <= step)
            found = row;
    return found;
}

} // namespace quillhaven

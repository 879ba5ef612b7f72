// The tower's tables go by the prize that the player is after.
#pragma once

#include <algorithm>
#include <vector>

#include "events/season/season_event_manager.h"

namespace quillhaven
{

inline int CurrentTowerStep()
{
    return SeasonEventManager::Instance()->CurrentMiniGameStep;
}

// The first row for it; an empty one when there is none.
template <class Row>
Row RowOfStep(const std::vector<Row>& rows)
{
    const int step = CurrentTowerStep();
    const auto isFor = [step](const Row& row) { return row.minStep <= step && step <= row.maxStep; };
    const auto found = std::ranges::find_if(rows, isFor);
    return found == rows.end() ? Row() : *found;
}

} // namespace quillhaven

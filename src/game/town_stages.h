// The stages in which the town is built. One that waits for something is asked in each frame; its work is done once.
#pragma once

#include <vector>

#include "core/work_state.h"

namespace quillhaven
{

struct TownStage
{
    GAME_LOAD_STAGE stage;
    bool (*ready)() = nullptr; // none: it waits for nothing
    void (*work)() = nullptr;
    GAME_LOAD_STAGE next = LOAD_DATA_START; // of the list unless named here
};

// By their order on the way. A stage that isn't listed is never entered, or ends by somebody else's hand.
extern const std::vector<TownStage> townStages;

} // namespace quillhaven

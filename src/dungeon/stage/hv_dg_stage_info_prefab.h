// What a board tells over each of its stages: how long the party will be on its way, what has happened, and what the
// player can do about it.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class HVDGStageInfoPrefab : public Component
{
public:
    void EnableCompleteGroup(bool /*shown*/) {} // the offer to end the way at once

    static void describe(Class<HVDGStageInfoPrefab>) {}
};

} // namespace quillhaven

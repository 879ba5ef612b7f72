// The gifts of the three-day event.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UITreeReward : public Component
{
public:
    void UITreeRewardStart(bool) {}
};

} // namespace quillhaven

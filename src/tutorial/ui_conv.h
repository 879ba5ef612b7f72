// The screen on which people talk.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

enum class CONV_NIGHT_ACTION
{
    NONE,
};

class UIConv : public Component
{
public:
    int reviewState = 0; // how the talk about a review has come so far

    void StartOpenConv(int /*conversation*/, CONV_NIGHT_ACTION) {}
};

} // namespace quillhaven

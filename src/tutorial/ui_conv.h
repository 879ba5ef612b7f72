// A conversation, page by page.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

enum CONV_NIGHT_ACTION
{
    CONV_NIGHT_ACTION_NONE,
};

class UIConv : public Component
{
public:
    int reviewState = 0; // what the question for a review is to be answered with

    void StartOpenConv(int /*conversation*/, CONV_NIGHT_ACTION) {}
};

} // namespace quillhaven

// A decoration that plays when it is touched.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class FieldTouchObject : public Component
{
public:
    void TouchOnPlay() {}
};

} // namespace quillhaven

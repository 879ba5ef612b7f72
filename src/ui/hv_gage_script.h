// A gauge with the time until it grows.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class HVGageScript : public Component
{
public:
    void GageTimeUpdate(int /*seconds*/) {}
    void GageLabelUpdate(int /*now*/, int /*max*/) {}
};

} // namespace quillhaven

// A base for what takes its place in the order of drawing from a panel, as a model that stands in a screen does. Panels
// get theirs anew in each frame: whoever asked before would be drawn behind a screen that has just risen.
#pragma once

#include "engine/field/gathered.h"

namespace engine
{

class QueueFollower : public Gathered<QueueFollower>
{
public:
    virtual void follow() = 0; // the panels of this frame have their queues
};

} // namespace engine

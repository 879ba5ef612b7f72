// Beside what is on its way out: touches fall through it and whatever lies below it in the tree. It can be disabled.
#pragma once

#include "engine/classes.h"

namespace engine
{

class Leaving : public Component
{
public:
    static void describe(Class<Leaving>) {}
};

inline bool isLeaving(const Object& object)
{
    const auto leaving = object.getAbove<Leaving>();
    return leaving && leaving->enabled();
}

} // namespace engine

// A usable layout for a class that has no layout made by hand: a widget for each of its fields and a button for each of
// its clicks, named after them, in columns. A layout made by hand is laid over it, or takes its place.
#pragma once

#include "engine/classes.h"

namespace engine
{

Layout plainLayout(const ClassInfo&);

} // namespace engine

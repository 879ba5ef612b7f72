// What a widget looks like in a layout that nobody has made by hand.
#pragma once

#include "engine/classes.h"

namespace engine
{

Layout plainLayout(const ClassInfo&);

} // namespace engine

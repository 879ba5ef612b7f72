// The town's classes that layouts may name.
#pragma once

#include "engine/classes.h"

namespace engine
{

ClassList fieldClasses();

} // namespace engine

// What a desktop has to offer in place of a phone: a folder for pictures, and a program that shows them.
#pragma once

#include "engine/services.h"

namespace engine
{

void useDesktop(Services&);

} // namespace engine

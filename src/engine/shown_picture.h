#pragma once

#include "engine/object.h"
#include "engine/pictures.h"

namespace engine
{

// The picture that a component draws, as `Pictures::find` has it. An unknown one is reported with who asked for it.
const Picture* findShown(const Component&, const std::string& atlas, const std::string& name, float pixelHeight = 0);

} // namespace engine

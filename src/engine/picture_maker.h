// For pictures that content/pictures doesn't describe, because the game makes many of them from a few rows of data.
#pragma once

#include <optional>
#include <string>

#include "engine/classes.h"

namespace engine
{

// The layers of the picture, as a description has them. None for names that it doesn't know.
inline std::optional<Layout> (*pictureMaker)(const std::string& atlas, const std::string& name) = nullptr;

// Behind any picture's name: the same in snow.
inline const std::string inSnow = " in snow";

} // namespace engine

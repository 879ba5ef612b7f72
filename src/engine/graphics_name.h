#pragma once

#include <string>

namespace engine
{

std::string graphicsName(); // what draws the game: "opengl", "software"

} // namespace engine

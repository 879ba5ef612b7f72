// Where the program was when it crashed: the calls that led there, with their files and lines, at the end of its log
// and on the error output. `c++filt` makes their names readable.
#pragma once

#include <filesystem>

namespace engine
{

void traceCrashes(const std::filesystem::path& log);

} // namespace engine

// Shows a file in the player's own program for its kind.
#pragma once

#include <filesystem>

namespace engine
{

void openOnDesktop(const std::filesystem::path&);

inline void (*openFile)(const std::filesystem::path&) = openOnDesktop; // tests put something else in its place

} // namespace engine

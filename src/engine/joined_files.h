// Content that many hands add to at once: each file of a folder holds a part of it, so that nobody waits for a file.
#pragma once

#include <filesystem>

#include "engine/json.h"

namespace engine
{

// The objects in a folder's files as one. Names may return down to `depth`, where each stands for one thing: what is
// given twice there is reported with both files, and the first stays. Files come in the order of their names.
OrderedJson readJoinedFiles(const std::filesystem::path& folder, int depth);

} // namespace engine

// Where the game's content lies: in the folder from which the game was started, else beside its program or above it, as
// when it was built here.
#pragma once

#include <filesystem>
#include <optional>

namespace quillhaven
{

std::optional<std::filesystem::path> FindContent(const std::filesystem::path& startedFrom,
                                                 std::filesystem::path program);

} // namespace quillhaven

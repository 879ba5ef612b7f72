#include "game/content_folder.h"

namespace quillhaven
{

namespace fs = std::filesystem;

std::optional<fs::path> FindContent(const fs::path& startedFrom, fs::path program)
{
    const auto isIn = [](const fs::path& folder) {
        std::error_code error; // what can't be read has nothing for us
        return fs::exists(folder / "content/settings.json", error);
    };

    if (isIn(startedFrom))
        return startedFrom / "content";
    while (program.has_relative_path())
    {
        program = program.parent_path();
        if (isIn(program))
            return program / "content";
    }
    return {};
}

} // namespace quillhaven

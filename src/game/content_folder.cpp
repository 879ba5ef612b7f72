#include "game/content_folder.h"

namespace quillhaven
{

namespace fs = std::filesystem;

std::optional<fs::path> FindContent(const fs::path& startedFrom, fs::path program)
{
    std::error_code error; // what can't be read has nothing for us
    for (fs::path folder = startedFrom;; folder = program = program.parent_path())
        if (fs::exists(folder / "content/settings.json", error))
            return folder / "content";
        else if (!program.has_relative_path())
            return {};
}

} // namespace quillhaven

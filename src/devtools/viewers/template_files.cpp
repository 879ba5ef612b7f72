/*
 * Collects the .json files below a layout folder, subfolders included, as sorted names without the
 * extension.
 */
#include "devtools/viewers/template_files.h"

#include <algorithm>

#include "engine/files.h"

namespace quillhaven
{

std::vector<std::string> TemplatesIn(const std::string& folder)
{
    std::vector<std::string> names;
    // Slashes at the end are cut off: "FieldObject/Effect/" becomes "layouts/FieldObject/Effect".
    const auto path = engine::packageFiles().path("layouts/" + folder.substr(0, folder.find_last_not_of('/') + 1));
    std::error_code error; // no such folder has no files
    if (path)
        for (const auto& file : std::filesystem::recursive_directory_iterator(*path, error))
            if (file.path().extension() == ".json")
                names.push_back(file.path().lexically_relative(*path).replace_extension().generic_string());
    // A directory iterator promises no order.
    std::ranges::sort(names);
    return names;
}

} // namespace quillhaven

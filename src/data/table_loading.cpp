#include "data/table_loading.h"

#include "engine/files.h"

namespace quillhaven
{

std::string tableText(const std::string& asset)
{
    return packageFiles().read("tables/" + asset + ".json").value_or("");
}

} // namespace quillhaven

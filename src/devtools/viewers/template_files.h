// The templates that came with the game as files.
#pragma once

#include <string>
#include <vector>

namespace quillhaven
{

// By their paths in a folder such as "FieldObject/Effect", sorted: "Eff_Heart", "Frogs/green".
std::vector<std::string> TemplatesIn(const std::string& folder);

} // namespace quillhaven

// Where materials come from, as tooltips tell it.
#pragma once

#include <string>

namespace quillhaven
{

struct s_Material;

std::string SourceOf(const s_Material&); // of what the town makes, where; of all else, what it is
int SecondsToMake(const s_Material&);    // in the building that makes it; 0: none does

} // namespace quillhaven

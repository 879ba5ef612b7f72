// Where materials come from, as tooltips tell it.
#pragma once

#include <string>
#include <vector>

namespace quillhaven
{

struct s_Material;

std::string SourceOf(const s_Material&);      // of what the town makes, where; of all else, what it is
std::vector<int> BoardsOf(const s_Material&); // whose expeditions bring it,
std::string PlacesOf(const s_Material&);      // and what these are called
int SecondsToMake(const s_Material&);         // in the building that makes it; 0: none does

} // namespace quillhaven

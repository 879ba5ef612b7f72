// Where the tables' texts come from, and all tables together.
#pragma once

#include "data/table.h"

namespace quillhaven
{

// A table's text in the current language; empty when there is none.
std::string tableText(const std::string& asset);

TableList allTables();

} // namespace quillhaven

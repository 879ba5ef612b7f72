// The tables of this folder.
#pragma once

#include "data/table.h"

namespace quillhaven
{

TableList eventTables();

} // namespace quillhaven

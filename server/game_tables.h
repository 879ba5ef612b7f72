// The game's tables, as the server looks things up in them. Each file is read once, and again when it has changed.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/files.h"
#include "engine/json.h"

namespace quillhaven
{

// The rows, or those under `member` where the file has several lists; none, with a report, when there is no such file.
const Json& tableRows(const Folder& tables, const std::string& file, const char* member = "");

// The first row in which `column` has this value; an empty object when there is none.
const Json& tableRow(const Json& rows, const char* column, int64_t value);

// For levels, steps and grades, which go on where a table ends: the last row that isn't above. Rows begin with theirs.
const Json& tableRowUpTo(const Json& rows, int64_t value);

std::vector<int> numbersOf(const Json& row, const char* column); // of "10,60,120"

} // namespace quillhaven

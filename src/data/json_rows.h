// Reads JSON text row by row: a large table never lies in memory as a whole, which takes most of a parser's time.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/game.h"
#include "engine/json_types.h"

namespace quillhaven
{

struct RowPlace
{
    std::string under = {}; // the member ("levelup") or item ("0") that holds the rows; none: the text does
    bool isOneRow = false;  // what lies there is itself the row
};

// Throws a TableFault when the text is no JSON or has no rows in this place.
void readRows(std::string_view text, const RowPlace&, const std::function<void(const Json& row)>& read);

} // namespace quillhaven

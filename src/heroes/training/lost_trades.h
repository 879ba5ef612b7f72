// Who leaves may be the last who knows their work, and a building stands still without them.
#pragma once

#include <string>
#include <vector>

namespace quillhaven
{

std::string TellLostTrades(const std::vector<int>& leaving); // a line for each, above a question

} // namespace quillhaven

// What a call for help in the chat is about: "40,5" or "40,5,301" are the material, how many of it, and the board.
#pragma once

#include <string>
#include <vector>

#include "core/game.h"

namespace quillhaven
{

std::vector<int> HelpNumbers(const std::string& chatData); // none unless all are numbers

} // namespace quillhaven

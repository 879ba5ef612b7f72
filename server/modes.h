// What the server answers to each mode, the name that says what a request asks for. A feature lists its modes;
// modes.cpp joins the lists.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/game.h"
#include "engine/answer.h"
#include "engine/json.h"

namespace quillhaven
{

using Request = Answer; // reads in the same way: nothing in it can be missing

struct Reply
{
    Json data = Json::array(); // the game reads it by position
    int64_t retcd = 0;         // 0 for success; the game shows any other code that it does not expect
};

struct Mode
{
    std::string_view name;
    Reply (*reply)(const Request&);
};

extern const std::vector<Mode> clockModes;

// The whole answer in MessagePack.
std::string answer(const Request&);

} // namespace quillhaven

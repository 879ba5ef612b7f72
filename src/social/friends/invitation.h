// What players tell others of the game.
#pragma once

#include <string>

namespace quillhaven
{

std::string StoreLink(); // where the game can be had, by the store that this one is from

} // namespace quillhaven

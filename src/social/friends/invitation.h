// What players tell others of the game.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace quillhaven
{

std::string StoreLink(); // where the game can be had, by the store that this one is from
std::optional<int64_t> OwnerOfInviteCode(std::string_view code); // none: it isn't one

} // namespace quillhaven

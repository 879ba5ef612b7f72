// What one player writes and others read: names, notes, a word over a stall.
#pragma once

#include <string>
#include <string_view>

namespace quillhaven
{

// Without what nobody sees, but what breaks a line or turns it round.
std::string readable(std::string_view text);

// A player's or a guild's name, as the game lets anybody type it: of letters and digits only.
std::string readableName(std::string_view text);

// Names that differ in their letter case alone are the same.
std::string withoutCapitals(std::string_view name);

} // namespace quillhaven

// The keys that Input knows besides the letters 'a' to 'z' and the digits, in the place of a letter.
#pragma once

namespace engine
{

constexpr char f1Key = 1, shiftKey = 2;

} // namespace engine

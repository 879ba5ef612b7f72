// Prices of which several answers tell.
#pragma once

namespace quillhaven
{

inline constexpr int nicknamePrice = 50; // in cash, of all but the first

} // namespace quillhaven

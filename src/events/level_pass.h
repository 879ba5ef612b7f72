// Rewards for levels, and more of them for those who bought the pass.
// The feature itself is still to come.
#pragma once

namespace quillhaven
{

inline void ClearLevelPassData()
{}
inline bool IsBuyLevelPass(int /*package*/)
{
    return false;
}

} // namespace quillhaven

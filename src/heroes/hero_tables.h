// All characters of the game.
// The feature itself is still to come.
#pragma once

namespace quillhaven
{

struct s_HeroData
{
    int jobGroup = 0; // 1 fights, 2 works
};

inline s_HeroData GetCharAllDataByCharIndex(int /*kind*/)
{
    return {};
}

} // namespace quillhaven

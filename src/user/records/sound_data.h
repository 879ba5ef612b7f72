// A sound of the game, or a line that somebody says.
#pragma once

#include <string>

namespace quillhaven
{

struct c_SoundData
{
    int soundIndex = 0;
    int soundType = 0;     // 1 music, 2 effect, 3 voice, 4 and 5 effects that go with a voice
    int soundPlayType = 0; // 1: once
    std::string soundFileName;
    int gender = 0; // not 0: one clip for each sex of the player's character
};

} // namespace quillhaven

// Music and sounds, by their numbers in the table of sounds.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class HVSoundManager : public HVSingleton<HVSoundManager>
{
public:
    void StartIntroSound() {}
    void StartSound(int /*index*/, float /*pitch*/ = 1) {}
};

} // namespace quillhaven

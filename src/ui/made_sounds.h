// The game's sounds and music, played on a marimba of sines. A recorded file with the same path takes a sound's place.
#pragma once

#include <memory>
#include <string>

#include "core/game.h"

namespace engine
{
struct Clip;
}

namespace quillhaven
{

std::shared_ptr<const Clip> MakeSound(const std::string& path);   // none when it isn't one of them
std::shared_ptr<const Clip> MakeSilence(const std::string& path); // as long as that sound, where nobody hears it

} // namespace quillhaven

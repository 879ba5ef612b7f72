// The server's own chance: the game's may be asked at the same moment.
#pragma once

namespace quillhaven
{

// From 0, and never the end itself: throws where there is nothing. Call it only while a request is answered.
int chance(int end);
void seedChance(unsigned seed); // for tests: the same seed brings the same luck

} // namespace quillhaven

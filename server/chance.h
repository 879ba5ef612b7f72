// The server's own chance: the game's may be asked at the same moment.
#pragma once

namespace quillhaven
{

int chance(int end);            // from 0, and never the end itself; call it only while a request is answered
void seedChance(unsigned seed); // for tests: the same seed brings the same luck

} // namespace quillhaven

// What is heard in the town while a season lasts.
#pragma once

namespace quillhaven
{

// The number of a sound, which then plays wherever the town's own music would; 0: that one again.
void SetTownMusic(int index);

} // namespace quillhaven

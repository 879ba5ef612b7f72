#pragma once

namespace quillhaven
{

// The season pass and its missions come and end. Once a second.
inline void PassStep()
{}

} // namespace quillhaven

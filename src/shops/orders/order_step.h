#pragma once

namespace quillhaven
{

// The whale comes and goes. Once a second.
inline void OrderStep()
{}

} // namespace quillhaven

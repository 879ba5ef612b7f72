#pragma once

namespace quillhaven
{

inline constexpr int cashToFinishPlace = 20; // at once, however long it is still being built

} // namespace quillhaven

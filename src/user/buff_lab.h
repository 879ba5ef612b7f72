// The laboratory's work for the town.
// The feature itself is still to come.
#pragma once

namespace quillhaven
{

inline void StartBuffLabTimer()
{}
inline void StopBuffLabTimer()
{}
inline void ClearBuffLabWork()
{}

} // namespace quillhaven

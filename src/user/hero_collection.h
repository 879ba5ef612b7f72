// The book of heroes, and the two houses of offers. Both ask the server whether there is something for the player, and
// show it over their roofs.
// The feature itself is still to come.
#pragma once

namespace quillhaven
{

inline void StartHeroCollectTimer()
{}
inline void StopHeroCollectTimer()
{}
inline void ClearCollectData()
{}

inline void InitOfferwallTime()
{}
inline void StartADUnitCoolTimer(int /*house*/)
{}
inline void StopADUnitCoolTimer()
{}

} // namespace quillhaven

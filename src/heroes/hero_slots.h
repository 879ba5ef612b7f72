// Room for heroes and for what they carry. Players buy more of it, each time for more diamonds.
#pragma once

#include <functional>

namespace quillhaven
{

// False when there is no room for so many more: the player is told, and may make some. Whoever asks leaves first.
bool FindRoomForHeroes(int newcomers, std::function<void()> leave);

// What some more of them cost.
int HeroSlotPrice();
int WeaponSlotPrice();
int PowerItemSlotPrice(); // the first are free

} // namespace quillhaven

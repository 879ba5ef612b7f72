// Room for heroes and for what they carry. Players buy more of it, each time for more diamonds.
#pragma once

namespace quillhaven
{

// What some more of them cost.
int HeroSlotPrice();
int WeaponSlotPrice();
int PowerItemSlotPrice(); // the first are free

} // namespace quillhaven

// Whom to send into a raid: what each hero is worth there, and a choice for who is in a hurry.
#pragma once

#include <string>

#include "heroes/user_heroes.h"

namespace quillhaven
{

int LowestRaidGrade(int stage); // of heroes whom the guild's league lets in
UserHeroes EligibleForRaid(int stage);

int RaidPowerOf(const s_UserHeroData&); // with what its skills add there
int RaidPowerOf(const UserHeroes&);
int RaidSecondsSaved(const UserHeroes&, int raidTime);
int RaidRestLeft(const s_UserHeroData&); // seconds; 0: it may go

enum class e_RaidOrder
{
    Grade,
    Point,
};
void SortForRaid(UserHeroes&, e_RaidOrder); // who rests comes last

// The better the attack, the more points it brings: 1 to 3; 0 for none.
int RaidGrade(int attack, int fullValue);

// Of these, no more than there are places. `reached` is the power of those who go already. Who can't even reach the
// second grade sends the weakest.
UserHeroes ChooseForRaid(UserHeroes free, size_t places, int fullValue, int reached);

} // namespace quillhaven

// Whom to send on a stage: what each hero brings along, the orders in which the player looks through them, and a choice
// for who is in a hurry.
#pragma once

#include "heroes/user_heroes.h"

namespace quillhaven
{

// Some skills help on one board only, and a season favours heroes of its own.
struct StageTask
{
    int board = 0;
    int seconds = 0; // that the way takes
    bool isSeason = false;
};

int PowerFor(const StageTask&, const s_UserHeroData&); // with what its skills add there
int SecondsSaved(const StageTask&, const s_UserHeroData&,
                 int byOthers = 0);  // however quick they are, it takes a minute
int RestLeft(const s_UserHeroData&); // seconds; 0: it may go
bool IsTrailOver(int board);         // its season ends before anybody could be back

enum class e_PartyOrder
{
    Grade,
    Power,
    Time,
};
void SortForStage(UserHeroes&, e_PartyOrder, const StageTask&); // who rests comes last

struct PartyGoal
{
    size_t places = 0;
    int power = 0; // that is missing
    int least = 0; // the same to the next best reward, for when the first is out of reach
};

// Of these, no more than it takes. Who can't reach either goal sends the weakest.
UserHeroes ChooseParty(UserHeroes free, const PartyGoal&, const StageTask&);

} // namespace quillhaven

// Places in the town where something can be done.
#pragma once

#include "data/reward_item.h"
#include "server/account.h"

namespace quillhaven
{

// The place has come to the end of its story and makes room for this building. False: it hasn't, or it is another one.
bool becomeBuilding(Account&, const Folder& tables, int64_t place, int building);

// What the player has chosen among the things that a place or a talk offers. False: there is no such offer, or it was
// taken already.
bool takeChosen(Account&, const Folder& tables, e_RewardType kind, int value);

bool isStoryOver(Account&, const Folder& tables, int event);

} // namespace quillhaven

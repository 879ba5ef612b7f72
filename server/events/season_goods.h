// What the season that is on wants of a player. Its guest has a grade for each step.
#pragma once

#include "server/account.h"
#include "server/events/calendar.h"

namespace quillhaven
{

int seasonAt(const Folder& tables, Instant); // 0: none is on

bool isSeasonGuest(const Folder& tables, int residentKind);

SeasonStep currentStep(Account&, const Folder& tables); // zeros: no season is on

// The building makes it for this step or an earlier one.
bool isSeasonGood(Account&, const Folder& tables, int building, int material);
bool isOfPastSeason(Account&, const Folder& tables, int building, int material); // none is on, and it was made for one

} // namespace quillhaven

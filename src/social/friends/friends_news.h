// What friends do for the player while both play.
#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

// Gifts, help and notes that have come since the town has loaded. The answer tells how many notes there are.
PendingAnswer HearOfFriends();

} // namespace quillhaven

// What the server is asked about the things that heroes are given: weapons to carry, and power items that make them
// stronger.
#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

// What the player has of them, and nobody carries
PendingAnswer DBSend_GetMyHeroItem();
PendingAnswer DBSend_GetMyStrStone();

PendingAnswer DBSend_SetHeroItem(int hero, int box, int weapon); // 0: none
PendingAnswer DBSend_SellHeroItem(int weapon);
PendingAnswer DBSend_UseStrStone(int hero, int item);

} // namespace quillhaven

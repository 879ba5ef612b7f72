// What the server is asked about the things that heroes are given: weapons to carry, and power items that make them
// stronger. Who asks hears of it once the server has agreed.
#pragma once

#include "net/asker.h"
#include "net/pending_answer.h"

namespace quillhaven
{

// What the player has of them, and nobody carries
PendingAnswer DBSend_GetMyHeroItem();
PendingAnswer DBSend_GetMyStrStone();

void DBSend_SetHeroItem(const Asker&, int hero, int box, int weapon); // 0: none
void DBSend_SellHeroItem(const Asker&, int weapon);
void DBSend_UseStrStone(const Asker&, int hero, int item);

} // namespace quillhaven

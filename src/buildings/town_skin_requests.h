// What the server is asked about the looks of a town's buildings, and told when the player changes them.
#pragma once

#include "core/game.h"
#include "engine/answer.h"
#include "net/pending_answer.h"

namespace quillhaven
{

enum class TownSkinNews
{
    WholeTown, // what its player has, and what it wears
    Gifts,     // the player may have won some
};

PendingAnswer DBSend_GetMyTownSkin(int64_t user, bool netLock, TownSkinNews);
void DBCallBack_GetMyTownSkin(const Answer&);

// The town wears it at once, in place of the second one; 0: of none. Its price is taken once the server has agreed.
void DBSend_BuyTownSkin(int skin, int worn, bool isReward);
void DBCallBack_BuyTownSkin(const Answer&);

void DBSend_ChangeTownSkin(int skin, int worn); // 0: the buildings wear their own again
void DBCallBack_ChangeTownSkin(const Answer&);

} // namespace quillhaven

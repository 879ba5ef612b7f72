// Asks the server how a few timed offers and rewards stand. A feature asks for its own kind, the loading town for all.
#pragma once

#include "core/game.h"
#include "engine/answer.h"
#include "net/pending_answer.h"

namespace quillhaven
{

enum class StatusKind
{
    Everything,
    LevelRewardsDone,
    TouchPlay, // an object of the town that is touched for a gift
    NpcShop,
    PeriodPackage,
    ConditionalPackage,
    LevelReward,
    LevelStepReward,
    Unused,
    TimeSaleStart,
    TimeSale,
};

// With `empty` it tells nothing of the kind itself. `rewardIndex`: the reward, or the step, that the player claims.
PendingAnswer DBSend_UIStatusCheck(StatusKind, bool empty, int rewardIndex, bool netLock);
void DBCallBack_UIStatusCheck(const Answer&);

} // namespace quillhaven

// The town's tower and its game, as the server knows them.
#pragma once

#include <vector>

#include "net/pending_answer.h"

namespace quillhaven
{

enum class TowerNews // why they are asked for
{
    OpenGame = 1,
    LoadTown,
};
PendingAnswer DBSend_TowerGameInfo(TowerNews);

void DBSend_TowerGameSaveTodayFloor(int floorLevel, int floor, int playUseCount); // the last: free games left
void DBSend_TowerGameSaveUnitFloor(int unitFloor);                                // as the town shows it
void DBSend_TowerGameReward(const std::vector<int>& rewardServerIndexList);

enum class TowerPurchase
{
    Continue = 1,
    Replay,
};
void DBSend_TowerGameReplay(TowerPurchase, int cashIndex); // paid already; the index is that of its price

PendingAnswer DBSend_GetTowerGameSocialRank();
PendingAnswer DBSend_GetTowerGameAllRank();
struct TowerRanking;
TowerRanking TowerRankingIn(const Answer&); // those answers

} // namespace quillhaven

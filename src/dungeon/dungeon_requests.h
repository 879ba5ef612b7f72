// What the server is asked about expeditions. It knows how each will end and what is won; the game hears of it in time.
#pragma once

#include <string>
#include <vector>

#include "net/pending_answer.h"

namespace quillhaven
{

enum class eCouponItem;

PendingAnswer DBSend_GetUserDungeonPlayData(bool netLock = false); // when all expeditions will be over
// A board with its stages; `openUI` shows it then.
PendingAnswer DBSend_GetUserDungeonBoardData(int board, bool openUI, bool loading, bool netLock);

void AskForOpenBoards(); // those whose places the player has touched

struct DungeonParty
{
    std::vector<int> heroes;
    int secondsSaved = 0; // by their skills
    int rewardRank = 0;   // that they reach
    int eventHeroes = 0;  // whom the season favours
};
struct EnteredStage
{
    int board, slot;
};
// Whoever waits for it begins the stage.
Pending<EnteredStage> DBSend_GetDungeonEnterStage(int board, int slot, const DungeonParty&);

// Ends the way, or the wait for a stage, at once: for cash, or for one coupon.
void DBSend_GetInstantdoneStage(int board, int slot, bool isDelay, eCouponItem);

void DBSend_GetStageEventReward(int board, int stage, int slot, int accident); // helps there

// --- When all is over. DungeonManager's `rewarding` lasts until these are answered.

// Takes the rewards, at these rates. The answer brings the heroes among them.
PendingAnswer DBSend_GetStageBoxReward(int board, int slot, const std::vector<std::string>& rates, int guildBlessExp);
// Ends the stage: the slot gets its next one. Nobody has shown a failed one's rewards; `givesUp` starts the board anew.
// Who has failed on a floor and doesn't give up pays to go on.
void DBSend_GetRewardStageData(int board, int slot, bool hasNoRewards, bool givesUp, bool netLock);

void DBSend_GetRefreshStageList(int board, int slot); // other stages; -1: in all slots
void DBSend_GetStageDailyReward(int board);

} // namespace quillhaven

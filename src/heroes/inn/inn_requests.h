// What the server is asked about the inn: draws, and the heroes who wait there to be hired.
#pragma once

#include <optional>
#include <vector>

#include "data/reward_item.h"
#include "net/pending_answer.h"

namespace quillhaven
{

// What the inn knows of the player. Its screen waits for the answer, unless `noPanel` is set. Jobs are those of which
// the player has the fewest heroes.
PendingAnswer DBSend_GetGachaData(const std::vector<int>& jobs, bool noPanel);

enum e_GachaPrice
{
    GACHA_GOLD = 1,
    GACHA_CASH,
    GACHA_MILEAGE,
};
using PendingDraw = Pending<std::vector<s_RewardItemData>>;
PendingDraw DBSend_BuyGacha(e_GachaPrice, int count, bool isFree);
PendingDraw DBSend_EventGacha(int eventGacha, int count, int remainingCount); // the last: after this draw

// The heroes for sale. Others come after a while, or at once for cash or a video.
enum e_InnReset
{
    INN_RESET_TIME,
    INN_RESET_CASH,
    INN_RESET_VIDEO,
};
// None when the inn or the player isn't ready for it yet: then nothing is sent.
std::optional<PendingAnswer> DBSend_ResetInnHeroBuyList(e_InnReset, bool fromEventObject = false);
Pending<int> DBSend_BuyInnHero(int slot); // the hero's index

void DBSend_GetGuildUpdate(int cash); // tells whom the inn's hire panel offers, and what that took

} // namespace quillhaven

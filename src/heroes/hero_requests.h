// What the server is asked about the player's heroes: who they are, what the training hall does with them, and their
// book.
#pragma once

#include <vector>

#include "data/reward_item.h"
#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_GetMyHero(bool netLock = false); // those of the town that is shown

// --- Who comes

// Hired at the inn: the answer is the hero's index.
Pending<int> DBSend_GetBuyHero(int kind, int slot);

// One that is given to the player: in a conversation, whose line pays once, or as the one they chose of several.
struct HeroGift
{
    int kind = 0, grade = 1;
    int conversation = -1;
    bool isChosen = false;
};
PendingAnswer DBSend_GetBuyHeroEvent(const HeroGift&);

void MarkNewHero(int kind); // where the player will look for them
void DBSend_UpdateNewMarkHero(int index);
void DBSend_UpdateNewMarkHero(); // all have been seen

// --- The training hall

// What a training brings, and what it takes.
struct s_SendReinforceData
{
    int rf_total_point = 0, rf_total_gold = 0;
    int rt_hero_index = 0, rt_grade = 0;
    std::vector<int> rf_hero_list; // who is used up
    std::vector<int> rf_hero_slot, rf_hero_atk;
};

struct s_NEW_HERO_DATA
{
    int user_index = 0; // the hero's
    int char_index = 0; // the kind
    int char_grade = 0;
    std::vector<int> char_skill;
};

PendingAnswer DBSend_GetLockHero(int index, int lock);
PendingAnswer DBSend_GetSellHero(int index);
PendingAnswer DBSend_SetHeroPointUP(const s_SendReinforceData&);
s_SendReinforceData LearntIn(const Answer&, s_SendReinforceData); // as the server reckons, if it says more than "done"
PendingAnswer DBSend_SetHeroGradeUP(int index, int twin);
Pending<s_NEW_HERO_DATA> DBSend_SetHeroMixUP(const std::vector<int>& mixed);

enum e_ExpandSlot
{
    EXPAND_HERO = 1,
    EXPAND_WEAPON,
    EXPAND_POWER_ITEM,
};
PendingAnswer DBSend_SetExpandSlot(e_ExpandSlot, bool isFirst);

// --- The book

PendingAnswer DBSend_GetMyHeroCollect();
Pending<std::vector<s_RewardItemData>> DBSend_GetCollectionReward(int page);

} // namespace quillhaven

// What the server is asked about the player's heroes: who they are, what the training hall does with them, and their
// book. Who asks hears of it once the server has agreed.
#pragma once

#include <vector>

#include "net/asker.h"
#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_GetMyHero(bool netLock = false); // those of the town that is shown

// --- Who comes

// Hired at the inn; who asks is told the hero's index.
void DBSend_GetBuyHero(const Asker&, int kind, int slot, int buyType);

// One that is given to the player: in a conversation, whose line pays once, or as the one they chose of several.
struct HeroGift
{
    int kind = 0, grade = 1;
    int conversation = -1;
    bool isChosen = false;
};
void DBSend_GetBuyHeroEvent(const HeroGift&);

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

void DBSend_GetLockHero(const Asker&, int index, int lock);
void DBSend_GetSellHero(const Asker&, int index);
void DBSend_SetHeroPointUP(const Asker&, int index, const s_SendReinforceData&);
void DBSend_SetHeroGradeUP(const Asker&, int index, const std::vector<int>& twins);
void DBSend_SetHeroMixUP(const Asker&, const std::vector<int>& mixed);

enum e_ExpandSlot
{
    EXPAND_HERO = 1,
    EXPAND_WEAPON,
    EXPAND_POWER_ITEM,
};
void DBSend_SetExpandSlot(const Asker&, e_ExpandSlot, bool isFirst);

// What the last training and the last mix have brought, while who asked hears of it, and after.
const s_SendReinforceData& GetReinforceData();
const s_NEW_HERO_DATA& GetNewHeroData();

// --- The book

PendingAnswer DBSend_GetMyHeroCollect();
void DBSend_GetCollectionReward(int page);

} // namespace quillhaven

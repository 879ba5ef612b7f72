// The gifts of the day and of a player's first days: when they are asked for, and when they may be shown.
#pragma once

#include "core/game.h"
#include "engine/answer.h"

namespace quillhaven
{

// An open state of 1: the player asks with a button, and the screen opens at once and whatever the answer.
void DBSend_GetDailyBonusInfoForThreeConsecutive(int openState, int startState);
void DBCallBack_GetDailyBonusInfoForThreeConsecutive(const Answer&);
void DBSend_GetNewbieDailyBonusInfo(int openState, int startState);
bool IsNewcomersGiftComing(); // until its screen opens

// The tutorial's word about the guild's floor, if that is played for the first time; else the gift of the day.
void CheckDailyBonusPopup();

} // namespace quillhaven

// What the server is asked about the wheel, the survey and the gifts of the day.
#pragma once

namespace quillhaven
{

void DBSend_RouletteInfo(); // what the player can win today, see ui_panel_roulette.h

void DBSend_SurveyInfo();
void DBSend_SurveyReward(int survey);

void DBSend_GetDailyReward(int optionState); // 1: from the options
void DBSend_GetDailyRewardRefresh();         // other gifts of the day

// For developers: today's have yet to come.
void DBSend_GetDailyBonusInfoForThreeConsecutiveTest();
void DBSend_GetNewbieDailyTest();
void DBSend_CareTest();

} // namespace quillhaven

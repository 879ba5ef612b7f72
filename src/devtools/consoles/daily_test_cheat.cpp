/*
 * Ties six buttons of a developer screen to requests for the server, and a seventh to closing the
 * screen. Each of the six handlers sends one request and returns at once; no answer is awaited or
 * shown here.
 */
#include "devtools/consoles/daily_test_cheat.h"

#include "events/gifts/daily_bonus.h"
#include "events/gifts/gift_requests.h"

namespace quillhaven
{

const DeveloperScreen<DailyTestCheat> dailyTestScreen{"Gifts of the day", "DailyTestCheat"};

void DailyTestCheat::describe(Class<DailyTestCheat> c)
{
    using T = DailyTestCheat;
    c.click("newbieDailyInfo", &T::newbieDailyInfo).click("newbieDailyReward", &T::newbieDailyReward);
    c.click("newbieDailyCheat", &T::newbieDailyCheat).click("dailyBonusInfo", &T::dailyBonusInfo);
    c.click("dailyBonusReward", &T::dailyBonusReward).click("dailyBonusCheat", &T::dailyBonusCheat);
    c.click("closeBtn", &T::ExitBtnClick);
}

void DailyTestCheat::newbieDailyInfo()
{
    // Asking and collecting share one request and differ in the first argument: 1 here, 0 for the
    // reward.
    DBSend_GetNewbieDailyBonusInfo(1, 0);
}

void DailyTestCheat::newbieDailyReward()
{
    DBSend_GetNewbieDailyBonusInfo(0, 0);
}

void DailyTestCheat::newbieDailyCheat()
{
    DBSend_GetNewbieDailyTest();
}

void DailyTestCheat::dailyBonusInfo()
{
    // Split like the newbie pair: 1 for the info, 0 for the reward.
    DBSend_GetDailyBonusInfoForThreeConsecutive(1, 0);
}

void DailyTestCheat::dailyBonusReward()
{
    DBSend_GetDailyBonusInfoForThreeConsecutive(0, 0);
}

void DailyTestCheat::dailyBonusCheat()
{
    DBSend_GetDailyBonusInfoForThreeConsecutiveTest();
}

} // namespace quillhaven

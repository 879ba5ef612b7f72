#include "events/gifts/gift_requests.h"

#include "core/town_news.h"
#include "events/gifts/ui_survey_popup.h"
#include "net/db_send_manager.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// [[number, address, [[kind, value, amount], …]]], or nothing
void DBCallBack_SurveyInfo(const Answer& answer)
{
    if (answer["retcd"].AsInt() != 0)
        return;
    const Answer& survey = answer["data"][0];
    surveyInfo = {Number(survey[0]), survey[1].AsText(), RewardsIn(survey[2])};
}

} // namespace

const ServerModes giftModes{
    {"surveyinfo", Script::Survey, DBCallBack_SurveyInfo, {.judgesItself = true}},
    {"surveyreward", Script::Survey, nullptr, {.judgesItself = true}},
    {"dailyreward", Script::User},
    {"dailyrewardrefresh", Script::User},
    {"dailybonusinfotest", Script::Daily},
    {"dailynewtest", Script::User},
    {"caretest", Script::Social},
};

const TownOpenings surveyOpens{{DBSend_SurveyInfo, TownOf::Player}};

void DBSend_SurveyInfo()
{
    Send("surveyinfo", {}, {.netLock = false});
}

void DBSend_SurveyReward(int survey)
{
    Send("surveyreward", {survey}, {.netLock = false});
}

void DBSend_GetDailyReward(int optionState)
{
    Send("dailyreward", {UserDataManager::Instance()->UserLevel(), optionState}, {.ping = {optionState}});
}

void DBSend_GetDailyRewardRefresh()
{
    Send("dailyrewardrefresh");
}

void DBSend_GetDailyBonusInfoForThreeConsecutiveTest()
{
    Send("dailybonusinfotest");
}

void DBSend_GetNewbieDailyTest()
{
    Send("dailynewtest");
}

void DBSend_CareTest()
{
    Send("caretest");
}

} // namespace quillhaven

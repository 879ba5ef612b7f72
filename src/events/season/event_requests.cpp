#include "events/season/event_requests.h"

#include "core/new_day.h"
#include "core/town_news.h"
#include "engine/time_values.h"
#include "events/gifts/popup_notice.h"
#include "events/season/season_event_manager.h"
#include "net/db_send_manager.h"
#include "net/number_answers.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "town/units/unit_requests.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void DBCallBack_EventInfo(const Answer& answer)
{
    const bool loading = answer["pong"][1].AsInt() != 0;
    SeasonEventManager::Instance()->Learn(answer["data"], loading);
}

void DBCallBack_EventReward(const Answer& answer)
{
    const Answer& data = answer["data"];
    const bool isOver = answer["pong"][1].AsInt() != 0;
    SeasonEventManager::Instance()->TakeStepReward(Number(data[0]), RewardsIn(data[1]), isOver);
}

void DBCallBack_EventRewardRequest(const Answer& answer)
{
    const std::vector<s_RewardItemData> rewards = RewardsIn(answer["data"]);
    for (const s_RewardItemData& reward : rewards)
        AddInvenItem(reward);
    AskForBuildings(rewards);
}

} // namespace

const ServerModes eventModes{
    {"eventbwinfo", Script::Eventbw, DBCallBack_OperEventInfo},
    {"eventinfo", Script::Event, DBCallBack_EventInfo},
    {"eventreward", Script::Event, DBCallBack_EventReward},
    {"eventrewardrank", Script::Event, DBCallBack_EventRewardRequest},
};

const TownNews eventNews{{.mode = "eventinfo", .ask = [] { return DBSend_EventInfo(true, false); }},
                         {.mode = "eventbwinfo", .ask = DBSend_EventBWInfo}};

PendingAnswer DBSend_EventInfo(bool loading, bool)
{
    const int isLoading = loading;
    return Send("eventinfo", {}, {.ping = {isLoading}, .netLock = false});
}

void DBSend_EventReward(EventType type, int eventIndex, int rewardStep, int eventState, int acquireState)
{
    Send("eventreward", {int(type), eventIndex, rewardStep, eventState, acquireState}, {.ping = {eventState}});
}

void DBSend_EventRewardRank(EventType type, int eventIndex)
{
    Send("eventrewardrank", {int(type), eventIndex});
}

const NewDays newFair{{DBSend_EventBWInfo}};

PendingAnswer DBSend_EventBWInfo()
{
    return Send("eventbwinfo", {}, {.netLock = false});
}

void DBCallBack_OperEventInfo(const Answer& answer)
{
    const Answer& data = answer["data"];
    SeasonEventManager::Instance()->SetOperEvent(readInstant(data[0].AsText()), readInstant(data[1].AsText()),
                                                 Number(data[2]));
    if (!data[3].empty()) // what hangs on the notice board now
        My<PopupNotices>().gPopupNoticeDBIndexList = NumbersIn(data[3]);
    if (My<PopupNotices>().gCheckPopupNoticeCoroutine.lasts())
        CheckPopupNotice(false);
}

} // namespace quillhaven

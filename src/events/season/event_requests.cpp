#include "events/season/event_requests.h"

#include "core/new_day.h"
#include "core/town_news.h"
#include "engine/time_values.h"
#include "events/gifts/popup_notice.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_event_tables.h"
#include "minigames/mini_game_event_tables.h"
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

std::vector<s_RewardItemData> PrizesOfStep(EventType type, int event, int step)
{
    if (type == EventType::MiniGame)
    {
        const s_MiniGameEventData& game = miniGameEventData.find(event);
        const auto prizes = game.rewardItemData.find(step - 1);
        return prizes != game.rewardItemData.end() ? prizes->second : game.repeatRewardItemList;
    }
    const auto& prizes = seasonEventData.find(event).rewardData;
    const auto prize = prizes.find(step);
    if (prize == prizes.end())
        return {};
    const auto& [kind, value, amount] = prize->second;
    return {{kind, value, amount}};
}

} // namespace

const ServerModes eventModes{
    {"eventbwinfo", Script::Eventbw, DBCallBack_OperEventInfo},
    {"eventinfo", Script::Event, DBCallBack_EventInfo},
    {"eventreward", Script::Event},
    {"eventrewardrank", Script::Event},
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
    const auto take = [=](const Answer& answer) {
        const auto events = SeasonEventManager::Instance();
        const bool isOver = eventState != 0;
        const Answer& data = answer["data"]; // [step, rewards], or nothing: then it is all that was asked for
        if (!data.empty())
            return events->TakeStepReward(Number(data[0]), RewardsIn(data[1]), isOver);
        std::vector<s_RewardItemData> prizes;
        for (const int step : events->StepsPaidWith(rewardStep, isOver))
            for (const s_RewardItemData& prize : PrizesOfStep(type, eventIndex, step))
                prizes.push_back(prize);
        events->TakeStepReward(rewardStep, prizes, isOver);
    };
    Send("eventreward", {int(type), eventIndex, rewardStep, eventState, acquireState}, {.ping = {eventState}})
        .Then(take);
}

void DBSend_EventRewardRank(EventType type, int eventIndex, const std::vector<s_RewardItemData>& shown)
{
    Send("eventrewardrank", {int(type), eventIndex}).Then([shown](const Answer& answer) {
        const Answer& told = answer["data"];
        const std::vector<s_RewardItemData> rewards = told.empty() ? shown : RewardsIn(told);
        for (const s_RewardItemData& reward : rewards)
            AddInvenItem(reward);
        AskForBuildings(rewards);
    });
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

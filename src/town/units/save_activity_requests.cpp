#include "town/units/save_activity_requests.h"

#include "engine/text.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ServerModes saveActivityModes{{"saveactivity", Script::User, DBCallBack_Get_SaveActivity, {.target = {2}}}};

namespace
{

std::vector<s_SaveActivity>& Gains()
{
    return DBSendManager::Instance()->_saveactivity_buff;
}

// The server expects an empty text in place of an empty list.
template <class T>
PostValue ListOrNothing(const std::vector<T>& values)
{
    return values.empty() ? PostValue("") : PostValue(values);
}

PostValue TakeGains()
{
    std::vector<PostValue> rows;
    for (const s_SaveActivity& gain : Gains())
        rows.push_back({gain.save_type, gain.save_count, gain.save_mtrl_index});
    Clear_SaveActivity_list();
    return ListOrNothing(rows);
}

bool IsNew(const Answer& answer)
{
    return answer["heard"].AsInt() == 0;
}

} // namespace

std::string TimeOfSending()
{
    const Instant now = utcNow();
    const int hour = (toDateTime(now).hour + 11) % 12 + 1;
    const int milliseconds = int(now.ticks % Duration::ticksPerSecond / (Duration::ticksPerSecond / 1000));
    return toText(now, "yyyy/MM/dd ") + formatText("{0:D2}", hour) + toText(now, ".mm.ss") +
           formatText(".{0:D3}", milliseconds);
}

void Add_SaveActivity_List(e_RewardType type, int count, int material)
{
    Gains().push_back({type, count, material});
}

bool SaveActivity_list()
{
    return !Gains().empty();
}

void Clear_SaveActivity_list()
{
    Gains().clear();
}

Pending<bool> DBSend_Get_SaveActivity(e_SaveActivityType saveType, const SaveActivityOptions& options)
{
    const bool hasSource = saveType != e_SaveActivityType::NONE;
    const bool isAwaited = saveType == e_SaveActivityType::CONV || saveType == e_SaveActivityType::TUTORIALEXP;
    ++DBSendManager::Instance()->exp_call_count;
    return {SendInTurn("saveactivity",
                       {TakeGains(), saveType, hasSource ? ListOrNothing(options.saveList) : "",
                        UserDataManager::Instance()->GetData()},
                       {.ping = {TimeOfSending()}, .netLock = options.netLock, .isAwaited = isAwaited}),
            IsNew};
}

void DBCallBack_Get_SaveActivity(const Answer&)
{
    --DBSendManager::Instance()->exp_call_count;
    UserDataManager::Instance()->AddExp(0); // a level-up may have waited
}

} // namespace quillhaven

#include "town/inhabitants/people_requests.h"

#include "core/state_manager.h"
#include "events/season_event_manager.h"
#include "net/db_send_manager.h"
#include "town/inhabitants/citizen_manager.h"
#include "ui/localization_manager.h"
#include "ui/popups/error_popup.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr auto Script = e_ServerPHPType::People;

int64_t Player()
{
    return UserDataManager::Instance()->UserGuid();
}

void AskForPeople(int kind, bool netLock)
{
    const int64_t host = IsOwnTown() ? Player() : StateManager::Instance()->visitfriendData.friendUserId;
    const int onlyOne = kind != 0;
    Send(Script, "mypeople", {host}, {.ping = {onlyOne, kind}, .netLock = netLock});
}

void DBCallBack_MyPeople(const Answer&)
{
    CitizenManager::Instance()->load_myVipList = true;
}

} // namespace

const std::vector<ServerMode> peopleModes = {
    {"mypeople", DBCallBack_MyPeople},
    {"buypeople"},
    {"peoplegradeup"},
    {"peopleupdate"},
    {"mtrlpeople"},
    {"mtrlpeoplereward"},
    {"peopletimetask"},
    {"peoplenewmarks"},
};

void DBSend_MyPeople()
{
    AskForPeople(0, false);
}

void DBSend_MyPeople(int kind)
{
    AskForPeople(kind, true);
}

void DBSend_NewMarkPeople(const std::vector<int>& kinds)
{
    Send(Script, "peoplenewmarks", {Player(), kinds});
}

void DBSend_BuyPeople(int kind)
{
    Send(Script, "buypeople", {Player(), kind});
}

void DBSend_UpgradePeople(int64_t resident, int eventKind)
{
    Send(Script, "peoplegradeup", {Player(), resident}, {.ping = {eventKind}});
}

void DBSend_UpdatePeople(int64_t resident, int place)
{
    constexpr int itsEventGoesOn = 0;
    Send(Script, "peopleupdate", {Player(), resident, place}, {.ping = {itsEventGoesOn}});
}

void DBSend_MtrlPeople(int64_t resident, int event)
{
    Send(Script, "mtrlpeople", {Player(), resident, event}, {.ping = {resident}, .netLock = false});
}

void DBSend_MtrlPeopleReward(int64_t resident, bool isExpired, int kind)
{
    if (Player() == 0 || resident == 0)
        return ShowErrorPopup(Text(198), Player() == 0 ? "User GUID is EMPTY" : "VIP GUID is EMPTY", [] {});
    const auto season = SeasonEventManager::Instance();
    const int event = kind == season->CurrentSeasonEventData.fieldCharacter ? season->CurrentEventIndex : 0;
    const int end = isExpired;
    Send(Script, "mtrlpeoplereward", {Player(), resident, end, event},
         {.ping = {resident, end}, .netLock = !isExpired});
}

void DBSend_PeopleTimeTask(int64_t resident)
{
    Send(Script, "peopletimetask", {Player(), resident}, {.ping = {resident}, .netLock = false});
}

} // namespace quillhaven

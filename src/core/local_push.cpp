#include "core/local_push.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/game_util_manager.h"
#include "core/state_manager.h"
#include "data/shared_tables.h"
#include "engine/preferences.h"
#include "engine/services.h"
#include "engine/text.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr std::array boards{DUNGEON_MINE, DUNGEON_GRAVEYARD, DUNGEON_FOREST, DUNGEON_FIELD};
constexpr int morning = 8, evening = 20; // the hours between which anybody may be called

auto& Ends()
{
    return GameUtilManager::Instance()->curLocalPushData;
}

bool IsBoard(int board)
{
    return board >= 1 && board <= int(boards.size());
}

e_LocalPushType TypeOfBoard(int board)
{
    return boards[size_t(board - 1)];
}

std::string AgreementKey(int group)
{
    return "PushTypeAgree_" + std::to_string(group);
}

bool IsNight(Instant deviceTime)
{
    const int hour = toDateTime(deviceTime).hour;
    return hour < morning || hour > evening;
}

bool CheckPushAgree(const s_LocalPushTableData& row, Instant end)
{
    const auto user = UserDataManager::Instance();
    const Duration ahead = localNow() - GameTimeManager::Instance()->g_ServerTime;
    return user->PushTerms() && GetPushTypeAgree(row.pushGroup) && (user->NightPushTerms() || !IsNight(end + ahead));
}

void Schedule(const s_LocalPushData& push)
{
    constexpr int firstId = 100, title = 1636;
    const s_LocalPushTableData& row = localPushTableData.find(push.pushType);
    const int64_t delay = GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(push.sendPushTime);
    if (row.pushMsg.empty() || delay < GetPushMinSec(push.pushType) || !CheckPushAgree(row, push.sendPushTime))
        return;
    const s_LocalizationData* name = LocalizationManager::localizationData.search(title);
    services().notifications->schedule({.id = firstId + push.pushType,
                                        .delay = delay,
                                        .title = name ? name->text : "Quillhaven",
                                        .message = row.pushMsg,
                                        .icon = "app_icon",
                                        .group = "Quillhaven",
                                        .atNight = UserDataManager::Instance()->NightPushTerms()});
}

// Nobody who doesn't want it is woken: a greeting waits for the morning.
Instant GetSendTimeLocalPushAccessDate(Instant time)
{
    const Duration zone = localNow() - utcNow();
    const Instant deviceTime = time + zone;
    if (UserDataManager::Instance()->NightPushTerms() || !IsNight(deviceTime))
        return time;
    const bool isLate = toDateTime(deviceTime).hour > evening;
    const Instant day = isLate ? deviceTime + 24h : deviceTime;
    return GameTimeManager::MakeSystemDateTime(day, -1, -1, morning, 0, 30) - zone;
}

void SetLocalPushAccessDate()
{
    for (const e_LocalPushType type : {DAY_1, DAY_2, DAY_3})
        if (const s_LocalPushTableData* row = localPushTableData.search(type))
            AddLocalPushData({type, CreateLocalPushKey(type, "", ""),
                              GetSendTimeLocalPushAccessDate(utcNow() + Duration::ofSeconds(row->defaultTime))});
}

} // namespace

// What ends when

void AddLocalPushData(const s_LocalPushData& push)
{
    if (IsOwnTown() && push.sendPushTime > GameTimeManager::Instance()->g_ServerTime)
        Ends()[push.pushType][push.key] = push;
}

void RemoveLocalPushData(e_LocalPushType type, const std::string& key)
{
    if (IsOwnTown())
        Ends()[type].erase(key);
}

void ResetLocalPushData(e_LocalPushType type, const std::string& key, int seconds)
{
    auto& pushes = Ends()[type];
    if (const auto push = pushes.find(key); IsOwnTown() && push != pushes.end())
        push->second.sendPushTime -= std::chrono::seconds(seconds);
}

std::string CreateLocalPushKey(e_LocalPushType type, std::string_view owner, std::string_view slot)
{
    static const auto names = valueNames<e_LocalPushType>();
    return formatText("{0}Key{1}Slot{2}", names.at(type), owner, slot);
}

void AddLocalPushDataForDungeon(int board, int slot, Instant end)
{
    if (!IsBoard(board))
        return;
    const e_LocalPushType type = TypeOfBoard(board);
    AddLocalPushData({type, CreateLocalPushKey(type, std::to_string(board), std::to_string(slot)), end});
}

void RemoveLocalPushDataForDungeon(int board, int slot)
{
    if (!IsBoard(board))
        return;
    const e_LocalPushType type = TypeOfBoard(board);
    RemoveLocalPushData(type, CreateLocalPushKey(type, std::to_string(board), std::to_string(slot)));
}

void ResetLocalPushDataForDungeon(int board, int slot, int seconds)
{
    if (!IsBoard(board))
        return;
    const e_LocalPushType type = TypeOfBoard(board);
    ResetLocalPushData(type, CreateLocalPushKey(type, std::to_string(board), std::to_string(slot)), seconds);
}

void AddLocalPushDataForPushType(e_LocalPushType type, Instant end, std::string_view slot)
{
    RemoveLocalPushDataForPushType(type, "");
    AddLocalPushData({type, CreateLocalPushKey(type, "", slot), end});
}

void RemoveLocalPushDataForPushType(e_LocalPushType type, std::string_view slot)
{
    RemoveLocalPushData(type, CreateLocalPushKey(type, "", slot));
}

int GetPushMinSec(e_LocalPushType type)
{
    const auto& shortest = GameUtilManager::Instance()->PushMinSecTable;
    const auto found = shortest.find(localPushTableData.find(type).pushMinSecGroup);
    return found != shortest.end() ? found->second : 0;
}

// What the player wants to be called for

std::vector<int> IsPushTypeAgreeList()
{
    std::vector<int> groups;
    for (const s_LocalPushTableData& row : localPushTableData)
        if (std::ranges::find(groups, row.pushGroup) == groups.end())
            groups.push_back(row.pushGroup);
    return groups;
}

bool GetPushTypeAgree(int group)
{
    return preferences().number(AgreementKey(group), 1) == 1;
}

bool CheckPushTypeDisagreeAll()
{
    return std::ranges::none_of(IsPushTypeAgreeList(), GetPushTypeAgree);
}

std::string GetLocalPushOptionText(int group)
{
    constexpr int nameless = 1025;
    const auto names = LocalPushOptionTextTable();
    const auto name = names.find(group);
    return name != names.end() ? name->second : Text(nameless);
}

void SetPushTypeAgree(int group, bool agree)
{
    preferences().set(AgreementKey(group), agree);
}

void SetPushTypeAgreeAll(bool agree)
{
    for (const int group : IsPushTypeAgreeList())
        SetPushTypeAgree(group, agree);
}

// The notifications

void InitLocalNotification()
{
    LocalNotificationController::AllClearLocalNotification();
    Ends().clear();
}

void ResetAllLocalNotification(bool isSend)
{
    LocalNotificationController::AllClearLocalNotification();
    if (!isSend)
        return;
    SetLocalPushAccessDate();
    const auto endsSooner = [](const auto& x, const auto& y) { return x.second.sendPushTime < y.second.sendPushTime; };
    for (const auto& [type, pushes] : Ends())
        if (!pushes.empty())
            Schedule(std::ranges::max_element(pushes, endsSooner)->second);
}

void LocalNotificationController::AllClearLocalNotification()
{
    services().notifications->cancelAll();
}

} // namespace quillhaven

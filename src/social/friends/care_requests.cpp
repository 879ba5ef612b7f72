#include "social/friends/care_requests.h"

#include "adventures/night_action/night_action_manager.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "rewards/reward_flights.h"
#include "social/friends/friend_care_manager.h"
#include "social/friends/friend_help_manager.h"
#include "social/friends/friend_requests.h"
#include "social/friends/social_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

void DBCallBack_GetFriendCareInfo(const Answer& answer)
{
    const auto care = FriendCareManager::Instance();
    const Answer& data = answer["data"];
    const bool atNight = answer["pong"][1].AsInt() == 1;
    const int done = Number(data[2]);
    if (atNight)
        FriendHelpManager::Instance()->NightAction_KillCount = done;
    else if (!data.empty())
        care->Rev_FriendCareState(data[1].AsInt(), done);
}

s_RewardItemData PointsForMonsters(const Answer& answer)
{
    return {e_RewardType::SocialPoint, 0, Number(answer["data"][1])};
}

void DBCallBack_FriendUnexpectCnt(const Answer& answer)
{
    AddInvenItem(PointsForMonsters(answer));
}

void DBCallBack_GetHomeCareList(const Answer& answer)
{
    const auto care = FriendCareManager::Instance();
    care->homeCareFriendList.clear();
    care->homeNightActFriendList.clear();
    for (const Answer& row : answer["data"])
    {
        const s_HomeCareFriend helper{row[0].AsInt(), row[1].AsText(), row[2].AsText(), Number(row[4])};
        SocialManager::Instance()->LoadProfileThumbnail(helper.hcare_friendID, row[3].AsText());
        if (helper.hcare_type == s_HomeCareFriend::CaredForIt)
            care->homeCareFriendList.push_back(helper);
        else if (helper.hcare_type == s_HomeCareFriend::CameAtNight)
            care->homeNightActFriendList.push_back(helper);
    }
}

s_RewardItemData GoldForHelp(const Answer& answer)
{
    return {e_RewardType::Gold, 0, Number(answer["data"][2])};
}

void DBCallBack_GetMyCareReward(const Answer& answer)
{
    AddInvenItem(GoldForHelp(answer));
}

void DBCallBack_LikeFriendCount(const Answer& answer)
{
    if (answer["data"][0].AsInt() == 1)
        SocialManager::Instance()->UpdateFriendLikeInfo();
    UiManager::Instance()->GetUiMainScript()->ShowLikeCount();
}

const ServerModes careModes{
    {"careinfo", Script::Social, DBCallBack_GetFriendCareInfo},
    {"carecnt", Script::Social},
    {"caredone", Script::Social, nullptr, {.judgesItself = true}},
    {"unexpectcnt", Script::Social, DBCallBack_FriendUnexpectCnt, {.target = {1}}},
    {"mycarelist", Script::Social, DBCallBack_GetHomeCareList},
    {"mycarereward", Script::Social, DBCallBack_GetMyCareReward, {.target = {1}}},
    {"friendlike", Script::Social, DBCallBack_LikeFriendCount, {.textIfEnded = hasMovedAway}},
};

} // namespace

namespace
{

PendingAnswer AskForCare()
{
    const s_FriendData& host = StateManager::Instance()->visitfriendData;
    const auto care = FriendCareManager::Instance();
    const auto help = FriendHelpManager::Instance();
    care->Init_CareData();
    help->is_Help = help->is_Normal = false;
    if (host.careType == 1)
        return DBSend_GetFriendCareInfo(host.friendUserId, 0, false);
    care->Init_FriendCare();
    if (host.burstType == 1)
        return DBSend_GetFriendCareInfo(host.friendUserId, 1, true);
    (host.shopList.empty() ? help->is_Normal : help->is_Help) = true;
    return PendingAnswer::Here();
}

PendingAnswer AskForHelpers()
{
    FriendCareManager::Instance()->Init_CareData();
    return DBSend_GetHomeCareList();
}

} // namespace

const TownNews careNews{{.mode = "careinfo", .ask = AskForCare, .of = TownOf::Friend, .onceBuilt = true},
                        {.mode = "mycarelist", .ask = AskForHelpers, .of = TownOf::Player}};

PendingAnswer DBSend_GetFriendCareInfo(int64_t host, int careType, bool netLock)
{
    return Send("careinfo", {host, careType}, {.ping = {careType}, .netLock = netLock});
}

void DBSend_GetFriendCareCnt(int64_t host, int careCount, int adCount)
{
    PostDataMaker data{host, careCount};
    if (adCount == 1)
        data.Add(adCount);
    const auto bringNothing = [] { FriendCareManager::Instance()->ClearCorutine(); }; // for the last workshop
    SendInTurn("carecnt", data).IfEnded(bringNothing);
}

void DBSend_NightActionStart(int64_t host)
{
    Send("caredone", {host});
}

Pending<s_RewardItemData> DBSend_FriendUnexpectCnt(int64_t host, int count)
{
    return {Send("unexpectcnt", {host, count}), PointsForMonsters, DropCurveSingleEnd};
}

PendingAnswer DBSend_FriendLikeCount()
{
    return Send("friendlike", {SocialManager::Instance()->hostData.friendUserId},
                {.netLock = false}); // it shows at once
}

PendingAnswer DBSend_GetHomeCareList()
{
    return Send("mycarelist");
}

Pending<s_RewardItemData> DBSend_GetFriendMyCareReward(int64_t helper, int careType)
{
    return {Send("mycarereward", {helper, careType}), GoldForHelp, DropCurveSingleEnd};
}

} // namespace quillhaven

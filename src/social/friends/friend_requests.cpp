#include "social/friends/friend_requests.h"

#include <algorithm>

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "quests/quest_manager.h"
#include "social/friends/profile_pictures.h"
#include "social/friends/social_gifts.h"
#include "social/friends/social_manager.h"
#include "social/friends/ui_panel_friend_list.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/error_popup.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int64_t tooManyFriends = 1205;

void Refuse(int text)
{
    constexpr int ok = 198;
    ShowErrorPopup(Text(ok), Text(text), [] {});
}

// --- Lists

void LoadPhoto(const s_FriendData& one, const Answer& photo)
{
    if (one.profileIndex == ofOwnPhoto)
        SocialManager::Instance()->LoadProfileThumbnail(one.friendUserId, photo.AsText());
}

// [id, level, nickname, picture, photo]
s_FriendData ReadPerson(const Answer& row)
{
    const s_FriendData person{.friendUserId = row[0].AsInt(),
                              .friendLevel = Number(row[1]),
                              .friendNickName = row[2].AsText(),
                              .profileIndex = row[3].AsText().empty() ? 1 : Number(row[3])};
    LoadPhoto(person, row[4]);
    return person;
}

std::vector<s_FriendData> ReadPeople(const Answer& rows)
{
    std::vector<s_FriendData> people;
    for (const Answer& row : rows)
        people.push_back(ReadPerson(row));
    return people;
}

// What their boards lack, newest first as far as the first one tells.
std::vector<int> ReadCallsForHelp(const Answer& calls)
{
    std::vector<int> boards;
    int64_t first = 0;
    for (const Answer& call : calls)
    {
        if (call.empty())
            continue;
        const int board = Number(call[0]);
        const int64_t time = call[1].AsInt();
        const bool isNewer = !boards.empty() && time > first;
        if (boards.empty())
            first = time;
        boards.insert(isNewer ? boards.begin() : boards.end(), board);
    }
    return boards;
}

void DBCallBack_GetFriendsList(const Answer& answer)
{
    const Answer& data = answer["data"];
    const auto social = SocialManager::Instance();
    const auto gifts = SocialGiftManager::Instance();
    if (data.empty())
        return;
    social->RenewalFriendListServerTime = GameTimeManager::Instance()->g_ServerTime;
    social->friendMaxCount = Number(data[0]);
    social->gameFriendCount = Number(data[1]);
    social->myFriendsTable.clear();
    for (const Answer& row : data[2])
    {
        const s_FriendData one = ReadFriendData(row);
        social->myFriendsTable[one.friendUserId] = one;
        LoadPhoto(one, row[11]);
    }
    social->nominationFriendsList = ReadPeople(data[3]);
    for (const Answer& row : data[4])
        social->SetFriendHelpShopList(row[0].AsInt(), ReadCallsForHelp(row[4]));
    gifts->CurGiftCount = Number(data[5]);
    gifts->ResetGiftTime = readInstant(data[6].AsText());
    social->AdView_CareCount = Number(data[7]);
    social->AdView_RenewalTime = readInstant(data[8].AsText());
    social->AdView_CareLevel = Number(data[9]);
}

void DBCallBack_FollowFriendsList(const Answer& answer)
{
    SocialManager::Instance()->myFollowFriendsList = ReadPeople(answer["data"]);
}

void DBCallBack_GetMyHelpList(const Answer& answer)
{
    SocialManager::Instance()->myHelpFriendsList = ReadPeople(answer["data"]);
}

// --- Changes

// Behind the request's own number: the tab, and who it is.
void DBCallBack_AddFriend(const Answer& answer)
{
    constexpr int isFull = 1290;
    const int tab = Number(answer["pong"][1]);
    const int64_t user = answer["pong"][2].AsInt();
    const auto social = SocialManager::Instance();
    const auto list = FindOpenScreen<UIPanelFriendList>();
    const bool isRefused = answer["retcd"].AsInt() == tooManyFriends;
    DBSend_GetFriendsList(); // tells of their night, too, or recommends them again
    if (isRefused)
    {
        social->DelFriend(user);
        Refuse(isFull);
    }
    else
    {
        ++social->gameFriendCount;
        social->FriendCareUpdate(user, Number(answer["data"][2]));
        QuestManager::Instance()->QuestStateChange(eMissionKind::ADD_FRIEND, 0, 1);
    }
    if (tab != 0 && list)
        list->SelectToggle(tab);
    if (isRefused)
        return;
    TutorialManager::Instance()->TutorialNextStep("PopupOk"_lesson);
    OrderedJson event = UserValues();
    for (const auto& [from, name] : {std::pair(0, "친구 검색"), std::pair(3, "팔로워"), std::pair(4, "추천 친구")})
        if (tab == from)
            event["Add_Type"] = name;
    SendAllAnalyticsCustomEvent("FRIEND_ADD", event);
}

void DBCallBack_DelFriend(const Answer&)
{
    --SocialManager::Instance()->gameFriendCount;
}

// The network's friends who are the player's from now on.
void DBCallBack_AddFriendFromSocialPlatform(const Answer& answer)
{
    const auto social = SocialManager::Instance();
    if (answer["retcd"].AsInt() != 0)
        return;
    for (const Answer& row : answer["data"])
    {
        const auto known = social->myFBFriends.find(row[2].AsText());
        if (known != social->myFBFriends.end() && !known->second.is_silhouette)
            social->LoadFBThumbnail(known->first, known->second.url);
    }
    if (const auto list = FindOpenScreen<UIPanelFriendList>())
        list->SelectToggle(UIPanelFriendList::AllFriends);
}

// --- People

s_UserInfoData ReadUserInfo(const Answer& row)
{
    s_UserInfoData info{.friendUserId = row[0].AsInt(),
                        .friendLevel = Number(row[1]),
                        .friendExp = row[2].AsInt(),
                        .friendGold = row[3].AsInt(),
                        .friendCash = row[4].AsInt(),
                        .friendSocialPoint = row[5].AsInt(),
                        .friendFriendsCount = Number(row[11]),
                        .friendFollowCount = Number(row[12]),
                        .friendTopVisitCount = Number(row[13]),
                        .friendLikeCount = Number(row[18][0]),
                        .frinedLikeMyAction = Number(row[18][1]),
                        .friendGuildName = row[9].AsText(),
                        .friendGuildMark = row[10].AsText(),
                        .friendNickName = row[7].AsText(),
                        .friendPhotoUrl = row[8].AsText(),
                        .lsatVisit = row[6].AsText(),
                        .friendMent = row[15].AsText(),
                        .friendGuildIndex = Number(row[16])};
    for (const Answer& blocked : row[19])
        info.blockedUsers.insert(blocked.AsInt());
    return info;
}

void TakeOverMoney(const s_UserInfoData& own)
{
    const auto user = UserDataManager::Instance();
    user->SetGold(own.friendGold, false);
    user->SetCash(own.friendCash, false);
    user->SetSocialPoint(own.friendSocialPoint, true);
}

void DBCallBack_GetFriendInfo(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    const s_UserInfoData info = ReadUserInfo(data[0]);
    SocialManager::Instance()->visitFriendData = info;
    My<CashPrices>().gNickSwapCash = Number(data[0][17]);
    if (s_FriendData& host = StateManager::Instance()->visitfriendData; host.friendUserId == info.friendUserId)
    {
        host.friendNickName = info.friendNickName;
        host.friendLevel = info.friendLevel;
        SocialManager::Instance()->hostData = info;
    }

    if (answer["pong"][1].AsInt() == ForOwnMoney && info.friendUserId == UserDataManager::Instance()->UserGuid())
        TakeOverMoney(info);
}

const ServerModes friendModes{
    {"friends", Script::Social, DBCallBack_GetFriendsList},
    {"useraddedfriend", Script::Social, DBCallBack_FollowFriendsList},
    {"myhelplist", Script::Social, DBCallBack_GetMyHelpList},
    {"fuinfo", Script::Social, DBCallBack_GetFriendInfo},
    {"findbynick", Script::Social},
    {"addfriend",
     Script::Social,
     DBCallBack_AddFriend,
     {.judgesItself = true, .accepted = {0, tooManyFriends}, .textIfEnded = hasMovedAway}},
    {"delfriend", Script::Social, DBCallBack_DelFriend},
    {"addfriendsocial", Script::Social, DBCallBack_AddFriendFromSocialPlatform, {.judgesItself = true}},
};

} // namespace

namespace
{

PendingAnswer AskForHost()
{
    const int64_t host = StateManager::Instance()->visitfriendData.friendUserId;
    SocialManager::Instance()->AddVisitFriendInfo(host);
    return DBSend_GetFriendInfo(host, 0, 0);
}

} // namespace

const TownNews friendNews{{.mode = "fuinfo", .ask = AskForHost, .of = TownOf::Friend},
                          {.mode = "friends", .ask = DBSend_GetFriendsList, .onceBuilt = true}};

PendingAnswer DBSend_GetFriendsList()
{
    return Send("friends", {int(IsLed())});
}

PendingAnswer DBSend_FollowFriendsList()
{
    return Send("useraddedfriend");
}

PendingAnswer DBSend_GetMyHelpList()
{
    return Send("myhelplist");
}

PendingAnswer DBSend_GetFriendInfo(int64_t user, int visitUpdate, int wanted)
{
    return Send("fuinfo", {user, visitUpdate}, {.ping = {wanted}});
}

PendingAnswer DBSend_GetFindFriend(std::string_view name, int first)
{
    return Send("findbynick", {name, first});
}

std::vector<s_FriendData> FoundPeopleIn(const Answer& rows)
{
    std::vector<s_FriendData> found = ReadPeople(rows);
    for (s_FriendData& person : found)
        person.selectFriend = SocialManager::Instance()->IsMyFriendByFriendUserID(person.friendUserId);
    return found;
}

bool Befriend(const s_FriendData& who, int tab)
{
    constexpr int isFull = 1290, isFriendAlready = 883;
    const auto social = SocialManager::Instance();
    if (social->gameFriendCount >= social->friendMaxCount)
        return Refuse(isFull), false;
    if (social->IsMyFriendByFriendUserID(who.friendUserId))
    {
        social->RemoveNomiationFollowFriendList(who.friendUserId, tab);
        return Refuse(isFriendAlready), false;
    }
    const PendingAnswer added = Send("addfriend", {who.friendUserId}, {.ping = {tab, who.friendUserId}});
    added.IfEnded(DBSend_GetFriendsList); // they go from the list again
    social->AddFriend(who);
    return true;
}

void DBSend_DelFriend(int64_t user)
{
    Send("delfriend", {user});
}

void DBSend_AddFriendFromSocialPlatform(const std::vector<std::string>& ids)
{
    Send("addfriendsocial", {ids});
}

std::string NameOfPerson(const s_FriendData& person)
{
    constexpr int quilla = 1139;
    return person.friendUserId == housePlayer ? Text(quilla) : person.friendNickName;
}

std::string DateOfVisit(const std::string& visit)
{
    constexpr int never = 128, year = 129, month = 130, day = 23516;
    if (visit.size() < 6)
        return Text(never);
    return "20" + visit.substr(0, 2) + Text(year) + visit.substr(2, 2) + Text(month) + visit.substr(4, 2) + Text(day);
}

} // namespace quillhaven

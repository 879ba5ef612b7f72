#include "guild/raid/cowork/mission_requests.h"

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "engine/json.h"
#include "guild/hv_guild_manager.h"
#include "net/db_send_manager.h"
#include "net/number_answers.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int cowork = 0; // the only kind of game that is played

int RacingGuild()
{
    return HVGuildManager::Instance()->userGuildData.guildIndex;
}

int64_t Me()
{
    return UserDataManager::Instance()->UserGuid();
}

void TellOfMission(std::string_view event, int mission)
{
    auto values = UserValues();
    values["Mission_Index"] = mission;
    SendAllAnalyticsCustomEvent(event, values);
}

// Whoever hears of it first, the HUD or the board.
void TellIfDone(const s_CoworkMissionUserData& now)
{
    constexpr int done = int(MissionStatus::Succeeded);
    if (now.cm_Status == done && HVGuildManager::Instance()->myCoworkMissionUserData.cm_Status != done)
        TellOfMission("GUILD_MISSION_COMP", now.cm_Index);
}

// Some servers leave it to the game to see that time has run out.
void EndIfLate(s_CoworkMissionUserData& mission, Duration patience = {})
{
    if (mission.IsLate(GameTimeManager::Instance()->g_ServerTime - patience))
        mission.cm_Status = int(MissionStatus::Failed);
}

// --- The board

s_CoworkMissionUserData ReadMission(const Answer& row)
{
    const Answer& taker = row[1];
    s_CoworkMissionUserData mission{.cm_Index = Number(row[0])};
    if (taker.empty())
        return mission;
    mission.cm_MarkedUserID = taker[0].AsInt();
    mission.cm_MarkedUserName = taker[1].AsText();
    mission.cm_MarkecProfileIndex = Number(taker[2]);
    mission.cm_TotalCnt = Number(taker[4]);
    mission.cm_DoingCnt = Number(taker[5]);
    mission.cm_Status = Number(taker[6]);
    mission.cm_CompleteTime = readInstant(taker[3].AsText());
    EndIfLate(mission);
    return mission;
}

// The board may know more of the player's own mission than the HUD. Its points are added once the player has seen that
// it was done.
void TakeOverMyMission(s_GuildMissionData& race)
{
    const auto guild = HVGuildManager::Instance();
    s_CoworkMissionUserData& mine = guild->myCoworkMissionUserData;
    if (mine.cm_MarkedUserID <= 0 || mine.cm_Status == int(MissionStatus::Seen))
        return;
    const s_CoworkMissionUserData onBoard = guild->GetCoworkUserAllDataByIndex(mine.cm_Index);
    if (onBoard.cm_MarkedUserID == mine.cm_MarkedUserID)
    {
        TellIfDone(onBoard);
        mine = onBoard;
    }
    if (mine.cm_Status == int(MissionStatus::Succeeded))
        race.gm_LeaguePoint -= guild->myCoworkMissionInfoData.cm_Reward;
}

void HearOfRace(const Answer& data)
{
    const auto guild = HVGuildManager::Instance();
    guild->coworkMissionUserDataList.clear();
    for (const Answer& row : data[5])
        guild->coworkMissionUserDataList.push_back(ReadMission(row));
    guild->gIsEnterWhileRace = data[6].AsInt() == 1;

    s_GuildMissionData race{.gm_LeagueIndex = Number(data[1]),
                            .gm_LeaguePoint = Number(data[2]),
                            .gm_TotalMissionCnt = Number(data[3]),
                            .gm_JoinMissionCnt = Number(data[4]),
                            .guildMissionRefreshTime = guild->gIsEnterWhileRace
                                                           ? GameTimeManager::Instance()->g_ServerTime
                                                           : readInstant(data[7].AsText())};
    TakeOverMyMission(race);
    guild->coworkMissionData = race;
    guild->is_JoinedLeagueCowork = true;
}

void DBCallBack_GuidMission(const Answer& answer)
{
    constexpr int unchanged = 2520;
    const auto guild = HVGuildManager::Instance();
    const Answer& data = answer["data"];
    if (answer["retcd"].AsInt() == unchanged)
        guild->is_JoinedLeagueCowork = true;
    else if (data.empty())
    {
        guild->is_JoinedLeagueCowork = false;
        guild->coworkMissionData = {};
    }
    else
    {
        guild->gGuildScoreLeagueIdx = Number(data[1]);
        HearOfRace(data);
    }
    guild->is_LoadCoworkMissionList = true;
}

// --- Missions are taken, given up and fulfilled

s_CoworkMissionUserData MyMission(int mission, Instant end)
{
    const auto user = UserDataManager::Instance();
    return {.cm_Index = mission,
            .cm_MarkedUserID = Me(),
            .cm_MarkedUserName = user->NickName(),
            .cm_MarkecProfileIndex = user->ProfileIndex(),
            .cm_TotalCnt = coworkMissionInfoAllData.find(mission).cm_Count,
            .cm_Status = int(MissionStatus::Running),
            .cm_CompleteTime = end};
}

// The answer need not tell it.
Instant EndOfTaken(int mission, const Answer& told)
{
    const auto limit = std::chrono::minutes(coworkMissionInfoAllData.find(mission).cm_LimitTime);
    return told.AsText().empty() ? GameTimeManager::Instance()->g_ServerTime + limit : readInstant(told.AsText());
}

int ResultOfPick(const Answer& answer)
{
    const int64_t refused = answer["retcd"].AsInt();
    return int(refused != 0 ? refused : answer["data"][0].AsInt());
}

void DBCallBack_GildMissionPick(const Answer& answer)
{
    const auto guild = HVGuildManager::Instance();
    const Answer& pong = answer["pong"];
    const int mission = Number(pong[2]);
    if (ResultOfPick(answer) != 0)
        return;
    if (pong[3].AsInt() == int64_t(MissionPick::Take))
    {
        ++guild->coworkMissionData.gm_JoinMissionCnt;
        guild->SetMyMission(MyMission(mission, EndOfTaken(mission, answer["data"][1][0])));
        TellOfMission("GUILD_MISSION_START", mission);
    }
    else
    {
        guild->UpdateCoworkMissinUserData({.cm_Index = mission});
        guild->SetMyMission({});
    }
}

void DBCallBack_MyMission(const Answer& answer)
{
    constexpr auto patience = 5s; // the server's clock may be behind
    const auto guild = HVGuildManager::Instance();
    const Answer& data = answer["data"];
    if (data.empty())
        return guild->SetMyMission({});
    s_CoworkMissionUserData mission = MyMission(Number(data[0]), readInstant(data[1].AsText()));
    mission.cm_TotalCnt = Number(data[2]);
    mission.cm_DoingCnt = Number(data[3]);
    mission.cm_Status = Number(data[4]);
    EndIfLate(mission, patience);
    TellIfDone(mission);
    guild->SetMyMission(mission);
}

// --- The standing and its boxes

s_GuildMissionRankData ReadRank(const Answer& row, int place)
{
    s_GuildMissionRankData rank{.gm_GuildIndex = Number(row[0]),
                                .gm_GuildName = row[1].AsText(),
                                .gm_GuildMark = Number(row[2]),
                                .gm_GuildPoint = Number(row[4]),
                                .gm_ListOrder = place,
                                .gm_ServerRank = Number(row[5]),
                                .gm_MissionPassCheck = Number(row[6])};
    rank.gm_UserCostumList = NumbersIn(row[3]);
    return rank;
}

void DBCallBack_GuildMissionRank(const Answer& answer)
{
    constexpr int nobodyRaces = 2511;
    const auto guild = HVGuildManager::Instance();
    const int64_t code = answer["retcd"].AsInt();
    if (code != 0 && code != nobodyRaces)
        return;
    std::vector<s_GuildMissionRankData> ranks;
    for (const Answer& row : answer["data"])
        ranks.push_back(ReadRank(row, int(ranks.size()) + 1));
    if (code == nobodyRaces || !ranks.empty())
        guild->coworkMissionRankList = std::move(ranks);
}

// Where the reward's kind, value and amount begin at `place`.
s_CoworkGameRewardData ReadBox(const Answer& box, const Answer& reward, size_t place, bool isOpen)
{
    return {.cmr_Index = Number(box),
            .cmr_RewardItemData = {.reward_kind = e_RewardType(reward[place].AsInt()),
                                   .reward_value = Number(reward[place + 1]),
                                   .reward_amount = Number(reward[place + 2]),
                                   .rewardKey = isOpen}};
}

void DBCallBack_GuildMissionReward(const Answer& answer)
{
    const auto guild = HVGuildManager::Instance();
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    guild->coworkMissionRewardList.clear();
    for (const Answer& row : data[3])
        guild->coworkMissionRewardList.push_back(ReadBox(row[0], row, 1, row[4].AsInt() > 0));
    s_GuildMissionData& race = guild->coworkMissionData;
    race.gm_Reward_Rank = Number(data[1]);
    race.gm_Reward_LeagueIndex = Number(data[2]);
    const bool hasRank = race.gm_Reward_Rank > 0;
    race.gm_TotalRewardCnt = hasRank ? Number(data[4]) : 0;
    race.gm_takenRewardCnt = hasRank ? race.gm_TotalRewardCnt - Number(data[5]) : 0;
    guild->RecomputeRewardState(GuildFloor::Race);
}

int OpenedBox(const Answer& answer)
{
    const Answer& data = answer["data"];
    return data[1].empty() ? closedBox : Number(data[0]);
}

void DBCallBack_GuildMissionRewardCollect(const Answer& answer)
{
    const auto guild = HVGuildManager::Instance();
    const Answer& data = answer["data"];
    if (OpenedBox(answer) == closedBox)
        return;
    guild->UpdateGuildCoworkReward(ReadBox(data[0], data[1], 0, true));
    AddInvenItem(RewardIn(data[1]));
    guild->CoworkMissionDataTakenRewardAdd();
    guild->RecomputeRewardState(GuildFloor::Race);
}

void DBCallBack_GuildMissionMemberScore(const Answer& answer)
{
    const auto guild = HVGuildManager::Instance();
    guild->gGuildMemberScoreDataList.clear();
    for (const Answer& row : answer["data"])
        guild->gGuildMemberScoreDataList.push_back({.idx = row[0].AsInt(),
                                                    .name = row[2].AsText(),
                                                    .grade = Number(row[3]),
                                                    .lv = Number(row[1]),
                                                    .score = Number(row[7]),
                                                    .giveUp = Number(row[5]),
                                                    .successMission = Number(row[4]),
                                                    .maxMission = Number(row[6])});
}

} // namespace

PendingAnswer DBSend_GuildMission()
{
    const auto guild = HVGuildManager::Instance();
    guild->is_CallGuildMission = true;
    guild->is_LoadCoworkMissionList = false;
    return Send("guildmission", {RacingGuild(), Me(), cowork}, {.ping = {cowork}});
}

PendingAnswer DBSend_GuildMissionRank()
{
    return Send("guildmissionrank", {RacingGuild(), cowork}, {.ping = {cowork}});
}

PendingAnswer DBSend_GuildMissionReward()
{
    return Send("guildmissionreward", {RacingGuild(), cowork}, {.ping = {cowork}});
}

PendingAnswer DBSend_GuildMissionMemberScore(int guild, int league)
{
    return Send("missionmemberscore", {guild, league});
}

Pending<int> DBSend_GuildMissionPick(int mission, MissionPick pick)
{
    return {Send("guildmissionpick", {RacingGuild(), Me(), mission, pick}, {.ping = {mission, pick}}), ResultOfPick};
}

Pending<int> DBSend_GuildMissionRewardCollect(int box)
{
    return {Send("guildmissionrewardcollect", {cowork, box}), OpenedBox};
}

void DBSend_GuildMyMission()
{
    Send("mymission", {RacingGuild(), Me()});
}

void DBSend_GuildMyMissionDone(int mission)
{
    Send("mymissiondone", {RacingGuild(), Me(), mission});
}

PendingAnswer DBSend_GuildMissionRewardInfo(int league)
{
    return Send("missionfinreward", {league});
}

void DBSend_GuildMissionDispatch(int mission, int hero)
{
    Send("guildmissiondispatch", {RacingGuild(), Me(), mission, hero});
}

void DBSend_GuildMissionInit(int type)
{
    Send("guildmissioninit", {type});
}

void DBSend_GuildMissionFin(int type)
{
    Send("guildmissionfin", {type});
}

const ServerModes missionModes{
    {"guildmission",
     Script::Guild,
     DBCallBack_GuidMission,
     {.judgesItself = true, .accepted = {0, 2520}, .beginsWith = NoId}},
    {"guildmissionrank", Script::Guild, DBCallBack_GuildMissionRank, {.judgesItself = true, .beginsWith = NoId}},
    {"guildmissionreward", Script::Guild, DBCallBack_GuildMissionReward},
    {"missionmemberscore", Script::Guild, DBCallBack_GuildMissionMemberScore, {.beginsWith = NoId}},
    {"guildmissionpick",
     Script::Guild,
     DBCallBack_GildMissionPick,
     {.judgesItself = true, .accepted = {0, 2510, 2511, 2512, 2513}, .beginsWith = NoId, .target = {1}}},
    {"guildmissionrewardcollect", Script::Guild, DBCallBack_GuildMissionRewardCollect, {.target = {1}}},
    {"mymission", Script::Guild, DBCallBack_MyMission, {.beginsWith = NoId}},
    {"mymissiondone", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"missionfinreward", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"guildmissiondispatch", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"guildmissioninit", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"guildmissionfin", Script::Guild, nullptr, {.beginsWith = NoId}},
};

} // namespace quillhaven

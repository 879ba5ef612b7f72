#include "guild/raid/raid_requests.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/ui_panel_guild_raid.h"
#include "guild/raid/ui_panel_guild_raid_lobby.h"
#include "net/db_send_manager.h"
#include "net/number_answers.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

int RaidingGuild()
{
    return HVGuildManager::Instance()->userGuildData.guildIndex;
}

int RaidLeague() // as the server counts
{
    return HVGuildManager::Instance()->gGuildRaidLeague + 1;
}

int RaidGroup()
{
    return HVGuildManager::Instance()->gGuildRaidGroupIdx;
}

} // namespace

PendingAnswer DBSend_GuildRaidStageInfo()
{
    return Send("raidstageinfo", {RaidingGuild()});
}

PendingAnswer DBSend_GuildRaidStageEnter(int stage, const std::vector<int>& heroes, int attack, int grade, int timeCut)
{
    return Send("raidstageenter", {RaidingGuild(), RaidLeague(), RaidGroup(), stage, heroes, attack, grade, timeCut},
                {.ping = {grade}});
}

PendingAnswer DBSend_GuildRaidGroupRank()
{
    return Send("raidgrouprank", {RaidLeague(), RaidGroup(), RaidingGuild()});
}

PendingAnswer DBSend_GuildRaidGlobalRank()
{
    return Send("raidglobalrank", {RaidingGuild(), RaidLeague()});
}

PendingAnswer DBSend_GuildRaidHonor()
{
    return Send("raidhof", {RaidingGuild()});
}

PendingAnswer DBSend_GuildRaidScore()
{
    return Send("raidscore", {RaidingGuild()});
}

PendingAnswer DBSend_GuildRaidRewardInfo()
{
    return Send("raidfinreward", {RaidLeague()});
}

PendingAnswer DBSend_GuildRaidFinalReward()
{
    return Send("raidfinrewardinfo", {RaidingGuild()});
}

PendingAnswer DBSend_GuildRaidFinalRewardPick(int box)
{
    return Send("raidfinrewardpick", {RaidingGuild(), box});
}

namespace
{

// --- The stages

Instant TimeOrNow(const Answer& text)
{
    const std::string told = text.AsText();
    return told.empty() ? GameTimeManager::Instance()->g_ServerTime : readInstant(told);
}

sGuildRaidStageServerData ReadRaidStage(const Answer& row)
{
    constexpr size_t mostOthers = 6;
    const Answer &info = row[1], &attack = row[2];
    const int maxHP = std::max(Number(info[3]), 1);
    sGuildRaidStageServerData stage{.stageNum = Number(row[0]),
                                    .isFirstOpen = info[4].AsText().empty(),
                                    .raidTime = std::max(Number(info[5]), 1),
                                    .remainHP = attack.empty() ? maxHP : Number(attack[1]),
                                    .maxHP = maxHP,
                                    .guildPoint = Number(info[2]),
                                    .myGuildPeople = Number(attack[4]),
                                    .myCharIdxList = NumbersIn(attack[3]),
                                    .guildCharIdxList = NumbersIn(attack[2]),
                                    .rewardDataList = RewardsIn(info[1]),
                                    .firstOpenTime = readInstant(info[0].AsText()),
                                    .nextOpenTime = TimeOrNow(info[4]),
                                    .currentRaidTime = TimeOrNow(attack[0]),
                                    .clearData = {Number(info[6][0])}};
    stage.guildCharIdxList.resize(std::min(stage.guildCharIdxList.size(), mostOthers));
    for (const Answer& one : row[3])
        stage.stageTop3DataList.push_back({Number(one[0]), Number(one[1]), one[2].AsText()});
    return stage;
}

// What a monster had belongs to the player by now, even if they have left the raid before they hear of it.
void LearnRaidStages(const Answer& rows)
{
    constexpr int brings = 2; // something to the player
    auto& stages = HVGuildManager::Instance()->gGuildRaidStageServerDataList;
    const auto raid = FindOpenScreen<UIPanelGuildRaid>();
    stages.clear();
    for (const Answer& row : rows)
    {
        const sGuildRaidStageServerData& stage = stages.emplace_back(ReadRaidStage(row));
        if (stage.clearData.myClearCheck != brings)
            continue;
        if (raid)
            raid->RememberClear(stage);
        else
            TakeSpoils(stage);
    }
}

void LearnRaidPoints(const Answer& points, const Answer& participation)
{
    const auto guild = HVGuildManager::Instance();
    guild->gGuildRaidPoint = Number(points[0]);
    guild->gPersonalRaidPoint = Number(points[1]);
    if (participation.empty())
        return;
    guild->gPersonalParticipatePoint = Number(participation[0]);
    sGuildRaidParticipateRewardData steps;
    for (const Answer& step : participation[1])
    {
        steps.stepPointList.push_back(Number(step[0]));
        steps.rewardDataList.push_back(RewardIn(step[1]));
        steps.rewardAcceptList.push_back(Number(step[2]));
    }
    guild->gGuildRaidParticipateRewardData = std::move(steps);
}

void DBCallBack_GuildRaidStageInfo(const Answer& answer)
{
    const Answer& data = answer["data"];
    const auto guild = HVGuildManager::Instance();
    guild->gGuildRaidLeague = Number(data[0][0]) - 1;
    guild->gGuildRaidGroupIdx = Number(data[0][1]);
    guild->gGuildRaidInstantDonePercent = float(data[0][2].AsInt());
    LearnRaidPoints(data[1], data[3]);
    LearnRaidStages(data[2]);
}

// The heroes come even if the player has turned away meanwhile.
void DBCallBack_GuildRaidStageEnter(const Answer& answer)
{
    const Answer& data = answer["data"];
    LearnRaidPoints(data[0], data[2]);
    LearnRaidStages(data[1]);
    if (const auto lobby = FindScreen<UIPanelGuildRaidLobby>())
        lobby->CallBackEnterCharacter(Number(answer["pong"][1]));
}

bool WasFightOn(const Answer& answer)
{
    return answer["retcd"].AsInt() == 0;
}

void DBCallBack_GuildRaidStageInstantDone(const Answer& answer)
{
    if (WasFightOn(answer))
        UserDataManager::Instance()->SpendCash(answer["data"][0].AsInt());
}

// --- The rewards

void DBCallBack_GuildRaidFinalReward(const Answer& answer)
{
    const Answer& data = answer["data"];
    sGuildRaidRewardData rewards{Number(data[0]), Number(data[1]), {}};
    for (const Answer& row : data[2])
        rewards.rewardBoxDataList.push_back({.boxIdx = Number(row[0]),
                                             .openCheck = Number(row[4]),
                                             .rewardItemData = {.reward_kind = e_RewardType(row[1].AsInt()),
                                                                .reward_value = Number(row[2]),
                                                                .reward_amount = Number(row[3])}});
    HVGuildManager::Instance()->gGuildRaidRewardData = std::move(rewards);
}

void DBCallBack_GuildRaidFinalRewardPick(const Answer& answer)
{
    AddInvenItem(RewardIn(answer["data"][1]), {.IsNetLock = true});
}

std::optional<size_t> GivenStep(const Answer& answer)
{
    constexpr int isGiven = 1;
    const auto& steps = HVGuildManager::Instance()->gGuildRaidParticipateRewardData.stepPointList;
    const auto step = std::ranges::find(steps, answer["pong"][1].AsInt());
    if (answer["data"][0].AsInt() != isGiven || step == steps.end())
        return {};
    return step - steps.begin();
}

std::optional<s_RewardItemData> GivenFor(const Answer& answer)
{
    const auto step = GivenStep(answer);
    if (!step)
        return {};
    return HVGuildManager::Instance()->gGuildRaidParticipateRewardData.rewardDataList[*step];
}

void TakeUnseen(const std::optional<s_RewardItemData>& reward)
{
    if (reward)
        AddInvenItem(*reward, {.IsNetLock = true});
}

void DBCallBack_GuildRaidParticipateReward(const Answer& answer)
{
    if (const auto step = GivenStep(answer))
        HVGuildManager::Instance()->gGuildRaidParticipateRewardData.rewardAcceptList[*step] = 1;
}

} // namespace

Pending<std::optional<s_RewardItemData>> DBSend_GuildRaidParticipateReward(int stepPoints)
{
    return {Send("raidjoinreward", {RaidingGuild(), stepPoints}, {.ping = {stepPoints}}), GivenFor, TakeUnseen};
}

const ServerModes raidModes{
    {"raidstageinfo", Script::Guild, DBCallBack_GuildRaidStageInfo},
    {"raidstageenter", Script::Guild, DBCallBack_GuildRaidStageEnter},
    {"raidstageinstantdone", Script::Guild, DBCallBack_GuildRaidStageInstantDone, {.judgesItself = true}},
    {"raidgrouprank", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"raidglobalrank", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"raidhof", Script::Guild},
    {"raidscore", Script::Guild},
    {"raidfinreward", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"raidfinrewardinfo", Script::Guild, DBCallBack_GuildRaidFinalReward},
    {"raidfinrewardpick", Script::Guild, DBCallBack_GuildRaidFinalRewardPick},
    {"raidjoinreward", Script::Guild, DBCallBack_GuildRaidParticipateReward},
};

Pending<bool> DBSend_GuildRaidInstantDone(int stage)
{
    return {Send("raidstageinstantdone", {RaidingGuild(), stage}), WasFightOn};
}

// --- The places

std::vector<sGuildRaidRankData> RaidRanksIn(const Answer& rows)
{
    std::vector<sGuildRaidRankData> guilds;
    for (const Answer& row : rows)
        guilds.push_back({.guildIdx = Number(row[2]),
                          .guildName = row[3].AsText(),
                          .guildMark = Number(row[4]),
                          .raidPoint = Number(row[1]),
                          .rank = Number(row[0]),
                          .userCostumeList = NumbersIn(row[5])});
    return guilds;
}

sGuildRaidGlobalData RaidPlaceIn(const Answer& row)
{
    return {.rank = Number(row[0]),
            .guildName = row[3].AsText(),
            .guildIdx = Number(row[2]),
            .point = Number(row[1]),
            .guildMark = Number(row[4])};
}

std::vector<sGuildRaidGlobalData> RaidPlacesIn(const Answer& rows)
{
    std::vector<sGuildRaidGlobalData> guilds;
    for (const Answer& row : rows)
        guilds.push_back(RaidPlaceIn(row));
    return guilds;
}

std::vector<sGuildRaidScoreData> RaidScoresIn(const Answer& rows)
{
    std::vector<sGuildRaidScoreData> members;
    for (const Answer& row : rows)
        members.push_back({.idx = row[0].AsInt(),
                           .name = row[1].AsText(),
                           .grade = Number(row[3]),
                           .lv = Number(row[2]),
                           .point = Number(row[4]),
                           .totalPeopleCount = Number(row[5]),
                           .totalStageCount = Number(row[6])});
    return members;
}

std::vector<sGuildRaidRewardInfoData> RaidRewardsIn(const Answer& rows)
{
    std::vector<sGuildRaidRewardInfoData> places;
    for (const Answer& row : rows)
        places.push_back({Number(row[0]), Number(row[1]), Number(row[2])});
    return places;
}

} // namespace quillhaven

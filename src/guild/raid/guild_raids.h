// The guild manager's part for raids: eight monsters, and who has done what to them.
#pragma once

#include <string>
#include <vector>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_UserHeroData;

struct sGuildRaidMapTop3Data
{
    int rank = 0, attackPoint = 0;
    std::string memberName;
};

struct sGuildRaidStageClearData
{
    int myClearCheck = 0; // 0: not cleared, 2: the player hasn't seen yet what it has brought
};

// A stage as it stands.
struct sGuildRaidStageServerData
{
    int stageNum = 0;
    bool isFirstOpen = false; // it has yet to open for the first time
    int raidTime = 0;         // seconds that an attack lasts
    int remainHP = 0, maxHP = 1;
    int guildPoint = 0; // that it is worth
    int myGuildPeople = 0;
    std::vector<int> myCharIdxList, guildCharIdxList; // who fights there now
    std::vector<s_RewardItemData> rewardDataList;
    std::vector<sGuildRaidMapTop3Data> stageTop3DataList;
    Instant firstOpenTime, nextOpenTime;
    Instant currentRaidTime; // when the player's heroes are done
    sGuildRaidStageClearData clearData;
};

// Boxes at a raid's end, and keys for some of them.
struct sGuildRaidRewardBoxData
{
    int boxIdx = 0;
    int openCheck = 0; // 1: it is open
    s_RewardItemData rewardItemData;
};

struct sGuildRaidRewardData
{
    int totalKeyCount = 0, remainKeyCount = 0;
    std::vector<sGuildRaidRewardBoxData> rewardBoxDataList;
};

// For taking part: each step has an entry in every list.
struct sGuildRaidParticipateRewardData
{
    std::vector<int> stepPointList;
    std::vector<s_RewardItemData> rewardDataList;
    std::vector<int> rewardAcceptList; // 1: taken
};

struct sGuildRaidRankData
{
    int guildIdx = 0;
    std::string guildName;
    int guildMark = 0, raidPoint = 0, rank = 0;
    std::vector<int> userCostumeList;
};

struct sGuildRaidScoreData
{
    int64_t idx = 0;
    std::string name;
    int grade = 0, lv = 0, point = 0, totalPeopleCount = 0, totalStageCount = 0;
};

struct sGuildRaidGlobalData
{
    int rank = 0;
    std::string guildName;
    int guildIdx = 0, point = 0, guildMark = 0;
};

// A raid of the past, with its best guilds.
struct sGuildRaidHonorData
{
    int round = 0;
    std::string date;
    std::vector<sGuildRaidGlobalData> guilds;
};

struct sGuildRaidRewardInfoData
{
    int rank = 0, rewardAmount = 0, gradeCheck = 0; // 1: up a league, -1: down
};

class GuildRaids
{
public:
    std::vector<sGuildRaidStageServerData> gGuildRaidStageServerDataList;
    sGuildRaidRewardData gGuildRaidRewardData;
    sGuildRaidParticipateRewardData gGuildRaidParticipateRewardData;
    int gGuildRaidPoint = 0, gPersonalRaidPoint = 0, gPersonalParticipatePoint = 0;
    int gGuildRaidLeague = -1; // from 0; the server counts from 1
    int gGuildRaidGroupIdx = -1;
    float gGuildRaidInstantDonePercent = 0;

    const sGuildRaidStageServerData& GetRaidStageServerData(int stage) const; // empty where there is none
    void RaiseMonster(int stage);                                             // it stands there again, at full strength
    void EndAttack(int stage);                                                // the player's heroes are home
    void AllRaidListClear();

    // When it is played
    bool RaidEndTimeCheck() const;                      // it is over
    bool RaidNextStartTimeCheck() const;                // and the next one has begun
    bool IsGuildRaidCalculating(bool isShowUI = false); // the server counts what has come of the last one: its screens
                                                        // close, and with `isShowUI` the player hears why
    void RaidMainClose(bool isShowUI);

    // What the player's heroes are good for there
    int GetGuildRaidPersonalHP() const; // the strength that earns the best grade
    int HeroSkillTimeReducePercent(const s_UserHeroData&) const;
    int HeroSkillTimeReduceAbsolute(const s_UserHeroData&) const; // seconds
    int HeroSkillAttackPercent(const s_UserHeroData&) const;

    void OpenRewardBox(int box); // with one of the keys
};

void TellOfRaid(int text); // it slides across the screen

} // namespace quillhaven

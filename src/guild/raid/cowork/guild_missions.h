// The guild manager's part for the race: missions that members take on in their towns, and points for the guild.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "data/reward_item.h"
#include "engine/sequence.h"
#include "engine/time_values.h"
#include "guild/guild_records.h"
#include "guild/guild_tables.h"

namespace quillhaven
{

inline constexpr int raceHerald = 1002; // who tells of it, see Character.json

enum class MissionStatus
{
    Open,
    Running,
    Succeeded,
    Failed,
    Seen, // the player knows how it ended
};

struct s_GuildMissionData
{
    int gm_LeagueIndex = 0; // from 1; 0: in none
    int gm_LeaguePoint = 0;
    int gm_TotalMissionCnt = 0, gm_JoinMissionCnt = 0; // that the guild may take, and has taken
    int gm_TotalRewardCnt = 0, gm_takenRewardCnt = 0;  // boxes of the last race
    int gm_Reward_Rank = 0, gm_Reward_LeagueIndex = 0;
    Instant guildMissionRefreshTime; // of the board

    int League() const // of the race that is on, or of the last one
    {
        return std::max(gm_LeagueIndex >= 1 ? gm_LeagueIndex : gm_Reward_LeagueIndex, 1);
    }
};

// A mission on the board, and who has taken it.
struct s_CoworkMissionUserData
{
    int cm_Index = 0;
    int64_t cm_MarkedUserID = 0; // 0: nobody
    std::string cm_MarkedUserName;
    int cm_MarkecProfileIndex = 0;
    int cm_TotalCnt = 0, cm_DoingCnt = 0;
    int cm_Status = 0;       // see MissionStatus
    Instant cm_CompleteTime; // not set: there is no hurry

    bool IsLate(Instant now) const
    {
        return cm_Status == int(MissionStatus::Running) && cm_CompleteTime.isSet() && cm_CompleteTime <= now;
    }
};
std::string TimeLeftOf(const s_CoworkMissionUserData&); // empty when there is no hurry

struct s_GuildMissionRankData
{
    int gm_GuildIndex = 0;
    std::string gm_GuildName;
    int gm_GuildMark = 0;
    std::vector<int> gm_UserCostumList; // of who runs for it
    int gm_GuildPoint = 0;
    int gm_rank = 0;
    int gm_moton_state = 0; // how it is shown
    float gm_StartTime = 0, gm_AccelSpeed = 1;
    int gm_ListOrder = 0, gm_ServerRank = 0;
    int gm_MissionPassCheck = 0; // not 0: out of competition
};

// A box of the last race. It is open once the reward's `rewardKey` isn't 0.
struct s_CoworkGameRewardData
{
    int cmr_Index = 0;
    s_RewardItemData cmr_RewardItemData;
};

struct sGuildMissionRewardInfo
{
    int rank = 0, keyAmount = 0, grade = 0; // 1: up a league, -1: down
};

struct s_GuildMemberScoreData
{
    int64_t idx = 0;
    std::string name;
    int grade = 0, lv = 0, score = 0, giveUp = 0, successMission = 0, maxMission = 0;
};

// Once time has run out: the server may have counted what the game hasn't heard of yet.
Sequence HearHowMyMissionEnded();

class GuildMissions
{
public:
    s_GuildMissionData coworkMissionData;
    s_CoworkMissionUserData myCoworkMissionUserData; // the player's own, while its taker is set
    s_CoworkMissionInfoData myCoworkMissionInfoData;
    std::vector<s_CoworkMissionUserData> coworkMissionUserDataList; // the board
    std::vector<s_GuildMissionRankData> coworkMissionRankList;
    std::vector<s_CoworkGameRewardData> coworkMissionRewardList;
    std::vector<s_GuildMemberScoreData> gGuildMemberScoreDataList;

    int gCurrentRaceType = -1; // from 0; -1: none
    bool gIsEnterWhileRace = false;
    bool gIsMissionExceptionTime = false; // nobody knows when the next one begins

    bool is_CallGuildMission = false;
    bool is_LoadCoworkMissionList = false;
    bool is_JoinedLeagueCowork = false; // the guild takes part in the race that is on
    int check_PlaySwimTab = 0;          // 1: the race is shown, 2: the player has left it

    // The server counts what has come of the last race: nobody may ask about it, and its screen closes. The player is
    // told with `isShowUI`.
    bool IsGuildMissionCalculating(bool isShowUI = false);
    void UpdateMyMissionUI(int kind); // what the player has done may count for the guild

    // The board
    s_CoworkMissionUserData GetCoworkUserAllDataByIndex(int mission) const;     // empty where it isn't there
    s_CoworkMissionUserData GetJoinedCoworkMissionByUserID(int64_t user) const; // which they are running
    bool Is_JoinedCoworkMissionByUserID(int64_t user) const;
    void UpdateCoworkMissinUserData(const s_CoworkMissionUserData&);

    // The player's own is the same on the board and on the HUD. An empty one: they have none.
    void SetMyMission(const s_CoworkMissionUserData&);

    // Boxes of the last race
    bool Is_GuildMissionReward() const; // some wait
    bool IsRestCoworkRewardItem() const;
    void CoworkMissionDataTakenRewardAdd() { ++coworkMissionData.gm_takenRewardCnt; }
    void UpdateGuildCoworkReward(const s_CoworkGameRewardData&);
    void RecomputeRewardState(GuildFloor); // once all are open, none wait any more
    void UserFloorDataRewardChange(int state, GuildFloor);

    // On the guild's house in the town
    bool is_UpdateMissionRewardIcon = false;
    int myMissionCheckState = 0;
    bool isMissionOpenAlert = false;
    void ShowMissionRewardIcon();
    void ShowMissionOpenIcon();
    void DeleteMissionRewardIcon();

private:
    int searchedUnits = 0; // among so many there was no house for the guild
    Running Co_MissoinCheckSystem, closingScreen;
};

} // namespace quillhaven

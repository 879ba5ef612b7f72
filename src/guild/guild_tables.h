// The guild's house and ranks, its tasks in common, its leagues, and the monsters that it fights.
#pragma once

#include "data/table.h"

namespace quillhaven
{

// What a level of the guild allows.
struct s_GuildNowlevelData
{
    int wareHouseMax = 0, oepnFloorMax = 0;

    static void columns(Columns<s_GuildNowlevelData>&);
};

struct s_GuildData
{
    std::vector<std::string> userTypeNameList;          // by a member's rank
    std::vector<s_GuildNowlevelData> guildNowlevelData; // by level, from 1

    static void columns(Columns<s_GuildData>&);
};
extern Table<s_GuildData> gameGuildData;

inline const s_GuildData& GameGuildData()
{
    return gameGuildData.first();
}

struct s_GuildFloorData
{
    int floorIndex = 0;
    int floorCharIndex = 0; // who stands there
    std::string floorImg, floorIcon, floorName, floorDesc;

    static void columns(Columns<s_GuildFloorData>&);
};
extern Table<s_GuildFloorData> guildFloorAllDataList;

// A task that a member takes on for all.
struct s_CoworkMissionInfoData
{
    int cm_Index = 0, cm_Level = 0;
    std::string cm_Title, cm_Icon;
    int cm_LimitTime = 0;          // minutes
    int cm_Reward = 0;             // points for the guild
    int cm_Kind = 0, cm_Value = 0; // what counts, see eMissionKind, and of which
    int cm_Count = 0;              // how often

    static void columns(Columns<s_CoworkMissionInfoData>&);
};
extern Table<s_CoworkMissionInfoData> coworkMissionInfoAllData;

struct s_GuildLeagueData
{
    int gl_Rank = 0;
    std::string gl_Name, gl_iconName;
    int gl_M_Count = 0, gl_Key_Count = 0;

    static void columns(Columns<s_GuildLeagueData>&);
};
extern Table<s_GuildLeagueData> guildLeagueAllData;

// A stage of the raid.
struct sGuildRaidStageData
{
    int stageNum = 0;
    std::string stageBossName, bossTexName, backTexName;
    int stageClass = 0;                  // the job of the heroes who may take part
    std::vector<int> stageQualification; // what they need to be worth, by league

    static void columns(Columns<sGuildRaidStageData>&);
};
extern Table<sGuildRaidStageData> gGuildRaidStageDataList;

// The monsters of a stage. Each has an entry in every list, at the same place.
struct sGuildRaidMonsterData
{
    int stageNum = 0;
    vec3 uiPos{0, 0, -1000};
    std::vector<int> monsterIdxList;
    std::vector<std::string> monsterNameList;
    std::vector<vec3> monsterPosList, monsterRotList, monsterScaleList;
    std::vector<std::string> idleAniList, attackAniList, deathAniList;
    std::vector<std::string> particleList;
    std::vector<vec3> particlePosList, particleRotList, particleScaleList;

    static void columns(Columns<sGuildRaidMonsterData>&);
};
extern Table<sGuildRaidMonsterData> gGuildRaidMonsterDataList;

// Where heroes stand in a stage: the player's own, and those of the other members. Again, the lists go together.
struct sGuildRaidCharacterData
{
    int stageNum = 0;
    std::vector<vec3> myCharPosList, myCharRotList, myCharScaleList;
    std::vector<std::string> myCharIdleAniList, myCharAttackAniList, myCharDeathAniList;
    std::vector<vec3> charPosList, charRotList, charScaleList;
    std::vector<std::string> charIdleAniList, charAttackAniList, charDeathAniList;

    static void columns(Columns<sGuildRaidCharacterData>&);
};
extern Table<sGuildRaidCharacterData> gGuildRaidCharacterDataList;

// How much the player stands in a raid.
struct sGuildRaidPersonalHP
{
    int idx = 0;             // the player's level
    std::vector<int> hpList; // by league

    static void columns(Columns<sGuildRaidPersonalHP>&);
};
extern Table<sGuildRaidPersonalHP> gGuildRaidPersonalHPDataList;

} // namespace quillhaven

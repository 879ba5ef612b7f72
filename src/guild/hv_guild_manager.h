// The player's guild: its floors, its trade, its raids.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

struct s_UserHeroData;

struct s_UserGuildFloorData
{
    int floorIndex = 0;
    std::string nowPlayStartTime, nowPlayEndTime, nextPlayEndTime; // "yyMMddHHmmss"
};

class HVGuildManager : public HVSingleton<HVGuildManager>
{
public:
    struct
    {
        int guildIndex = 0; // 0: in no guild
        std::vector<s_UserGuildFloorData> userFloorData;
    } userGuildData;

    struct FoundGuild
    {
        int joinCheck = 0; // 1: the player has asked to join it
    };
    std::vector<FoundGuild> guildSearchData;

    struct
    {
        int64_t cm_MarkedUserID = 0; // below 1: the player has no mission
    } myCoworkMissionUserData;
    int gGuildDonationPercent = 0;
    int GetGuildBuff(int /*kind*/) const { return 0; }                    // percent
    int HeroSkillAttackPercent(const s_UserHeroData&) const { return 0; } // that its skills add in a raid
    bool IsGuildMissionCalculating() const { return false; }
    s_UserGuildFloorData GetUserFloorDataByFloorIndex(int /*floor*/) const { return {}; }

    bool is_LoadMyTradeData = false, is_LoadTradeMList = false;

    void UpdateMyData(int /*reason*/) {}
    void UpdateMyMissionUI(int /*kind*/) {} // what the player has done may count for the guild
    void AllRaidListClear() {}
    void TouchGuildObject() {} // its house in the town
    void CheckGuildMaster() {} // tells a player who has become the master
};

} // namespace quillhaven

// The player's guild. What belongs to one of its features stands in a base class of its own, in the feature's folder.
#pragma once

#include "core/singletons.h"
#include "guild/goods/guild_goods.h"
#include "guild/people/guild_people.h"
#include "guild/raid/cowork/guild_missions.h"
#include "guild/raid/guild_raids.h"
#include "guild/ranks/guild_ranks.h"

namespace quillhaven
{

struct FieldUnit;

// One of the guild's messages. The server's codes are others.
enum GuildPopUp
{
    SettingsSaved = 3,
    JoinedGuild = 10,
    JoinRefused = 11, // and the three after it, by what the server says
    HasGuild = 13,
    AskedToJoin = 15,
    LevelTooLow,
    NameTooShort,
    HasToWait, // before the player may join again
    GuildNameTaken = 35,
};

class HVGuildManager : public HVSingleton<HVGuildManager>,
                       public GuildPeople,
                       public GuildGoods,
                       public GuildRanks,
                       public GuildMissions,
                       public GuildRaids
{
public:
    s_UserGuildData userGuildData;
    s_GuildOutData userGuildOutData;
    int gContentsLockTime =
        0; // seconds at the end of a race or a raid, and before the next, in which the server counts

    s_UserGuildFloorData GetUserFloorDataByFloorIndex(int floor) const; // empty where the guild has none
    s_UserGuildFloorData FloorOf(GuildFloor floor) const { return GetUserFloorDataByFloorIndex(int(floor)); }
    void AddUserFloorData(const s_UserGuildFloorData&);
    void UserFloorDataMemberChange(const std::string& memberName, int floor);
    bool IsFloorSettling(const s_UserGuildFloorData&) const;
    Instant NextOpening(int floor) const;
    static constexpr double clocksDiffer = 2; // seconds: who asks sooner may hear that points are still counted
    std::string GetPositionNameByUserTypeIndex(int grade) const;

    void UpdateGuildInfo(const s_UserGuildData&); // how it presents itself
    void UpdateMyHelpCount(int helpCnt) { userGuildData.userTradeHelpCnt = helpCnt; }
    void GuildOut() { userGuildData.guildIndex = 0; }
    void ComputeRejoinTime();
    void ClearGameAlert();
    Instant toldGame;                                  // the end of the one that the player has heard of
    int GetGuildBuff(int /*kind*/) const { return 0; } // percent

    // The ways in
    void AlertCheck(const FieldUnit& house); // the player has touched it, or its balloon
    void TouchGuildObject();
    bool MustSeeGame(const FieldUnit& house) const;
    void OpenGameAlert();
    void OpenGuildMainUI();
    void OpenGuildPopUp(int popUpType);     // see GuildPopUp
    void OpenGuildMainPopUp(int popUpType); // the same over its main screen
    void VisitMemberHome(const s_GuildMListData&);

    bool hasJustJoined = false; // and the members are yet to be greeted

    // The player has been let in, perhaps while they were in another town.
    bool isJoinOkAlert = false, isJoinOkAlertSave = false;

    void on_update() override;

private:
    void ShowBlessing();
    void JoinOkPopUp();
    void Button_Join_OK();

    double guildSecond = 0, joinOkAlerSecond = 0;
};

std::string MemberCountText(const s_UserGuildData&); // and how many ask to be let in
std::string GuildMarkSprite(int mark);
std::string GradeMark(int grade);       // a picture; none for a member
std::string RankedGradeMark(int grade); // where each has one
std::string GradeTitle(int grade);

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::HVGuildManager>();

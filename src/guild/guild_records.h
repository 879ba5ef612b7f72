// What the server tells of guilds, their members and what these do for one another.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

// What is played on a floor of the guild's house, by its `floorIndex`.
enum class GuildFloor
{
    Trade = 3,
    Race,
    Blessing,
    Raid,
};

enum class GuildGrade
{
    Asks = -1, // to be let in
    Member,
    Master,
    SubMaster,
};

struct s_UserGuildFloorData
{
    int floorIndex = 0;
    int floorLevel = 0; // 0: closed
    std::string floorMember;
    // "yyMMddHHmmss"
    std::string nowPlayStartTime, nowPlayEndTime, nextPlayStartTime, nextPlayEndTime;
    int nowRewardState = 0; // 1: rewards wait there; of the blessing it is the percent
};

struct s_UserGuildData
{
    int guildIndex = 0; // 0: the player is in no guild
    int userGrade = 0;  // see GuildGrade
    std::string guildName;
    int guildMark = 0; // 1 to 7
    int guildMember = 0, guildMemberMax = 0;
    int guilReqtMember = 0;       // who ask to be let in
    std::string guildNotice;      // for members
    std::string guildIntroNotice; // for everybody
    int guildJoinType = 0;        // 2: anybody may join, 1: by approval
    int guildJoinLv = 0;
    int guildMainLang = 0;
    std::vector<s_UserGuildFloorData> userFloorData;
    int userTradeHelpCnt = 0; // how often the player may still help others today
    int guildLevel = 1;       // a position in the table of levels, from 1

    bool IsLed() const // by the player, who may change what belongs to all
    {
        return userGrade == int(GuildGrade::Master) || userGrade == int(GuildGrade::SubMaster);
    }
};

// That the player has left a guild, and what goes on in others meanwhile.
struct s_GuildOutData
{
    int guildOutCnt = 0; // 0: they may join at once
    Instant rejoin_CompleteTime;
    Duration rejoin_RestTime;
    int nextJoinCnt = 0, nextJoinTime = 0; // seconds to wait after the next time
    bool isShowGameAlert = false;          // guilds play for rewards
    Instant game_StartTime, game_EndTime;
};

// A guild, or a member, in lists and rankings.
struct s_GuildListData
{
    int64_t id = 0;
    int level = 0, rank = 0, gold = 0, beforeRank = 0;
    int totalMember = 0, nowMember = 0;
    int grade = 0, afterDay = 0; // days since they were here
    int guildPoint = 0, guildMarkNum = 0;
    std::string name, socialId;
    int joinCheck = 0; // see JoinState
    int guildMSTLevel = 0;
    std::string guildMSTNickName, introNotice;
    int joinLevel = 0;
};

enum class JoinState // of a guild that is found
{
    Closed,
    ByApproval,
    Open,
    Asked,
};

struct s_GuildMListData
{
    int64_t userid = 0;
    int userlevel = 0;
    std::string username;
    std::string connectDay; // when they were last here, in words
    int usergrade = 0;      // see GuildGrade
    int userNew = 0;
    int joinState = 0; // 10: a member, 0: asks to be let in
    int missionClearCount = 0, tradeHelpCount = 0, donationCount = 0;
};

// What a member asks the others for.
struct s_TradeMemberData
{
    int64_t userid = 0;
    std::string username;
    int mtrlIndex = 0; // 0: nothing
    int mtrlCount = 0, get_mtrlCount = 0;
    std::string next_askTime; // "yyMMddHHmmss", of the player's own: when it may change for free, or a new one may come
    int get_state = 0;        // 1: collected
    int order_state = 0;      // of the player's own: see TradeState
    int useMyOrder = 0;       // 1: the player's own
    int64_t orderTime = 0;    // of others, as the server knows it
};

enum class TradeState
{
    Unknown, // just told by the server
    None,
    Open,
    Full,
    Collected,
};

// What came of a gift, or of collecting.
struct s_TradeAcceptData
{
    int gt_mtrlIndex = 0, gt_mtrlCount = 0;
    int take_xp = 0, take_gold = 0;
    int help_cnt = 0; // that are left today
    std::string next_askTime;
    int retun_code = 0;
};

// Kinds of lines in the chat. Where one comes with more than words, its data says what.
enum class eChatType
{
    NORMAL,
    ENTER_CHAT,
    EXIT_CHAT,
    ENTER_GUILD,
    EXIT_GUILD,
    TRADE,
    WHALE_HELP,
    ELEPHANT_HELP,
    TRADE_HELP_DELETE,
    EMOTICON,
    SWIMMING_COMPETITION,
    MARATHON_COMPETITION,
    ROWING_COMPETITION,
    PREPARE_COMPETITION,
    COMPETITION_OFF,
    BLESS_START,
    BLESS_END,
    BLESS_UPGRADE,
    RAID_START,
    RAID_END,
    BATTLE_PASS,
};

struct s_chatData
{
    int64_t chatUserId = 0;
    std::string chatNickName, chatData;
    eChatType chatKind = eChatType::NORMAL;
    int chatUserLv = 0;
    int chatLineNum = -1;  // of a board's row that asks for help
    int chatMtrlCount = 0; // given so far
    int64_t chatIdx = 0;   // by which the server knows it
};

} // namespace quillhaven

// The guilds of this server, and what their members do. The members are the people of neighbours.h: they have faces,
// towns and habits. What a guild is to a player stands in that player's own account, so two players never meet in one.
//
// A mode about the guild asks for it with enterGuild(), by which its members have done what they would have done since
// the last time:
//
//     const Guild& guild = enterGuild(request);
//     Wheatfield& field = ofGuild<Wheatfield>(request.player);
//
// What they do in a feature, and what the feature tells of its floor, it lists beside its modes, see MemberWork and
// FloorNews.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/listed.h"
#include "guild/guild_records.h"
#include "server/modes.h"
#include "server/neighbours.h"

namespace quillhaven
{

inline constexpr int openToAll = 2; // joinType: or the master decides

// One that stands without the player
struct StandingGuild
{
    int number = 0, mark = 1;
    Words name, intro, notice;
    std::string language = "EN";
    int joinType = openToAll, joinLevel = 10; // as in s_UserGuildData
    int seats = 20;
    std::vector<int64_t> members;       // the master first
    std::string since = "250101000000"; // it has done so
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(StandingGuild, number, mark, name, intro, notice, language, joinType,
                                                joinLevel, seats, members, since)

    bool isFull() const { return int(members.size()) >= seats; }
};

// See the table "server/guilds".
const std::vector<StandingGuild>& standingGuilds(const Folder& tables);
const StandingGuild* findStandingGuild(int number, const Folder& tables);

// Those that the player has left are as they were then, also the ones of their own founding.
struct FormerGuilds
{
    static constexpr auto part = "formerGuilds";
    std::map<int, StandingGuild> byNumber;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(FormerGuilds, byNumber)
};

// All that this player knows, the former ones first
std::vector<const StandingGuild*> guildsAround(Account&, const Folder& tables);
const StandingGuild* findGuildAround(Account&, int number, const Folder& tables);

struct Applicant
{
    int64_t guid = 0;
    std::string since;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Applicant, guid, since)
};

struct MemberDeeds // that the list of members shows
{
    int missions = 0, helps = 0, gifts = 0;
    std::string last; // when they were here
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(MemberDeeds, missions, helps, gifts, last)
};

// The player's own
struct Guild
{
    static constexpr auto part = "guild";

    int number = 0; // 0: none
    std::string name, notice, intro, language = "EN";
    int mark = 1, joinType = openToAll, joinLevel = 10, seats = 20;
    int64_t master = 0, subMaster = 0;
    int64_t knownMaster = 0;                  // by the player
    std::vector<int64_t> members;             // besides the player
    std::map<int64_t, std::string> newcomers; // since when they have been here
    std::map<int64_t, MemberDeeds> deeds;     // the player's, too
    std::vector<Applicant> applicants;
    std::string joined;           // by the player
    std::string seen;             // up to when its members have acted
    std::vector<std::string> log; // of what has happened, each with its time before it
    int64_t ahead = 0;            // seconds by which developers have brought its games nearer

    // Of a player without one
    std::map<int, std::string> requests; // to be let in, and since when
    bool isAccepted = false;             // what the player doesn't know yet
    int departures = 0;
    std::string freeFrom; // when they may join again
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Guild, number, name, notice, intro, language, mark, joinType, joinLevel,
                                                seats, master, subMaster, knownMaster, members, newcomers, deeds,
                                                applicants, joined, seen, log, ahead, requests, isAccepted, departures,
                                                freeFrom)

    GuildGrade gradeOf(int64_t who) const;
    bool isLedBy(int64_t who) const { return gradeOf(who) != GuildGrade::Member; }
    Duration absenceOf(int64_t who) const;

    MemberDeeds& deedOf(int64_t who) // who is here for it
    {
        MemberDeeds& theirs = deeds[who];
        theirs.last = seen;
        return theirs;
    }
};

Guild& enterGuild(const Request&); // with number 0 where the player is in none

void joinGuild(Account&, const StandingGuild&); // whatever it asks for
void foundGuild(Account&, Guild founded);       // who comes with its name and looks
void leaveGuild(Account&, const Folder& tables);
Duration waitAfterDepartures(int count);            // until the player may join again
void appointMaster(Account&, const Folder& tables); // in place of who gives it up
void takeIn(Guild&, int64_t newcomer);
void sendAway(Guild&, int64_t member);
void writeLog(Guild&, const std::string& line, Instant = utcNow());

// A feature's part of the account that belongs to this guild, and begins anew with the next one.
template <class Part>
Part& ofGuild(Account& player)
{
    Part& part = player.part<Part>();
    if (const std::string& joined = player.part<Guild>().joined; part.guild != joined)
    {
        part = {};
        part.guild = joined;
    }
    return part;
}

// Races and raids follow one another from the hour in which the player has joined.
struct GuildPeriod
{
    int number = 0;
    Instant start, end, nextStart, nextEnd;

    bool isOn(Instant now) const { return start <= now && now < end; }
};
GuildPeriod guildPeriodAt(const Guild&, Instant);
inline constexpr std::chrono::seconds settlingTime = 60s; // after its end, and after the next one's start

// What the members of the player's guild have done in a minute that has passed.
struct MemberWork
{
    void (*act)(Account& player, const Folder& tables, Instant minute);
};
using MemberWorks = Listed<MemberWork>;
void letMembersAct(Account&, const Folder& tables, Instant now);

std::string nameOfMember(const Request&, int64_t guid); // or the player's own

// The floors as "myguild" tells of them. One that no feature speaks for is closed.
struct FloorNews
{
    GuildFloor floor;
    std::pair<int, int> (*tell)(const Request&); // its level and its value, see s_UserGuildFloorData
};
using FloorsNews = Listed<FloorNews>;

inline constexpr int raceKinds = 3; // each period has the next one

// What a feature still owes players who leave the guild: it comes by post.
struct GuildFarewell
{
    void (*send)(Account&, const Folder& tables);
};
using GuildFarewells = Listed<GuildFarewell>;

int helpsLeft(Account&);         // today: goods_modes.cpp
Json ownMission(const Request&); // [mission, end, target, done, status]: mission_modes.cpp

// --- The chat

struct GuildLine
{
    int64_t number = 0, who = 0;
    std::string name, data;
    int level = 1;
    int kind = 0, row = -1; // see eChatType and s_chatData
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(GuildLine, number, who, name, data, level, kind, row)
};

struct GuildChat
{
    static constexpr auto part = "guildChat";
    std::string guild;
    std::vector<GuildLine> lines; // the latest ones, the newest last
    int64_t last = 0, read = 0;   // by number
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(GuildChat, guild, lines, last, read)
};

// `who` is a member, or the player; 0 for the guild itself.
void say(Account& player, const Folder& tables, int64_t who, eChatType, const std::string& data, int row = -1);

// --- Rivals

// The guilds of a league by their points in a race or a raid, the player's among them.
struct Rival
{
    int number = 0, mark = 1;
    std::string name;
    std::vector<int> costumes; // of who stands for it
    int64_t points = 0;
    bool isOwn = false;
};
inline constexpr size_t rivalsInLeague = 8;

// `usual`: what a guild gathers in a whole period. Some are keener than others, at a steady pace.
std::vector<Rival> rivalsAt(Account& player, const Folder& tables, GuildFloor game, const GuildPeriod&, Instant,
                            int64_t usual, int64_t ownPoints, size_t count = rivalsInLeague);
int ownPlace(const std::vector<Rival>&); // from 1

} // namespace quillhaven

// The race of the guild's league: missions that members take on in their towns, each with points for the guild. The
// player's own is counted by what they do, the others' by habit.
#pragma once

#include <set>

#include "guild/raid/cowork/guild_missions.h"
#include "server/guild/hall.h"

namespace quillhaven
{

struct MissionTask // a row of Guild_Swim.json
{
    int minutes = 0, level = 0, points = 0;
    int kind = 0, value = 0, count = 0; // what the taker has to do, see mission_kinds.h
};
MissionTask missionTask(int mission, const Folder& tables);

struct RaceMission // on the board
{
    int number = 0;
    int64_t taker = 0;      // 0: nobody
    std::string since, end; // of the time for it
    std::string ready;      // when a member will have done it; never, while it is empty
    int done = 0;           // by the player
    int status = 0;         // see MissionStatus
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(RaceMission, number, taker, since, end, ready, done, status)

    bool isRunning() const { return status == int(MissionStatus::Running); }
};

struct RaceScore // of a member, in one race
{
    int taken = 0, done = 0, dropped = 0; // dropped: or too late
    int64_t points = 0;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(RaceScore, taken, done, dropped, points)
};

struct RaceResult
{
    int race = 0, league = 1, rank = 1;
    int64_t points = 0;
    int boxes = 0;        // that the player may open
    std::set<int> opened; // by number, from 1
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(RaceResult, race, league, rank, points, boxes, opened)

    int boxesLeft() const { return boxes - int(opened.size()); }
};

struct GuildRace
{
    static constexpr auto part = "guildRace";
    std::string guild;
    int number = 0; // of its period
    int league = 1;
    int64_t points = 0;
    int64_t earlier = 0; // in the races before
    std::vector<RaceMission> board;
    int renewals = 0;                    // of the board
    int own = 0;                         // the player's mission, until they have seen how it ended
    std::map<int64_t, RaceScore> scores; // until the next race begins
    std::vector<RaceResult> results;     // the latest last: its boxes can be opened
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(GuildRace, guild, number, league, points, earlier, board, renewals, own,
                                                scores, results)

    int taken() const; // missions, in this race
    RaceMission* find(int mission);
    void take(RaceMission&, int64_t who, const Folder& tables, Instant now, const GuildPeriod&);
};

inline constexpr int missionsInRace = 120; // that a guild may take
inline constexpr Duration boardTime = 2h;  // then finished missions make room for new ones

GuildRace& enterRace(const Request&); // begins with enterGuild(). Whatever has ended by now is settled.

void sendRaceBoxes(Account&, const Folder& tables); // of the last race that are still closed: by post

// The league's guilds, the first one first. After the race's end it stays so until the next one begins.
std::vector<Rival> raceStanding(Account&, const Folder& tables, Instant);

// What a rank means in a league
int leagueStep(int league, int rank, const Folder& tables);   // 1: up, -1: down
int boxesForRank(int league, int rank, const Folder& tables); // for members who have done enough
int leastMissions(int league, const Folder& tables);          // that are enough

} // namespace quillhaven

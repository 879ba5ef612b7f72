/*
 * Runs the race of a guild: members and player take missions from a board, their points add up,
 * and a race that is over is settled with boxes, prizes and a step between leagues. Nearly all of
 * it passes through bringUpToDate(), which carries running missions on, settles, begins the next
 * race and renews the board, in this order. letMembersRace() calls it for a minute that has
 * passed, enterRace() for the present. The player's mission advances by deeds in countForRace(), a
 * member's is done at the time set by planMission(), and both end in finishMission(). They share
 * the GuildRace in the player's account.
 */
#include "server/guild/missions.h"

#include <algorithm>

#include "server/game_tables.h"
#include "server/guild/member_prizes.h"
#include "server/quests/deeds.h"

namespace quillhaven
{

namespace
{

constexpr int missionsAtOnce = 3;         // members run so many missions
// Members stop taking missions when this many are left, whoever took the others.
constexpr int leftForPlayer = 20;         // of all that the guild may take
constexpr int64_t usualRacePoints = 2000; // of a guild, in a race

const Json& leagueRules(int league, const Folder& tables)
{
    const Json& rows = tableRows(tables, "league_info.json");
    // Leagues count from 1 and rows from 0. A league below the first gets the first row, one
    // beyond the last gets the last.
    return rows.at(std::min(size_t(std::max(league, 1)), rows.size()) - 1);
}

// The race that the guild plays, or has played last.
GuildPeriod timeOfRace(const Guild& guild, const GuildRace& race, Instant now)
{
    const GuildPeriod period = guildPeriodAt(guild, now);
    const Duration round = period.nextStart - period.start;
    // Goes back one round for each race in between: with period 7 and race 5, the start moves two
    // rounds back and lies in period 5. This needs rounds of equal length.
    return guildPeriodAt(guild, period.start - Duration(round.ticks * (period.number - race.number)));
}

// Runs once for each race, as the result added here is what bringUpToDate() recognises a settled
// race by. Scores and points must still be those of the race, so they are cleared only afterwards.
void settleRace(Account& player, const Folder& tables, GuildRace& race, Instant now)
{
    constexpr size_t kept = 50;
    const int rank = ownPlace(raceStanding(player, tables, now));
    // Before the new result is added, so this concerns only boxes of earlier races.
    sendRaceBoxes(player, tables);
    const auto own = race.scores.find(player.guid);
    // The rank is the guild's, but the boxes also ask for enough missions done by the player.
    // Without them the result is kept with 0 boxes.
    const bool hasDoneEnough = own != race.scores.end() && own->second.done >= leastMissions(race.league, tables);
    race.results.push_back({.race = race.number,
                            .league = race.league,
                            .rank = rank,
                            .points = race.points,
                            .boxes = hasDoneEnough ? boxesForRank(race.league, rank, tables) : 0});
    if (race.results.size() > kept)
        race.results.erase(race.results.begin());
    sendMemberPrize(player, tables, RankedGame::Race, race.scores);
    // Comes after the result and its boxes, which go by the league in which the race was run.
    race.league += leagueStep(race.league, rank, tables);
    race.board.clear();
    race.own = 0;
}

void finishMission(Account& player, const Folder& tables, GuildRace& race, RaceMission& mission)
{
    const int points = missionTask(mission.number, tables).points;
    // No longer running, so neither a further deed nor a later call can count it twice. It stays
    // on the board until a renewal.
    mission.status = int(MissionStatus::Succeeded);
    race.points += points;
    RaceScore& score = race.scores[mission.taker];
    ++score.done;
    score.points += points;
    ++player.part<Guild>().deedOf(mission.taker).missions;
}

// What was taken comes to its end, and whoever leaves the guild leaves their mission to others.
void carryMissionOn(Account& player, const Folder& tables, GuildRace& race, RaceMission& mission, Instant now,
                    Instant endOfRace)
{
    if (!mission.isRunning())
        return;
    const auto& members = player.part<Guild>().members;
    // `members` doesn't contain the player, who would otherwise lose their mission here.
    if (mission.taker != player.guid && std::ranges::find(members, mission.taker) == members.end())
        mission = {.number = mission.number};
    else if (!mission.ready.empty() && readInstant(mission.ready) <= std::min(now, endOfRace))
        finishMission(player, tables, race, mission);
    else if (readInstant(mission.end) + tolerance < now)
    {
        // Success is looked at first, so a member who was ready in time succeeds even if nobody
        // has looked until long after the end. Failing waits for the tolerance, too.
        mission.status = int(MissionStatus::Failed);
        ++race.scores[mission.taker].dropped;
    }
}

void renewBoard(const Folder& tables, GuildRace& race, int renewals)
{
    if (race.board.empty())
        for (const Json& row : tableRows(tables, "Guild_Swim.json"))
            race.board.push_back({.number = row.at(0)});
    // The same count means the same board. On a new count, missions that are over open again,
    // except running ones and the player's, whose outcome they may not have seen.
    if (std::exchange(race.renewals, renewals) == renewals)
        return;
    for (RaceMission& mission : race.board)
        if (mission.number != race.own && !mission.isRunning())
            mission = {.number = mission.number};
}

GuildRace& bringUpToDate(Account& player, const Folder& tables, Instant now, Duration settling = settlingTime)
{
    const Guild& guild = player.part<Guild>();
    GuildRace& race = ofGuild<GuildRace>(player);
    if (guild.number == 0)
        return race;
    const GuildPeriod period = guildPeriodAt(guild, now);
    // If a later period has begun, the missions still end with their own race, not with the
    // current one.
    const Instant end = race.number < period.number ? timeOfRace(guild, race, now).end : period.end;
    for (RaceMission& mission : race.board)
        carryMissionOn(player, tables, race, mission, now, end);

    const bool isSettled = !race.results.empty() && race.results.back().race == race.number;
    // Must come before the points and scores are reset below, since settleRace() reads them.
    if (!isSettled && now >= end + settling)
        settleRace(player, tables, race, now);
    if (race.number < period.number)
    {
        race.number = period.number;
        race.earlier += std::exchange(race.points, 0);
        race.scores.clear();
        race.board.clear();
        race.own = 0;
    }
    // No board is filled in the break between races, so members find nothing to take once the last
    // one is settled.
    if (period.isOn(now))
        renewBoard(tables, race, int((now - period.start).ticks / boardTime.ticks));
    return race;
}

// Some always keep what they promise, others nearly always.
void planMission(RaceMission& mission, Instant now)
{
    // `habit` depends on the taker alone and is 0 to 3: with 0 they never fail, with 3 in three of
    // ten cases. Without `ready` the mission runs out.
    const uint64_t habit = chanceOf(mission.taker, {}) % 4, day = chanceOf(mission.taker, now);
    if (day % 10 < habit)
        return;
    const Duration given = readInstant(mission.end) - now;
    // Done after 50 to 94 percent of the time. If `day` is 23 and 60 minutes are given, it is 73
    // percent, or 43 minutes and 48 seconds.
    mission.ready = toText(now + Duration(given.ticks / 100 * int64_t(50 + day % 45)));
}

void letMembersRace(Account& player, const Folder& tables, Instant minute)
{
    GuildRace& race = bringUpToDate(player, tables, minute);
    const Guild& guild = player.part<Guild>();
    const auto isRunning = [&](const RaceMission& mission) {
        return mission.isRunning() && mission.taker != player.guid;
    };
    // Apart from the limits, this keeps the remainders below from dividing by zero.
    if (race.board.empty() || guild.members.empty() || std::ranges::count_if(race.board, isRunning) >= missionsAtOnce ||
        race.taken() >= missionsInRace - leftForPlayer)
        return;
    // One number makes both choices, from different digits: 12345 with 7 members and 10 missions
    // gives member 4 and mission 123 % 10 = 3, both from 0. If either isn't free, nobody takes one
    // in this minute.
    const uint64_t chance = chanceOf(guild.number, minute);
    const int64_t who = guild.members[chance % guild.members.size()];
    RaceMission& wanted = race.board[chance / 100 % race.board.size()];
    const auto isBusy = [&](const RaceMission& mission) { return mission.isRunning() && mission.taker == who; };
    if (wanted.status == int(MissionStatus::Open) && std::ranges::none_of(race.board, isBusy))
    {
        race.take(wanted, who, tables, minute, guildPeriodAt(guild, minute));
        // Only after take(), which sets the taker and the end that the plan needs, and would wipe
        // out `ready`.
        planMission(wanted, minute);
    }
}
const MemberWorks raceWork{{letMembersRace}};

void countForRace(Account& player, const Folder& tables, const Deed& deed)
{
    if (player.part<Guild>().number == 0)
        return;
    GuildRace& race = ofGuild<GuildRace>(player);
    RaceMission* own = race.find(race.own);
    // The race isn't brought up to date here, so a mission may still be marked as running although
    // its time is over.
    if (!own || !own->isRunning() || hasEnded(own->end))
        return;
    const MissionTask task = missionTask(own->number, tables);
    if (!deed.isFor(task.kind, task.value))
        return;
    // Cut at the count, so that the comparison below is met exactly: 8 done and 5 more of 10 make
    // 10, not 13.
    own->done = int(std::min<int64_t>(own->done + deed.amount, task.count));
    if (own->done == task.count)
        finishMission(player, tables, race, *own);
}
const DeedCounts raceCount{{countForRace}};

// Its level is the league.
std::pair<int, int> tellRaceFloor(const Request& request)
{
    const GuildRace& race = bringUpToDate(request.player, request.tables, utcNow());
    // The value is 1 while the latest result has boxes left, otherwise 0.
    return {race.league, !race.results.empty() && race.results.back().boxesLeft() > 0};
}
const FloorsNews raceNews{{GuildFloor::Race, tellRaceFloor}};

const GuildFarewells raceFarewell{{[](Account& player, const Folder& tables) {
    // Without the settling time, as the player won't be here to see a race settled that has just
    // ended. One that is still on isn't settled.
    bringUpToDate(player, tables, utcNow(), {});
    sendRaceBoxes(player, tables);
}}};

} // namespace

int GuildRace::taken() const
{
    // Includes missions that failed or were given back, and those of members who have left since.
    int count = 0;
    for (const auto& [who, score] : scores)
        count += score.taken;
    return count;
}

RaceMission* GuildRace::find(int mission)
{
    // The pointer leads into the board and is good only until that is cleared or filled.
    const auto found = std::ranges::find(board, mission, &RaceMission::number);
    return found != board.end() ? &*found : nullptr;
}

GuildRace& enterRace(const Request& request)
{
    // The members' past minutes come first. Otherwise the race could be settled without what they
    // did in them.
    enterGuild(request);
    return bringUpToDate(request.player, request.tables, utcNow());
}

MissionTask missionTask(int mission, const Folder& tables)
{
    for (const Json& row : tableRows(tables, "Guild_Swim.json"))
        if (row.at(0) == mission)
            return {.minutes = row.at(2),
                    .level = row.at(3),
                    .points = row.at(5),
                    .kind = row.at(6),
                    .value = row.at(7),
                    .count = row.at(8)};
    // A number that the table lacks gives an empty task.
    return {};
}

void GuildRace::take(RaceMission& mission, int64_t who, const Folder& tables, Instant now, const GuildPeriod& period)
{
    const Instant end = now + std::chrono::minutes(missionTask(mission.number, tables).minutes);
    // Anything not named here starts afresh, such as `done` and `ready`. The end never lies beyond
    // the period: 120 minutes taken 30 minutes before its end become 30.
    mission = {.number = mission.number,
               .taker = who,
               .since = toText(now),
               .end = toText(std::min(end, period.end)),
               .status = int(MissionStatus::Running)};
    ++scores[who].taken;
}

std::vector<Rival> raceStanding(Account& player, const Folder& tables, Instant now)
{
    // Doesn't bring the race up to date, because settleRace() asks for the standing from within
    // bringUpToDate().
    const GuildRace& race = ofGuild<GuildRace>(player);
    // A tenth more for each league above the first: 2000 in league 1, 2400 in league 3.
    const int64_t usual = usualRacePoints * (9 + race.league) / 10;
    const GuildPeriod time = timeOfRace(player.part<Guild>(), race, now);
    return rivalsAt(player, tables, GuildFloor::Race, time, now, usual, race.points);
}

int leagueStep(int league, int rank, const Folder& tables)
{
    constexpr int lastToRise = 2, firstToFall = 7;
    const int leagues = int(tableRows(tables, "league_info.json").size());
    // Ranks 1 and 2 rise, 7 and below fall, those between stay. The top league has no way up and
    // the first none down.
    return rank <= lastToRise && league < leagues ? 1 : rank >= firstToFall && league > 1 ? -1 : 0;
}

int boxesForRank(int league, int rank, const Folder& tables)
{
    // Ranks 1 to 3 get 4, 3 and 2 boxes, 4 to 6 get one, the rest none. The league adds its own
    // number for every rank.
    const int forRank = rank <= 3 ? 5 - rank : rank <= 6 ? 1 : 0;
    return forRank + leagueRules(league, tables).at(3).get<int>();
}

int leastMissions(int league, const Folder& tables)
{
    return leagueRules(league, tables).at(2);
}

} // namespace quillhaven

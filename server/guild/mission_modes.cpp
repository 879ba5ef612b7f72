// The board of the race, and the player's own mission.
#include "server/guild/missions.h"
#include "server/quests/levels.h"

namespace quillhaven
{

namespace
{

constexpr int missionGame = 0; // the game that is played

// How far a member is: they work at a steady pace, and those who won't make it are slow.
int missionProgress(const RaceMission& mission, int64_t player, int count)
{
    // Only the player's progress is really counted. A member's is worked out from the clock each
    // time the board is told.
    if (mission.taker == player)
        return mission.done;
    if (mission.status == int(MissionStatus::Succeeded))
        return count;
    const Instant since = readInstant(mission.since), end = readInstant(mission.end);
    // Who has no `ready` won't make it: their pace needs twice the time given, so they are halfway
    // when it ends. With a count of 10 and 60 minutes given, 30 minutes make 30 / 120 * 10 = 2.5,
    // told as 2.
    const Duration needed =
        mission.ready.empty() ? Duration((end - since).ticks * 2) : readInstant(mission.ready) - since;
    const double part = (std::min(utcNow(), end) - since).totalSeconds() / std::max(needed.totalSeconds(), 1.0);
    // At most one short of the whole, since a member has done it only once finishMission() has set
    // the status.
    return std::clamp(int(part * count), 0, count - 1);
}

Json missionRow(const Request& request, const RaceMission& mission)
{
    if (mission.taker == 0)
        return {mission.number, Json::array()};
    const Account& player = request.player;
    // A taker who isn't found among the neighbours is shown with the player's own nickname and
    // picture.
    const Neighbour* member = findNeighbour(mission.taker, request.tables);
    const int count = missionTask(mission.number, request.tables).count;
    return {mission.number,
            {mission.taker, member ? member->name.in(player.language) : player.nickname,
             member ? int(member->guid) : player.profilePicture, mission.end, count,
             missionProgress(mission, player.guid, count), mission.status}};
}

Reply tellMissions(const Request& request)
{
    // This comes first, as it lets the members act and settles what is over before anything is
    // read.
    const GuildRace& race = enterRace(request);
    const Guild& guild = request.player.part<Guild>();
    const GuildPeriod period = guildPeriodAt(guild, utcNow());
    if (guild.number == 0 || !period.isOn(utcNow()))
        return {};
    Json board = Json::array();
    for (const RaceMission& mission : race.board)
        board.push_back(missionRow(request, mission));
    // `renewals` counts the whole board times since the start. In the third one it is 2, so the
    // next board is due at start + 3 * boardTime, unless the race ends sooner.
    const Instant renewal = period.start + Duration(boardTime.ticks * (race.renewals + 1));
    return {.data = {missionGame, race.league, race.points, missionsInRace, race.taken(), board, 0,
                     toText(std::min(renewal, period.end))}};
}

// Somebody else may have been faster, or time has run out.
enum MissionPicked
{
    // Also the answer when a mission is given back.
    Picked,
    // Stands for each refusal, also for a level that is too low or a guild that has taken all it
    // may.
    TooLate,
};

Reply takeMission(const Request& request, GuildRace& race, RaceMission& mission)
{
    const Account& player = request.player;
    const GuildPeriod period = guildPeriodAt(request.player.part<Guild>(), utcNow());
    const RaceMission* own = race.find(race.own);
    // An own mission that has succeeded or failed doesn't hinder, even if the player hasn't seen
    // its end: the new one replaces it in `own`.
    if (mission.status != int(MissionStatus::Open) || (own && own->isRunning()) || race.taken() >= missionsInRace ||
        !period.isOn(utcNow()) ||
        standingOf(player, request.tables).level < missionTask(mission.number, request.tables).level)
        return {.data = {TooLate, Json::array()}};
    race.take(mission, player.guid, request.tables, utcNow(), period);
    race.own = mission.number;
    return {.data = {Picked, {mission.end}}};
}

Reply dropMission(const Request& request, GuildRace& race, RaceMission& mission)
{
    if (mission.taker != request.player.guid || !mission.isRunning())
        return {.data = {TooLate, Json::array()}};
    // Only the number stays. The score's `taken` isn't lowered, so a mission given back still
    // counts towards missionsInRace.
    mission = {.number = mission.number};
    race.own = 0;
    ++race.scores[request.player.guid].dropped;
    return {.data = {Picked, Json::array()}};
}

Reply pickMission(const Request& request)
{
    GuildRace& race = enterRace(request);
    RaceMission* mission = race.find(Number(request.data[2]));
    // Settling a race clears its board, so until the next one begins nothing is found here.
    if (!mission)
        return {.data = {TooLate, Json::array()}};
    const bool isTaken = Number(request.data[3]) == 0;
    return isTaken ? takeMission(request, race, *mission) : dropMission(request, race, *mission);
}

Reply tellOwnMission(const Request& request)
{
    return {.data = ownMission(request)};
}

Reply seeOwnMission(const Request& request)
{
    GuildRace& race = enterRace(request);
    const RaceMission* own = race.find(Number(request.data[2]));
    // As long as `own` names it, renewBoard() spares the mission, so that its outcome can still be
    // told. A running one stays the player's.
    if (own && own->number == race.own && !own->isRunning())
        race.own = 0;
    return {};
}

// For developers: the guild's games end now, or the next ones begin.
template <Instant GuildPeriod::*moment>
Reply bringNearer(const Request& request)
{
    Guild& guild = enterGuild(request);
    // The second on top carries the guild past the moment, where whole seconds alone could stop
    // just before it.
    if (guild.number != 0)
        guild.ahead += (guildPeriodAt(guild, utcNow()).*moment - utcNow()).wholeSeconds() + 1;
    return {};
}

} // namespace

Json ownMission(const Request& request)
{
    // By way of enterRace(), so the status is that of this moment and not of the last visit.
    GuildRace& race = enterRace(request);
    const RaceMission* own = race.find(race.own);
    if (!own)
        return Json::array();
    return {own->number, own->end, missionTask(own->number, request.tables).count, own->done, own->status};
}

const Modes missionModes{
    {"guildmission", tellMissions},
    {"guildmissionpick", pickMission},
    {"mymission", tellOwnMission},
    {"mymissiondone", seeOwnMission},
    {"guildmissiondispatch", "[]"},
    {"guildmissioninit", bringNearer<&GuildPeriod::nextStart>, Mode::Developer},
    {"guildmissionfin", bringNearer<&GuildPeriod::end>, Mode::Developer},
};

} // namespace quillhaven

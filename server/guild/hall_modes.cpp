// The player's own guild, as they enter it and leave it.
#include <algorithm>

#include "server/guild/hall.h"

namespace quillhaven
{

namespace
{

// A floor without a feature is closed. What is played there follows the guild's periods.
Json floorRow(const Request& request, const Guild& guild, GuildFloor floor)
{
    const auto& all = FloorsNews::all();
    const auto found = std::ranges::find(all, floor, &FloorNews::floor);
    const auto [level, value] = found != all.end() ? found->tell(request) : std::pair(0, 0);
    const GuildPeriod now = guildPeriodAt(guild, utcNow());
    const Instant far = readInstant("991231000000");
    Json times{toText(now.start), toText(now.end), toText(now.nextStart), toText(now.nextEnd)};
    if (floor == GuildFloor::Trade)
        times = {guild.joined, toText(far), toText(far), toText(far)};
    if (floor == GuildFloor::Blessing) // without a break: the game takes the last time for the blessing's end
        times = {toText(now.start), toText(now.nextStart), toText(now.nextStart), toText(now.nextStart)};
    if (floor == GuildFloor::Race)
        times.push_back(now.number % raceKinds + 1);
    return {int(floor), level, times, value};
}

// Players who may join a guild hear that others play.
Json gameOfOthers(const Guild& guild)
{
    if (!guild.freeFrom.empty() && utcNow() < readInstant(guild.freeFrom))
        return Json::array();
    const GuildPeriod race = guildPeriodAt({.joined = "250101000000"}, utcNow());
    return {toText(race.start), toText(race.end)};
}

// The chat counts its lines as the guild's list does, and tells each back as it was said.
const Json aboutChat{{"linesCounted", 1}};

Reply tellGuild(const Request& request)
{
    const Account& player = request.player;
    Guild& guild = enterGuild(request);
    const int next = guild.departures + 1;
    const Json departures{{guild.departures, guild.freeFrom}, {next, waitAfterDepartures(next).wholeSeconds()}};
    if (guild.number == 0)
        return {.data = {Json::array(), departures, gameOfOthers(guild)}, .members = aboutChat};

    Json floors = Json::array();
    for (const GuildFloor floor : {GuildFloor::Trade, GuildFloor::Race, GuildFloor::Blessing, GuildFloor::Raid})
        floors.push_back(floorRow(request, guild, floor));
    const Json row{guild.number,
                   int(guild.gradeOf(player.guid)),
                   guild.name,
                   guild.mark,
                   guild.members.size() + 1,
                   guild.seats,
                   guild.applicants.size(),
                   guild.notice,
                   guild.intro,
                   guild.joinType,
                   guild.joinLevel,
                   guild.language,
                   floors,
                   helpsLeft(request.player),
                   ownMission(request),
                   int(std::exchange(guild.isAccepted, false)),
                   settlingTime.count()};
    return {.data = {row, departures, Json::array()}, .members = aboutChat};
}

Reply tellNumber(const Request& request)
{
    return {.data = enterGuild(request).number};
}

// Once: the game congratulates a player who has become it.
Reply tellMaster(const Request& request)
{
    Guild& guild = enterGuild(request);
    const bool isNews = std::exchange(guild.knownMaster, guild.master) != guild.master;
    return {.data = {isNews ? guild.master : 0}};
}

Reply leave(const Request& request)
{
    if (enterGuild(request).number == 0 || request.data[1].AsInt() != request.player.part<Guild>().number)
        return refused();
    leaveGuild(request.player, request.tables);
    return {.data = {1}};
}

} // namespace

const Modes hallModes{
    {"myguild", tellGuild},
    {"myguildid", tellNumber},
    {"checkguildmaster", tellMaster},
    {"outguild", leave},
};

} // namespace quillhaven

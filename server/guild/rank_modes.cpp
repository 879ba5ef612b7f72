// Which guilds and members are ahead, and what ranks bring.
#include <algorithm>

#include "server/game_tables.h"
#include "server/guild/member_prizes.h"
#include "server/guild/missions.h"
#include "server/guild/raids.h"
#include "server/social/mailbox.h"

namespace quillhaven
{

namespace
{

// --- All guilds

struct RankedGuild
{
    int number = 0, mark = 1;
    std::string name;
    size_t members = 0;
    int seats = 0;
    int64_t points = 0;
};

// Each grows at its own pace. What the player's guild wins in its races and raids comes on top.
int64_t pointsOfGuild(int number, Instant when)
{
    constexpr int64_t slowest = 40, spread = 60;
    const int64_t days = (when - readInstant("250101000000")).ticks / Duration(24h).ticks;
    return days * (slowest + int64_t(chanceOf(number, {}) % spread));
}

std::vector<RankedGuild> rankGuilds(const Request& request, int64_t wonByOwn, Instant when)
{
    const Guild& own = request.player.part<Guild>();
    std::vector<RankedGuild> guilds;
    for (const StandingGuild& guild : standingGuilds(request.tables))
        if (guild.number != own.number)
            guilds.push_back({guild.number, guild.mark, guild.name.in(request.player.language), guild.members.size(),
                              guild.seats, pointsOfGuild(guild.number, when)});
    const bool isStanding = findStandingGuild(own.number, request.tables);
    guilds.push_back({own.number, own.mark, own.name, own.members.size() + 1, own.seats,
                      wonByOwn + (isStanding ? pointsOfGuild(own.number, when) : 0)});
    std::ranges::stable_sort(guilds, std::greater(), &RankedGuild::points);
    return guilds;
}

Reply tellGuilds(const Request& request)
{
    const Guild& own = enterGuild(request);
    if (own.number == 0)
        return refused;
    int64_t won = ofGuild<Raid>(request.player).points + ofGuild<GuildRace>(request.player).points;
    for (const RaceResult& race : ofGuild<GuildRace>(request.player).results)
        won += race.points;
    const auto before = rankGuilds(request, won, utcNow() - 24h);
    Json rows = Json::array();
    for (const RankedGuild& guild : rankGuilds(request, won, utcNow()))
    {
        const auto then = std::ranges::find(before, guild.number, &RankedGuild::number);
        rows.push_back({rows.size() + 1, then - before.begin() + 1, guild.number, guild.points, guild.name, guild.mark,
                        guild.members, guild.seats});
    }
    return {.data = rows};
}

// --- Members

struct RankedMember
{
    int64_t guid = 0;
    std::string name;
    int64_t level = 1;
    int grade = 0;
    int64_t points = 0;
};

template <class Points>
std::vector<RankedMember> rankMembers(const Request& request, Points&& pointsOf)
{
    Account& player = request.player;
    const Guild& guild = player.part<Guild>();
    std::vector<RankedMember> members{
        {player.guid, player.nickname, player.level, int(guild.gradeOf(player.guid)), pointsOf(player.guid)}};
    for (const int64_t member : guild.members)
        if (const Neighbour* one = findNeighbour(member, request.tables))
            members.push_back(
                {member, one->name.in(player.language), one->level, int(guild.gradeOf(member)), pointsOf(member)});
    std::ranges::stable_sort(members, std::greater(), &RankedMember::points);
    return members;
}

Reply tellMembers(const Request& request)
{
    GuildRace& race = enterRace(request);
    Raid& raid = enterRaid(request);
    const auto points = [&](int64_t who) { return race.scores[who].points + raid.scores[who].points; };
    Json rows = Json::array();
    for (const RankedMember& member : rankMembers(request, points))
        rows.push_back({rows.size() + 1, member.points, 0, member.guid, member.name, 0, member.grade, member.level});
    return {.data = rows};
}

Reply tellRaceScores(const Request& request)
{
    GuildRace& race = enterRace(request);
    Json rows = Json::array();
    for (const RankedMember& member : rankMembers(request, [&](int64_t who) { return race.scores[who].points; }))
    {
        const RaceScore& score = race.scores[member.guid];
        rows.push_back({member.guid, member.level, member.name, member.grade, score.done, score.dropped, score.taken,
                        score.points});
    }
    return {.data = rows};
}

Reply tellRaidScores(const Request& request)
{
    Raid& raid = enterRaid(request);
    Json rows = Json::array();
    for (const RankedMember& member : rankMembers(request, [&](int64_t who) { return raid.scores[who].points; }))
    {
        const RaidScore& score = raid.scores[member.guid];
        rows.push_back(
            {member.guid, member.name, member.level, member.grade, score.points, score.heroes, score.attacks});
    }
    return {.data = rows};
}

// --- What it brings

Reply tellMemberPrizes(const Request& request)
{
    Json ranks = Json::array();
    for (const Json& goods : memberPrizes(request.tables, RankedGame(number(request.data[0]))))
        ranks.push_back({ranks.size() + 1, goods});
    return {.data = {0, ranks}};
}

Reply tellPlacesOfRace(const Request& request)
{
    constexpr int places = 15;
    const int league = number(request.data[0]);
    Json rows = Json::array();
    for (int place = 1; place <= places; ++place)
        rows.push_back({place, boxesForRank(league, place, request.tables), leagueStep(league, place, request.tables)});
    return {.data = {rows, leastMissions(league, request.tables)}};
}

} // namespace

const Json& memberPrizes(const Folder& tables, RankedGame game)
{
    return tableRows(tables, "server/member_prizes.json", game == RankedGame::Race ? "race" : "raid");
}

void sendMemberPrize(Account& player, const Folder& tables, RankedGame game, size_t membersAhead)
{
    constexpr int title = 42450, aboutRace = 42451, aboutRaid = 42452;
    if (const Json& prizes = memberPrizes(tables, game); membersAhead < prizes.size())
        sendMail(
            player,
            {.title = title, .text = game == RankedGame::Race ? aboutRace : aboutRaid, .goods = prizes[membersAhead]});
}

const Modes rankModes{
    {"guildrank", tellGuilds},
    {"guildmrank", tellMembers},
    {"guildmrankreward", tellMemberPrizes},
    {"missionmemberscore", tellRaceScores},
    {"missionfinreward", tellPlacesOfRace},
    {"raidscore", tellRaidScores},
};

} // namespace quillhaven

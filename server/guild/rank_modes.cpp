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
int64_t pointsOfGuild(const StandingGuild& guild, Instant when)
{
    // A guild gains 40 to 99 points a day. The pace depends on its number alone, as no instant
    // goes into chanceOf.
    constexpr int64_t slowest = 40, spread = 60; // a day
    // Only full hours count, and an instant before the guild's beginning gives 0. At 60 a day, 50
    // hours make 50 * 60 / 24 = 125 points.
    const int64_t hours = std::max<int64_t>(0, (when - readInstant(guild.since)).ticks / Duration(1h).ticks);
    return hours * (slowest + int64_t(chanceOf(guild.number, {}) % spread)) / 24;
}

// A new raid doesn't lower this sum, since beginRaid adds the old points to `earlier`.
int64_t wonPoints(Account& player)
{
    const Raid& raid = ofGuild<Raid>(player);
    const GuildRace& race = ofGuild<GuildRace>(player);
    return raid.earlier + raid.points + race.earlier + race.points;
}

// Unlike wonPoints, this covers only the current race and raid, so it drops when a new one begins.
// Both are read as stored; whoever needs them up to date enters them first. Asking for someone
// without a score adds an empty one.
int64_t pointsOfMember(Account& player, int64_t who)
{
    return ofGuild<GuildRace>(player).scores[who].points + ofGuild<Raid>(player).scores[who].points;
}

// How things stood when the day began.
struct GuildMorning
{
    static constexpr auto part = "guildMorning";
    std::string guild;
    std::string time;
    // Only what races and raids brought is kept. The steady growth needs no record, as
    // pointsOfGuild can work it out for any instant.
    int64_t won = 0;
    std::map<int64_t, int64_t> members; // their points
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(GuildMorning, guild, time, won, members)
};

void rememberMorning(Account& player, const Folder&, Instant minute)
{
    constexpr size_t lengthOfDay = 6;
    GuildMorning& morning = ofGuild<GuildMorning>(player);
    const std::string now = toText(minute);
    // This runs for each minute but goes on only when the day, the first six characters, has
    // changed. A fresh record has an empty time, so it is filled at the first call.
    if (now.substr(0, lengthOfDay) == morning.time.substr(0, lengthOfDay))
        return;
    morning.time = now;
    morning.won = wonPoints(player);
    // Members who have left keep their entry; the ranking asks only for those who are there now.
    for (const int64_t who : player.part<Guild>().members)
        morning.members[who] = pointsOfMember(player, who);
    // The list of members doesn't contain the player, who has to be added separately here and in
    // the rankings.
    morning.members[player.guid] = pointsOfMember(player, player.guid);
}
const MemberWorks morningWork{{rememberMorning}};

// The same ranking serves for the morning and for now: the caller passes the instant and what the
// own guild had won by then.
std::vector<RankedGuild> rankGuilds(const Request& request, int64_t wonByOwn, Instant when)
{
    const Guild& own = request.player.part<Guild>();
    std::vector<RankedGuild> guilds;
    // The player's guild is left out here and added below with its current name, members and
    // winnings; otherwise it could appear twice.
    for (const StandingGuild* guild : guildsAround(request.player, request.tables))
        if (guild->number != own.number)
            guilds.push_back({guild->number, guild->mark, guild->name.in(request.player.language),
                              guild->members.size(), guild->seats, pointsOfGuild(*guild, when)});
    // A guild that stood before the player joined keeps its steady growth. One that isn't found
    // among the standing guilds has only its winnings.
    const StandingGuild* before = findGuildAround(request.player, own.number, request.tables);
    guilds.push_back({own.number, own.mark, own.name, own.members.size() + 1, own.seats,
                      wonByOwn + (before ? pointsOfGuild(*before, when) : 0)});
    // Equal points keep their order, so the player's guild, added last, stands behind the others
    // that have as many.
    std::ranges::stable_sort(guilds, std::greater(), &RankedGuild::points);
    return guilds;
}

Reply tellGuilds(const Request& request)
{
    const Guild& own = enterGuild(request);
    if (own.number == 0)
        return refused();
    const GuildMorning& morning = ofGuild<GuildMorning>(request.player);
    // Before the first morning is recorded, the comparison uses the present instant and no
    // winnings.
    const auto before = rankGuilds(request, morning.won, morning.time.empty() ? utcNow() : readInstant(morning.time));
    Json rows = Json::array();
    for (const RankedGuild& guild : rankGuilds(request, wonPoints(request.player), utcNow()))
    {
        // The position in the morning's list gives the earlier place: found at index 4, the guild
        // was fifth. One that isn't in it would get a place after the last.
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

// The points come from the caller, so one list of members can be ranked by the morning, by race or
// by raid.
template <class Points>
std::vector<RankedMember> rankMembers(const Request& request, Points&& pointsOf)
{
    Account& player = request.player;
    const Guild& guild = player.part<Guild>();
    // The player goes in first and so stays ahead of members with equal points, as the sort is
    // stable.
    std::vector<RankedMember> members{
        {player.guid, player.nickname, player.level, int(guild.gradeOf(player.guid)), pointsOf(player.guid)}};
    // A member who can't be found in the tables is left out of the ranking.
    for (const int64_t member : guild.members)
        if (const Neighbour* one = findNeighbour(member, request.tables))
            members.push_back(
                {member, one->name.in(player.language), one->level, int(guild.gradeOf(member)), pointsOf(member)});
    std::ranges::stable_sort(members, std::greater(), &RankedMember::points);
    return members;
}

Reply tellMembers(const Request& request)
{
    // Both calls are made for their effect: pointsOfMember reads the race and the raid as stored,
    // and would otherwise count one that is over.
    enterRace(request);
    enterRaid(request);
    Account& player = request.player;
    std::map<int64_t, int64_t>& inMorning = ofGuild<GuildMorning>(player).members;
    // Members without an entry, such as those who joined since the morning, get one with 0 points
    // and are ranked by that.
    const auto before = rankMembers(request, [&](int64_t who) { return inMorning[who]; });
    Json rows = Json::array();
    for (const RankedMember& member : rankMembers(request, [&](int64_t who) { return pointsOfMember(player, who); }))
    {
        const auto then = std::ranges::find(before, member.guid, &RankedMember::guid);
        // Only full days count: 47 hours are 1 day. The player is always shown with 0.
        const int64_t daysAway = player.part<Guild>().absenceOf(member.guid).wholeSeconds() / (24 * 3600);
        rows.push_back({rows.size() + 1, member.points, then - before.begin() + 1, member.guid, member.name,
                        member.guid == player.guid ? 0 : daysAway, member.grade, member.level});
    }
    return {.data = rows};
}

Reply tellRaceScores(const Request& request)
{
    GuildRace& race = enterRace(request);
    Json rows = Json::array();
    // Looking up a score creates an empty one if needed, so members who haven't done anything are
    // listed with zeros.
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
    // As with the race, those who haven't attacked yet appear too, with zeros.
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
    // The list is in order of rank, the first entry for the first; sendMemberPrize picks from the
    // same one by index.
    for (const Json& goods : memberPrizes(request.tables, RankedGame(Number(request.data[0]))))
        ranks.push_back({ranks.size() + 1, goods});
    return {.data = {0, ranks}};
}

Reply tellPlacesOfRace(const Request& request)
{
    constexpr int places = 15;
    const int league = Number(request.data[0]);
    Json rows = Json::array();
    for (int place = 1; place <= places; ++place)
        rows.push_back({place, boxesForRank(league, place, request.tables), leagueStep(league, place, request.tables)});
    return {.data = {rows, leastMissions(league, request.tables)}};
}

} // namespace

// Whatever isn't the race gets the raid's prizes, also a number from a request that stands for
// neither.
const Json& memberPrizes(const Folder& tables, RankedGame game)
{
    return tableRows(tables, "server/member_prizes.json", game == RankedGame::Race ? "race" : "raid");
}

// The number of members ahead serves as the index: 0 is the first rank. With three prizes, 2 ahead
// still brings the third, and 3 ahead brings no mail at all.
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

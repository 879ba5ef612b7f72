#include "server/events/ranking.h"

#include <algorithm>
#include <map>

#include "server/events/season.h"
#include "server/game_tables.h"
#include "server/guild/hall.h"
#include "server/neighbours.h"
#include "server/social/friends.h"

namespace quillhaven
{

namespace
{

// What neighbours do for an event, spread evenly over its days. Most take it easy, few are keen, and a player who looks
// in a few times a day leaves them all behind.
struct Pace
{
    int fewest, most; // times that they take part
    int low, high;    // points for each
};

// Good players win the last prize of a mini-game after some eight plays, whichever game it is.
Pace paceOf(const Folder& tables, const RunningEvent& event)
{
    constexpr size_t lastPrize = 28;
    if (event.type == EventType::Season)
        return {3, 26, 1, 1};
    for (const Json& row : tableRows(tables, "MinigameEvent.json"))
        if (row.at(0) == event.index)
            return {1, 16, row.at(lastPrize).get<int>() / 20, row.at(lastPrize).get<int>() / 8};
    return {};
}

// What the player had when an event ended
struct PastEvents
{
    static constexpr auto part = "pastEvents";
    std::map<std::string, int64_t> points; // by its start
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(PastEvents, points)

    void remember(const RunningEvent& event, int64_t had)
    {
        constexpr size_t most = 10;
        points[toText(event.start)] = had;
        if (points.size() > most)
            points.erase(points.begin());
    }
};

struct Contestant
{
    Account* who;
    int64_t points;
};

int64_t pointsOfPlayer(Account& who, const RunningEvent& event)
{
    const auto& season = who.part<Season>();
    const auto& games = who.part<MiniGames>();
    if (const std::string start = toText(event.start); season.start == start || games.start == start)
        return event.type == EventType::Season ? season.points : games.points;
    const auto& past = who.part<PastEvents>().points;
    const auto had = past.find(toText(event.start));
    return had != past.end() ? had->second : 0;
}

std::set<int64_t> rivalsOf(const Request& request, const RunningEvent& event)
{
    constexpr size_t count = 14;
    std::vector<std::pair<uint64_t, int64_t>> drawn;
    for (const Neighbour& who : neighbours(request.tables))
        drawn.emplace_back(chanceOf(request.player.guid - who.guid, event.start), who.guid);
    std::ranges::sort(drawn);
    std::set<int64_t> rivals;
    for (const auto& [chance, guid] : drawn)
        if (rivals.size() < count)
            rivals.insert(guid);
    return rivals;
}

// With points, the first one first. The player comes before others who have as many.
std::vector<Contestant> contestants(const Request& request, Ranking ranking, const RunningEvent& event, int64_t points)
{
    const Instant now = std::min(utcNow(), event.end);
    std::vector<Contestant> all{{&request.player, points}};
    const auto add = [&](Account& who) {
        const Neighbour* neighbour = findNeighbour(who.guid, request.tables);
        if (&who != &request.player && !who.isWithdrawn)
            all.push_back({&who, neighbour ? pointsOfNeighbour(request.tables, *neighbour, event, now)
                                           : pointsOfPlayer(who, event)});
    };
    const auto addAll = [&](const auto& people) {
        for (const int64_t guid : people)
            if (Account* who = request.accounts.byGuid(guid))
                add(*who);
    };
    if (ranking == Ranking::World)
        request.accounts.forEach(add);
    else if (ranking == Ranking::Rivals)
        addAll(rivalsOf(request, event));
    else if (ranking == Ranking::Friends)
        addAll(friendsOf(request.player));
    else if (ranking == Ranking::Guild)
        addAll(request.player.part<Guild>().members);
    std::erase_if(all, [](const Contestant& one) { return one.points <= 0; });
    std::ranges::stable_sort(all, std::greater(), &Contestant::points);
    return all;
}

// --- What the game asks

Json contestantRow(const Request& request, const Contestant& one, size_t place)
{
    const GuildOnCard guild = guildOf(request, *one.who);
    return {one.who->guid, one.who->level, nameFor(request.player, *one.who, request.tables),
            one.points,    place,          guild.number != 0 ? Json::array({guild.name, guild.mark}) : Json::array()};
}

Reply listRanking(const Request& request)
{
    constexpr size_t longest = 100;
    const auto ranking = Ranking(Number(request.data[1]));
    const RunningEvent event = eventAt(request.tables, utcNow());
    Json rows = Json::array(), own = Json::array();
    if (event.type == EventType(Number(request.data[2])) && event.index == Number(request.data[3]))
        for (size_t place = 1;
             const Contestant& one : contestants(request, ranking, event, pointsOfPlayer(request.player, event)))
        {
            const Json row = contestantRow(request, one, place);
            if (one.who == &request.player)
                own = row;
            if (place++ <= longest)
                rows.push_back(row);
        }
    return {.data = {int(ranking), std::move(rows), std::move(own)}};
}

} // namespace

int64_t pointsOfNeighbour(const Folder& tables, const Neighbour& who, const RunningEvent& event, Instant now)
{
    const Pace pace = paceOf(tables, event);
    const double zeal = double(chanceOf(who.guid, event.start) % 1000) / 1000;
    const int times = pace.fewest + int(double(pace.most - pace.fewest) * zeal * zeal);
    const int done = int(times * (now - event.start).ticks / (event.end - event.start).ticks);
    int64_t points = 0;
    for (int time = 1; time <= done; ++time)
        points += pace.low + int(chanceOf(who.guid, event.start + time * 1min) % unsigned(pace.high - pace.low + 1));
    return points;
}

int placeInRanking(const Request& request, Ranking ranking, const RunningEvent& event, int64_t points)
{
    if (event.end <= utcNow())
        request.player.part<PastEvents>().remember(event, points);
    const auto all = contestants(request, ranking, event, points);
    const auto own = std::ranges::find(all, &request.player, &Contestant::who);
    return own != all.end() ? int(own - all.begin()) + 1 : 0;
}

const Modes rankingModes{
    {"minigameranknew", listRanking},
};

} // namespace quillhaven

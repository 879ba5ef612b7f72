// The standing of the league, and the boxes of the last race.
#include <algorithm>

#include "server/game_tables.h"
#include "server/guild/missions.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

// The same goods in other boxes each time; higher leagues find more in them.
Json boxOfRace(const RaceResult& race, int box, const Folder& tables)
{
    const Json& goods = tableRows(tables, "server/race_boxes.json");
    std::vector<std::pair<uint64_t, const Json*>> order;
    for (const Json& each : goods)
        order.emplace_back(chanceOf(race.race * 100 + int64_t(order.size()), {}), &each);
    std::ranges::sort(order);
    Json reward = *order.at(size_t(box - 1) % order.size()).second;
    if (e_RewardType(reward[0].get<int>()) == e_RewardType::Gold)
        reward[2] = reward[2].get<int>() * race.league;
    return reward;
}

Reply tellRaceStanding(const Request& request)
{
    enterRace(request);
    Json rows = Json::array();
    int rank = 1;
    for (const Rival& rival : raceStanding(request.player, request.tables, utcNow()))
        rows.push_back({rival.number, rival.name, rival.mark, rival.costumes, rival.points, rank++, 0});
    return {.data = rows};
}

Reply tellRaceBoxes(const Request& request)
{
    constexpr int boxesInRow = 12;
    const GuildRace& race = enterRace(request);
    if (race.results.empty())
        return {.data = {0, 0, 0, Json::array(), 0, 0}};
    const RaceResult& last = race.results.back();
    Json boxes = Json::array();
    for (int box = 1; last.boxes > 0 && box <= boxesInRow; ++box)
    {
        const Json reward = boxOfRace(last, box, request.tables);
        boxes.push_back({box, reward[0], reward[1], reward[2], int(last.opened.contains(box))});
    }
    return {.data = {0, last.rank, last.league, boxes, last.boxes, last.boxesLeft()}};
}

Reply openRaceBox(const Request& request)
{
    GuildRace& race = enterRace(request);
    const int box = number(request.data[2]);
    if (race.results.empty() || race.results.back().boxesLeft() <= 0 || box < 1 ||
        !race.results.back().opened.insert(box).second)
        return {};
    const Json reward = boxOfRace(race.results.back(), box, request.tables);
    credit(request.player, reward);
    return {.data = {box, reward}};
}

} // namespace

const Modes raceModes{
    {"guildmissionrank", tellRaceStanding},
    {"guildmissionreward", tellRaceBoxes},
    {"guildmissionrewardcollect", openRaceBox},
};

} // namespace quillhaven

// The standing of the league, and the boxes of the last race.
#include "server/game_tables.h"
#include "server/guild/boxes.h"
#include "server/guild/missions.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

Json boxOfRace(const RaceResult& race, int box, const Folder& tables)
{
    // The list, the opening and the post all ask here, so the goods of a box are worked out in one
    // way. Gold grows with the league: 200 in league 3 become 600.
    Json reward = goodsInBox(tableRows(tables, "server/race_boxes.json"), race.race, box);
    if (e_RewardType(reward[0].get<int>()) == e_RewardType::Gold)
        reward[2] = reward[2].get<int>() * race.league;
    return reward;
}

Reply tellRaceStanding(const Request& request)
{
    // What it returns isn't needed, but it settles what has ended, so it comes before the standing
    // is read.
    enterRace(request);
    Json rows = Json::array();
    int rank = 1;
    for (const Rival& rival : raceStanding(request.player, request.tables, utcNow()))
        rows.push_back({rival.number, rival.name, rival.mark, rival.costumes, rival.points, rank++, 0});
    return {.data = rows};
}

Reply tellRaceBoxes(const Request& request)
{
    const GuildRace& race = enterRace(request);
    if (race.results.empty())
        return {.data = {0, 0, 0, Json::array(), 0, 0}};
    const RaceResult& last = race.results.back();
    const auto goods = [&](int box) { return boxOfRace(last, box, request.tables); };
    const Json boxes = last.boxes > 0 ? tellRowOfBoxes(last.opened, goods) : Json::array();
    return {.data = {0, last.rank, last.league, boxes, last.boxes, last.boxesLeft()}};
}

Reply openRaceBox(const Request& request)
{
    GuildRace& race = enterRace(request);
    const int box = Number(request.data[2]);
    // insert() stands last, so a box is marked as opened just when the rest is in order, and one
    // that was open already brings no second reward. boxes says how many, not which: with 2 of
    // them and box 2 opened, box 1 can still be chosen.
    if (race.results.empty() || race.results.back().boxesLeft() <= 0 || box < 1 || box > boxesInRow ||
        !race.results.back().opened.insert(box).second)
        return {};
    const Json reward = boxOfRace(race.results.back(), box, request.tables);
    credit(request.player, reward);
    return {.data = {box, reward}};
}

} // namespace

void sendRaceBoxes(Account& player, const Folder& tables)
{
    constexpr int title = 42455, text = 42456;
    const GuildRace& race = ofGuild<GuildRace>(player);
    if (race.results.empty())
        return;
    const RaceResult& last = race.results.back();
    const auto goods = [&](int box) { return boxOfRace(last, box, tables); };
    // The result isn't changed here, so a second call for the same race would give the same boxes
    // to sendUnopened() again.
    sendUnopened(player, {.title = title, .text = text}, last.opened, last.boxesLeft(), goods);
}

const Modes raceModes{
    {"guildmissionrank", tellRaceStanding},
    {"guildmissionreward", tellRaceBoxes},
    {"guildmissionrewardcollect", openRaceBox},
};

} // namespace quillhaven

// Where the guild stands in the raid, and what that and its members' attacks bring.
#include <algorithm>

#include "server/game_tables.h"
#include "server/guild/boxes.h"
#include "server/guild/raids.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

// --- Places

Json placeRow(int place, const Rival& guild)
{
    // The order is what both rankings and the hall of fame send: place, points, number, name,
    // mark. Whoever needs more appends it behind.
    return {place, guild.points, guild.number, guild.name, guild.mark};
}

Reply tellLeague(const Request& request)
{
    const Guild& guild = enterGuild(request);
    // The result is dropped, but the call is needed: raidRivals reads the points straight from the
    // player's Raid, so a raid that is over must be settled first.
    enterRaid(request);
    Json rows = Json::array();
    int place = 1;
    for (const Rival& rival : raidRivals(request.player, request.tables, guildPeriodAt(guild, utcNow())))
    {
        Json row = placeRow(place++, rival);
        row.push_back(rival.costumes);
        rows.push_back(row);
    }
    return {.data = rows};
}

// Of all leagues, the player's guild first by itself.
Reply tellAllLeagues(const Request& request)
{
    constexpr size_t shown = 15;
    const Guild& guild = enterGuild(request);
    const Raid& raid = enterRaid(request);
    const GuildPeriod period = guildPeriodAt(guild, utcNow());
    // `own` stays null when none of the rivals is marked as the player's guild.
    Json own, rows = Json::array();
    int place = 1;
    for (const Rival& rival : rivalsAt(request.player, request.tables, GuildFloor::Raid, period, utcNow(),
                                       usualRaidPoints, raid.points, shown))
    {
        const Json row = placeRow(place++, rival);
        if (rival.isOwn)
            own = row;
        rows.push_back(row);
    }
    return {.data = {own, rows}};
}

// The list begins with the latest raid, as endRaid appends and this walks from the back.
Reply tellPast(const Request& request)
{
    constexpr size_t shown = 3;
    const Guild& guild = enterGuild(request);
    const Raid& raid = enterRaid(request);
    Json rounds = Json::array();
    for (auto past = raid.past.rbegin(); past != raid.past.rend(); ++past)
    {
        // Only the start of a past raid is stored; its whole period is worked out again from that.
        const GuildPeriod period = guildPeriodAt(guild, readInstant(past->start));
        Json places = Json::array();
        int place = 1;
        for (const Rival& rival : rivalsAt(request.player, request.tables, GuildFloor::Raid, period, period.end,
                                           usualRaidPoints, past->points))
            if (places.size() < shown)
                places.push_back(placeRow(place++, rival));
        // Periods count from 0, since -1 stands for none, but the player sees them from 1: period
        // 0 is shown as 1.
        rounds.push_back({past->period + 1, toText(period.start, "yyyy-MM-dd"), places});
    }
    return {.data = rounds};
}

Reply tellPlaces(const Request& request)
{
    Json rows = Json::array();
    for (const Json& row : tableRows(request.tables, "server/raid.json", "places"))
        rows.push_back({row.at("place"), row.at("keys"), row.at("rises")});
    return {.data = rows};
}

// --- Boxes of the last raid

Json boxOfRaid(const RaidResult& result, int box, const Folder& tables)
{
    // Listing, opening and posting all ask here with the period of the result, not the current
    // one, so a box is looked up the same way each time.
    return goodsInBox(tableRows(tables, "server/raid.json", "boxes"), result.period, box);
}

Reply tellBoxes(const Request& request)
{
    const RaidResult& result = enterRaid(request).result;
    const auto goods = [&](int box) { return boxOfRaid(result, box, request.tables); };
    // This asks for the keys that were won, not those left: with all of them used, the row of
    // boxes is still shown.
    const Json boxes = result.keys > 0 ? tellRowOfBoxes(result.opened, goods) : Json::array();
    return {.data = {result.keys, result.keysLeft(), boxes}};
}

Reply openBox(const Request& request)
{
    RaidResult& result = enterRaid(request).result;
    const int box = Number(request.data[2]);
    if (result.keysLeft() <= 0)
        return ended;
    // The order matters: insert comes last, so a number outside the row is never stored. It also
    // fails for a box that is open already. Storing the box is what spends the key, as keysLeft
    // subtracts the number of opened ones: 3 keys with boxes 2 and 5 open leave 1.
    if (box < 1 || box > boxesInRow || !result.opened.insert(box).second)
        return refused();
    const Json reward = boxOfRaid(result, box, request.tables);
    credit(request.player, reward);
    return {.data = {0, reward}};
}

// --- For taking part

Reply takeStep(const Request& request)
{
    constexpr int isGiven = 1;
    Raid& raid = enterRaid(request);
    const int attacks = Number(request.data[2]);
    const Json& step = tableRow(tableRows(request.tables, "server/raid.json", "steps"), "attacks", attacks);
    // A new raid starts with empty scores. If the player asks for the step of 5 attacks and has 0
    // by now, beginRaid has already posted what was reached in the old one.
    if (!step.empty() && raid.scores[request.player.guid].attacks < attacks) // there is a new raid: it came by post
        return ended;
    // An unknown step and one taken before get the same answer, 0 and no goods. The insert marks
    // the step before anything is credited, and sendSteps goes by the same set.
    if (step.empty() || !raid.stepsTaken.insert(attacks).second)
        return {.data = {0, Json::array()}};
    credit(request.player, step.at("reward"));
    return {.data = {isGiven, step.at("reward")}};
}

} // namespace

// This reads the stored result and must not call enterRaid: endRaid calls it from within raidAt,
// before the new result is in place, and would end the same raid over and over. It doesn't mark
// the boxes as opened, so it belongs right before the result is replaced or the guild is left.
void sendBoxes(Account& player, const Folder& tables)
{
    constexpr int title = 42530, text = 42531;
    const RaidResult& result = ofGuild<Raid>(player).result;
    const auto goods = [&](int box) { return boxOfRaid(result, box, tables); };
    sendUnopened(player, {.title = title, .text = text}, result.opened, result.keysLeft(), goods);
}

const Modes raidRewardModes{
    {"raidgrouprank", tellLeague}, {"raidglobalrank", tellAllLeagues}, {"raidhof", tellPast},
    {"raidfinreward", tellPlaces}, {"raidfinrewardinfo", tellBoxes},   {"raidfinrewardpick", openBox},
    {"raidjoinreward", takeStep},
};

} // namespace quillhaven

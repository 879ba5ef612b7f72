/*
 * Brings the raid of the player's guild up to date whenever it is needed: raidAt ends a raid whose
 * time is over, begins the next and lets fallen stages rise. Requests, the members' attacks, the
 * news of the floor and the farewell all pass through it first. An attack takes hp from a stage,
 * and the one that brings it to 0 leads on to fall, which sets when it rises and what the player
 * is owed. Functions that read the player's Raid directly, such as raidRivals and attackStage,
 * count on raidAt having run before them.
 */
#include "server/guild/raids.h"

#include <algorithm>

#include "server/game_tables.h"
#include "server/guild/member_prizes.h"
#include "server/rewards.h"
#include "server/social/mailbox.h"

namespace quillhaven
{

namespace
{

constexpr int highestLeague = 5;

// What the player had for taking part when they left a guild. It counts with the next one, until that raid would have
// made room for another.
struct RaidBefore
{
    static constexpr auto part = "raidBefore";
    std::set<int> stepsTaken;
    // The farewell stores the start of the next period here; from then on the steps no longer
    // carry over.
    std::string end;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(RaidBefore, stepsTaken, end)
};

const Json& placeRow(const Folder& tables, int place)
{
    return tableRow(tableRows(tables, "server/raid.json", "places"), "place", place);
}

// Periods are found by time, not by number, so this walks back: an hour before the start of one
// lies in the one before. From 9 to 7 it takes two steps.
GuildPeriod periodOf(const Guild& guild, int number, Instant now)
{
    GuildPeriod period = guildPeriodAt(guild, now);
    while (period.number > number)
        period = guildPeriodAt(guild, period.start - 1h);
    return period;
}

// What the player hasn't fetched in time comes by post.
void sendSpoils(Account& player, const Folder& tables, Raid& raid)
{
    constexpr int title = 42530, text = 42531;
    Json spoils = Json::array();
    // Reading the flag clears it too, so each fall is paid once, though fall, endRaid and the
    // farewell all come here. All owed stages go into one mail.
    for (RaidStage& stage : raid.stages)
        if (std::exchange(stage.isOwed, false))
            for (const Json& reward : raidStageRow(tables, stage.number).at("rewards"))
                spoils.push_back(reward);
    sendUntaken(player, {.title = title, .text = text, .goods = std::move(spoils)});
}

void sendSteps(Account& player, const Folder& tables, Raid& raid)
{
    constexpr int title = 42457, text = 42458;
    Json rewards = Json::array();
    // The number of attacks is tested before the insert, or steps not yet reached would be marked
    // as taken. If steps ask for 1, 3 and 5 attacks, and the player has made 4 and taken the
    // first, only the second is sent.
    for (const Json& step : tableRows(tables, "server/raid.json", "steps"))
        if (const int attacks = step.at("attacks");
            attacks <= raid.scores[player.guid].attacks && raid.stepsTaken.insert(attacks).second)
            rewards.push_back(step.at("reward"));
    sendUntaken(player, {.title = title, .text = text, .goods = std::move(rewards)});
}

// The steps are not sent here but in beginRaid: until the next raid begins, the scores remain and
// the player can still fetch them.
void endRaid(Account& player, const Folder& tables, Raid& raid, const GuildPeriod& period)
{
    constexpr size_t kept = 50;
    const int place = ownPlace(raidRivals(player, tables, period));
    // This has to come before the new result, which overwrites the old keys and opened boxes.
    sendBoxes(player, tables);
    // Storing the period here tells raidAt that this raid has been ended, so it isn't ended twice.
    // The set of opened boxes starts empty.
    raid.result = {
        .period = raid.period, .league = raid.league, .place = place, .keys = placeRow(tables, place).value("keys", 0)};
    raid.past.push_back({raid.period, raid.points, toText(period.start)});
    if (raid.past.size() > kept)
        raid.past.erase(raid.past.begin());
    sendSpoils(player, tables, raid);
    sendMemberPrize(player, tables, RankedGame::Raid, raid.scores);
}

void beginRaid(Account& player, const Folder& tables, Raid& raid, const GuildPeriod& period)
{
    const RaidBefore& before = player.part<RaidBefore>();
    // The period is -1 until the first raid in this guild has begun.
    const bool isFirst = raid.period < 0;
    // It needs the old scores and steps, which the assignment below wipes.
    if (!isFirst)
        sendSteps(player, tables, raid);
    // This is the place in the raid that endRaid has just settled, or settled earlier, so the end
    // must come before the beginning.
    const int rises = placeRow(tables, raid.result.place).value("rises", 0);
    // What isn't named here, such as points, scores and stages, falls back to its default. The old
    // points move into `earlier`, so the sum of both stays the same: 300 and 120 become 420 and 0.
    // The league stays within its bounds: 4 with a rise of 2 gives 5. Steps from a former guild
    // count only in the first raid here.
    raid = {.guild = raid.guild,
            .period = period.number,
            .league = std::clamp(raid.league + rises, 1, highestLeague),
            .earlier = raid.earlier + raid.points,
            .stepsTaken = isFirst && !isDue(before.end) ? before.stepsTaken : std::set<int>(),
            .result = raid.result,
            .past = std::move(raid.past)};
    // A stage has its full hp from the start, even if it opens later; isOpenAt checks both.
    for (const Json& row : tableRows(tables, "server/raid.json", "stages"))
        raid.stages.push_back({.number = row.at("stage"),
                               .hp = fullHp(row, raid.league),
                               .opens = toText(period.start + std::chrono::minutes(row.at("opensAfter").get<int>()))});
}

// Until the grace is over, heroes who were sent in time still arrive.
Raid& raidAt(Account& player, const Folder& tables, Instant now, Duration grace = tolerance)
{
    const Guild& guild = player.part<Guild>();
    Raid& raid = ofGuild<Raid>(player);
    // Without a guild there are no periods, and the raid is returned as it is.
    if (guild.number == 0)
        return raid;
    const GuildPeriod period = guildPeriodAt(guild, now);
    const bool hasBegun = raid.period >= 0, isNew = raid.period != period.number;
    // A raid ends when a newer period has come, or when its own is over by more than the grace.
    // With an end at 20:00 and a grace of 5 minutes, 20:03 leaves it running and 20:06 ends it. It
    // then stays as it is until the next period begins.
    if (hasBegun && (isNew || period.end + grace < now) && raid.result.period != raid.period)
        endRaid(player, tables, raid, periodOf(guild, raid.period, now));
    if (isNew)
        beginRaid(player, tables, raid, period);
    // The attacks are cleared with the new hp, or a player who helped the last time would be owed
    // for the next fall as well.
    for (RaidStage& stage : raid.stages)
        if (stage.hp == 0 && readInstant(stage.opens) <= now)
        {
            stage.hp = fullHp(raidStageRow(tables, stage.number), raid.league);
            stage.attacks.clear();
        }
    return raid;
}

void fall(Account& player, const Folder& tables, RaidStage& stage, Instant at)
{
    const Json& row = raidStageRow(tables, stage.number);
    Raid& raid = player.part<Raid>();
    raid.points += row.at("points").get<int>();
    stage.opens = toText(at + std::chrono::minutes(row.at("risesAfter").get<int>()));
    // Only those who have attacked since the stage last rose are in the map; without the player in
    // it, nothing is owed.
    if (stage.attacks.contains(player.guid))
    {
        // The flag can't count two falls, so what is still owed goes out by post before it is set
        // again.
        if (stage.isOwed) // since it fell the last time
            sendSpoils(player, tables, raid);
        stage.isOwed = true;
    }
    bringHome(player, stage, at);
}

// Every ten minutes one of the members takes heroes to a stage.
void attackByHabit(Account& player, const Folder& tables, Instant minute)
{
    constexpr int between = 10;
    constexpr uint64_t dice = 3, most = 4;
    // Whole minutes are counted: 12:20 passes, 12:21 doesn't.
    if ((minute.ticks / Duration(60s).ticks) % between != 0)
        return;
    const Guild& guild = player.part<Guild>();
    Raid& raid = raidAt(player, tables, minute);
    if (guild.members.empty() || !guildPeriodAt(guild, minute).isOn(minute))
        return;
    std::vector<RaidStage*> open;
    for (RaidStage& stage : raid.stages)
        if (stage.isOpenAt(minute))
            open.push_back(&stage);
    const uint64_t chance = chanceOf(guild.number, minute);
    const Neighbour* member = findNeighbour(guild.members[chance % guild.members.size()], tables);
    if (open.empty() || !member)
        return;
    // One number decides everything by different digits. With 12345, luck is 123 % 3 + 1 = 1, the
    // power 8 times the level, and 1 % 4 + 1 = 2 heroes go. Luck runs from 1 to 3, for 8, 11 or 14
    // times the level, and is the grade too.
    const int luck = int(chance / 100 % dice) + 1;
    attackStage(player, tables, *open[chance / 1000 % open.size()],
                {member->guid, member->level * (5 + 3 * luck), luck, int(chance / 10'000 % most) + 1}, minute);
}

std::pair<int, int> tellRaidFloor(const Request& request)
{
    return {1, raidAt(request.player, request.tables, utcNow()).result.keysLeft() > 0};
}

} // namespace

const MemberWorks raidWorks{{attackByHabit}};
// There is no grace here, so a raid whose time is over is ended at once and its boxes are in the
// post as well. The steps are sent before they are remembered, because sendSteps adds to the set
// that the next guild takes over.
const GuildFarewells raidFarewell{{[](Account& player, const Folder& tables) {
    Raid& raid = raidAt(player, tables, utcNow(), {});
    sendBoxes(player, tables);
    sendSpoils(player, tables, raid);
    sendSteps(player, tables, raid);
    player.part<RaidBefore>() = {raid.stepsTaken, toText(guildPeriodAt(player.part<Guild>(), utcNow()).nextStart)};
}}};
const FloorsNews raidFloor{{GuildFloor::Raid, tellRaidFloor}};

Raid& enterRaid(const Request& request)
{
    enterGuild(request);
    return raidAt(request.player, request.tables, utcNow());
}

std::vector<Rival> raidRivals(Account& player, const Folder& tables, const GuildPeriod& period)
{
    return rivalsAt(player, tables, GuildFloor::Raid, period, utcNow(), usualRaidPoints, player.part<Raid>().points);
}

const Json& raidStageRow(const Folder& tables, int stage)
{
    return tableRow(tableRows(tables, "server/raid.json", "stages"), "stage", stage);
}

// Multiplying comes first, as (league + 2) / 3 alone would be 1 for leagues 1 to 3. From 100 hp,
// league 1 keeps 100, league 2 has 133 and league 5 has 233.
int fullHp(const Json& stageRow, int league)
{
    return stageRow.at("hp").get<int>() * (league + 2) / 3;
}

// The stage must be open and belong to the player's raid: one with 0 hp would fall again and bring
// its points once more.
void attackStage(Account& player, const Folder& tables, RaidStage& stage, const RaidAttack& attack, Instant at)
{
    Raid& raid = player.part<Raid>();
    RaidScore& score = raid.scores[attack.who];
    // Only what the stage still has is counted: a power of 500 against 120 hp is noted as 120. The
    // grade below counts in full all the same.
    const int damage = std::clamp(attack.power, 0, stage.hp);
    stage.hp -= damage;
    stage.attacks[attack.who] += damage;
    raid.points += attack.grade;
    score.points += attack.grade;
    score.heroes += attack.heroes;
    ++score.attacks;
    player.part<Guild>().deedOf(attack.who);
    if (stage.hp == 0)
        fall(player, tables, stage, at);
}

void restHeroes(Account& player, const RaidStage& stage, Instant from)
{
    constexpr auto rest = 30min;
    // This is kept apart from the Raid, which a new raid or another guild replaces.
    for (const int64_t hero : stage.heroes)
        player.part<RaidHeroes>().byNumber[hero] = {stage.number, toText(from), toText(from + rest)};
}

void bringHome(Account& player, RaidStage& stage, Instant at)
{
    // Only heroes called back early get their rest from this moment; for the others nothing is
    // written here, and the stage is just emptied.
    if (readInstant(stage.end) > at)
        restHeroes(player, stage, at);
    stage.heroes.clear();
    stage.end.clear();
}

} // namespace quillhaven

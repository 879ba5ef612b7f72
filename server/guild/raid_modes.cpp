// What is done to the raid's monsters. Its places and boxes stand in raid_reward_modes.cpp.
#include <algorithm>

#include "guild/raid/raid_party.h"
#include "server/game_tables.h"
#include "server/guild/raids.h"
#include "server/heroes/heroes.h"
#include "server/heroes/party.h"
#include "server/prices.h"
#include "server/quests/levels.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

// The game gets these as numbers, from tellStage(), so their order matters.
enum StageClear // how the game sees a stage
{
    Standing,
    Fallen,
    JustFallen, // with the player's help: they get what it had
    OthersWereFaster,
};

// Heroes can still stand in the stage after their time is over, until they are brought home or
// others take their place, so both have to be asked.
bool isFighting(const RaidStage& stage)
{
    return !stage.heroes.empty() && !isDue(stage.end);
}

int jobOf(const Request& request, int stage)
{
    const Json& rows = tableRows(request.tables, "raid_stage.json");
    const auto row = std::ranges::find_if(rows, [stage](const Json& one) { return one.at(0) == stage; });
    return row != rows.end() ? row->at(4).get<int>() : 0;
}

// Each member who has been there has left a hero, always the same one.
Json othersHeroes(const Request& request, const RaidStage& stage)
{
    constexpr size_t most = 6;
    const int job = jobOf(request, stage.number);
    std::vector<int> kinds;
    for (const Json& row : tableRows(request.tables, "Character.json"))
        if (row.value("job", 0) == job && row.value("employ", 0) == 1)
            kinds.push_back(row.at("index"));
    Json heroes = Json::array();
    // The attacker's number picks the hero and no time goes in, so a member keeps the same one
    // from answer to answer. Testing kinds first keeps the remainder from being taken by zero.
    for (const auto& [who, power] : stage.attacks)
        if (who != request.player.guid && heroes.size() < most && !kinds.empty())
            heroes.push_back(kinds[chanceOf(who, {}) % kinds.size()]);
    return heroes;
}

Json ownHeroes(const Request& request, const RaidStage& stage)
{
    Json kinds = Json::array();
    if (isFighting(stage))
        for (const int64_t number : stage.heroes)
            if (const Hero* hero = heroesOf(request).find(number))
                kinds.push_back(hero->kind);
    return kinds;
}

Json bestAttackers(const Request& request, const RaidStage& stage)
{
    constexpr size_t shown = 3;
    // Power goes first in the pair, so the strongest come out in front, and equal powers are
    // ordered by the higher number of the member: 500 of 9, 700 of 4 and 500 of 12 become 4, 12,
    // 9.
    std::vector<std::pair<int64_t, int64_t>> attackers;
    for (const auto& [who, power] : stage.attacks)
        attackers.emplace_back(power, who);
    std::ranges::sort(attackers, std::greater());
    Json best = Json::array();
    for (const auto& [power, who] : attackers)
        if (best.size() < shown)
            best.push_back({best.size() + 1, power, nameOfMember(request, who)});
    return best;
}

// The goods change hands as the game hears of them.
StageClear settleStage(const Request& request, RaidStage& stage)
{
    // The debt is cleared in the same step as it is read, so the rewards are credited once. That
    // answer says JustFallen, later ones Fallen.
    if (!std::exchange(stage.isOwed, false))
        return stage.hp == 0 ? Fallen : Standing;
    for (const Json& reward : raidStageRow(request.tables, stage.number).at("rewards"))
        credit(request.player, reward);
    return JustFallen;
}

// How it fell comes in from outside, because finding out can change the stage and pay the player,
// and this function just tells.
Json tellStage(const Request& request, const RaidStage& stage, const Raid& raid, StageClear clear)
{
    const Json& row = raidStageRow(request.tables, stage.number);
    const Json info{stage.opens,
                    row.at("rewards"),
                    row.at("points"),
                    fullHp(row, raid.league),
                    stage.hp == 0 ? stage.opens : "",
                    row.at("minutes").get<int>() * 60,
                    Json::array({clear})};
    const Json attack{isFighting(stage) ? stage.end : "", stage.hp, othersHeroes(request, stage),
                      ownHeroes(request, stage), stage.attacks.size()};
    return {stage.number, info, attack, bestAttackers(request, stage)};
}

Json tellSteps(const Request& request, Raid& raid)
{
    Json steps = Json::array();
    for (const Json& row : tableRows(request.tables, "server/raid.json", "steps"))
        steps.push_back({row.at("attacks"), row.at("reward"), int(raid.stepsTaken.contains(row.at("attacks")))});
    // The brackets give a member without a score one of zeros, which is why the raid can't be
    // const here.
    return {raid.scores[request.player.guid].attacks, steps};
}

Reply tellStages(const Request& request)
{
    constexpr int group = 1;
    Raid& raid = enterRaid(request);
    Json stages = Json::array();
    // Asking for the stages is also what pays for them: settleStage() has run by the time
    // tellStage() reads the stage.
    for (RaidStage& stage : raid.stages)
        stages.push_back(tellStage(request, stage, raid, settleStage(request, stage)));
    return {.data = {{raid.league, group, "1"},
                     {raid.points, raid.scores[request.player.guid].points},
                     stages,
                     tellSteps(request, raid)}};
}

RaidStage* stageOf(Raid& raid, const Answer& number)
{
    const auto stage = std::ranges::find(raid.stages, number.AsInt(), &RaidStage::number);
    return stage != raid.stages.end() ? &*stage : nullptr;
}

// Each of them is there once, has the stage's job, and has rested.
bool mayFight(const Request& request, const RaidStage& stage, const std::set<int64_t>& heroes)
{
    // A hero the player doesn't have fails first, before their kind is looked up. No entry in
    // rests counts as rested.
    const auto& rests = request.player.part<RaidHeroes>().byNumber;
    return std::ranges::all_of(heroes, [&](int64_t number) {
        const Hero* hero = heroesOf(request).find(number);
        const auto rest = rests.find(number);
        return hero && heroRow(request.tables, hero->kind).value("job", 0) == jobOf(request, stage.number) &&
               (rest == rests.end() || isDue(rest->second.restsUntil));
    });
}

// The better they are, the more points their attack brings.
int raidGradeOf(const Request& request, const Party& party, int league)
{
    const int64_t level = standingOf(request.player, request.tables).level;
    // The row for the player's level has a list of strengths by league, with league 1 at index 0.
    // A league outside that list makes at() throw.
    const Json& needed = tableRowUpTo(tableRows(request.tables, "raid_HP.json"), level).at(1);
    return RaidGrade(party.strength, needed.at(size_t(league) - 1));
}

// What they are worth there.
Party sendHeroes(const Request& request, RaidStage& stage, const std::set<int64_t>& heroes)
{
    const int lasts = raidStageRow(request.tables, stage.number).at("minutes").get<int>() * 60;
    const Party party = raidPartyOf(request, heroes, lasts);
    // The party can shorten the stage's time: 30 minutes are 1800 seconds, and with 300 saved it
    // ends after 1500. raidPartyOf() is still told the full 1800.
    const Instant end = utcNow() + std::chrono::seconds(lasts - party.secondsSaved);
    stage.heroes.assign(heroes.begin(), heroes.end());
    stage.end = toText(end);
    restHeroes(request.player, stage, end);
    return party;
}

Reply enterStage(const Request& request)
{
    constexpr size_t mostHeroes = 4;
    const Answer& data = request.data;
    Raid& raid = enterRaid(request);
    RaidStage* entered = stageOf(raid, data[4]);
    // A set drops repeated heroes, which the comparison of sizes below then notices: 4, 4, 9
    // leaves two out of three and is refused.
    std::set<int64_t> heroes;
    for (const Answer& hero : data[5])
        heroes.insert(hero.AsInt());
    if (hasEnded(guildPeriodAt(request.player.part<Guild>(), utcNow()).end))
        return ended;
    if (!entered || isFighting(*entered) || heroes.empty() || heroes.size() != data[5].size() ||
        heroes.size() > mostHeroes || !mayFight(request, *entered, heroes))
        return refused();

    StageClear clear = OthersWereFaster;
    // If the stage isn't open, OthersWereFaster stays, and no hero is sent or has to rest. If it
    // is, the attack counts at once in attackStage(), before the time until stage.end has passed.
    if (entered->isOpenAt(utcNow() + tolerance))
    {
        const Party party = sendHeroes(request, *entered, heroes);
        attackStage(request.player, request.tables, *entered,
                    {request.player.guid, party.strength, raidGradeOf(request, party, raid.league), int(heroes.size())},
                    utcNow());
        clear = entered->hp == 0 ? settleStage(request, *entered) : Standing;
    }
    Json stages = Json::array();
    // The other stages are told without being settled. One that is still owed shows as Fallen here
    // and keeps its goods until tellStages() settles it.
    for (const RaidStage& stage : raid.stages)
        stages.push_back(tellStage(request, stage, raid,
                                   &stage == entered ? clear
                                   : stage.hp == 0   ? Fallen
                                                     : Standing));
    return {.data = {{raid.points, raid.scores[request.player.guid].points}, stages, tellSteps(request, raid)}};
}

// Heroes whose time is over come home for nothing.
Reply finishAttack(const Request& request)
{
    RaidStage* stage = stageOf(enterRaid(request), request.data[2]);
    if (!stage || stage->heroes.empty())
        return ended;
    // Time that is over costs nothing, and the end is read just while they fight. Payment comes
    // before bringHome(), so when it fails the heroes stay where they are.
    const int64_t price =
        isFighting(*stage) ? cashForTime(readInstant(stage->end) - utcNow(), request.tables, true) : 0;
    if (!pay(request.player, e_RewardType::Cash, price))
        return refused();
    bringHome(request.player, *stage, utcNow());
    return {.data = {price}};
}

} // namespace

const Modes raidModes{
    {"raidstageinfo", tellStages},
    {"raidstageenter", enterStage},
    {"raidstageinstantdone", finishAttack},
};

} // namespace quillhaven

// Expeditions. The server deals out the stages, knows how well each will end as soon as the party sets out, and grants
// what it has won once.
#include <algorithm>
#include <cmath>
#include <functional>
#include <numeric>

#include "data/reward_item.h"
#include "dungeon/stage_rules.h"
#include "engine/text.h"
#include "server/chance.h"
#include "server/coupons.h"
#include "server/events/season_goods.h"
#include "server/game_tables.h"
#include "server/heroes/expeditions.h"
#include "server/heroes/heroes.h"
#include "server/heroes/party.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/quests/deeds.h"
#include "server/quests/levels.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

using Rows = std::vector<const Json*>;

// The answer where a request changes nothing but is not refused either, such as a second help at
// the same accident.
const Reply nothing;

// The tables

enum StageColumn
{
    // Positions within a row of DungeonStageData.json. A given number skips columns that are not
    // read, and those after it count on from there: Points is 5, Accidents 12 and Delay 17.
    StageIndex,
    OfBoard,
    Type,
    Time = 4,
    Points,
    StaminaCost = 10,
    Concept,
    Accidents,
    HelpKind = 14,
    HelpValue,
    HelpAmount,
    Delay,
};
constexpr int bossStage = 1, specialStage = 2;
// Limits both the party that enter lets go and the heroes whose strength decides about a
// requirement.
constexpr size_t mostHeroes = 4;

// An unknown stage gives an empty row instead of an error, so callers may read the columns first
// and refuse afterwards, as enter does when there is no such place.
const Json& stageRow(const Request& request, int stage)
{
    // Must be as long as the highest StageColumn asks, 18 entries up to Delay, and hold an array
    // at Accidents, whose size help reads. It is static because a reference to it is returned.
    static const Json none = Json::array({0, 0, 0, "", 0, 0, "", 0, 0, 0, 0, 0, Json::array(), 0, 0, 0, 0, 0});
    const Json& rows = tableRows(request.tables, "DungeonStageData.json");
    const auto found = std::ranges::find_if(rows, [stage](const Json& row) { return row.at(StageIndex) == stage; });
    return found != rows.end() ? *found : none;
}

// Either the bosses of a board or all its other stages, special ones included, in the order of the
// table. The pointers lead into the table itself, so they must not outlive it.
Rows stagesOf(const Request& request, int board, bool ofBoss)
{
    Rows stages;
    for (const Json& row : tableRows(request.tables, "DungeonStageData.json"))
        if (row.at(OfBoard) == board && (row.at(Concept) == bossStage) == ofBoss)
            stages.push_back(&row);
    return stages;
}

// A board points to an event object, and the type of that object tells whether its stages are
// floors. Such boards get their places from dealFloor, the others from dealNext.
bool isClimbed(const Request& request, int board)
{
    constexpr int floors = 4;
    const Json& objects = tableRows(request.tables, "event_object.json");
    return tableRow(objects, "event_index", boardRow(request.tables, board).value("eventObjectIndex", 0))
               .value("event_type", 0) == floors;
}

// Kind 0 asks for nothing. Grade and rarity are lower limits, whereas job, gender, body and tribe
// must match exactly. The kind must lie within 0 to 6, as columns has names for 1 to 4 only.
bool isMet(const Request& request, const Hero& hero, int kind, int value)
{
    enum
    {
        Job = 1,
        Gender,
        Body,
        Tribe,
        Grade,
        Rare,
    };
    const Json& row = heroRow(request.tables, hero.kind);
    constexpr const char* columns[] = {"", "job", "gender", "modelSize", "tribe"};
    return kind == 0       ? true
           : kind == Grade ? hero.grade >= value
           : kind == Rare  ? row.value("rare", 0) >= value
                           : row.value(columns[kind], 0) == value;
}

// Of those who may go, the strongest four.
int bestPowerFor(const Request& request, int board, const Json& required)
{
    // A requirement row holds two conditions, at 3 and 4 and at 5 and 6, and a hero must meet
    // both. Heroes who rest or are away count too, since this asks what the player owns and not
    // who is free now.
    std::vector<int> powers;
    for (const auto& [id, hero] : request.player.part<Heroes>().owned)
        if (const int job = heroRow(request.tables, hero.kind).value("job", 0);
            job >= 1 && job <= 3 && isMet(request, hero, required.at(3), required.at(4)) &&
            isMet(request, hero, required.at(5), required.at(6)))
            powers.push_back(strengthOf(request, hero, {.board = board}));
    std::ranges::sort(powers, std::greater());
    powers.resize(std::min(powers.size(), mostHeroes));
    return std::accumulate(powers.begin(), powers.end(), 0);
}

// Some stages ask for certain heroes, but only where the player's own can do it. Only two boards let the player say no.
int requirementFor(const Request& request, int board, int dealt, const Json& stage)
{
    constexpr int often = 3;
    // dealNext has already counted the stage when it calls this, so the third, sixth and ninth
    // ordinary stage may ask for something. Bosses do not move that count.
    if ((board != 1 && board != 3) || dealt % often != 0)
        return 0;
    std::vector<int> met;
    // Half the stage's points is enough: with 1000 points, a requirement is considered if the best
    // four who meet it reach 500 together.
    for (const Json& row : tableRows(request.tables, "DungeonRequire.json"))
        if (bestPowerFor(request, board, row) * 2 >= stage.at(Points).get<int>())
            met.push_back(row.at(0));
    return anyOf(met);
}

// The better the rank, the more of the last lines open.
Json rewardsOfSeason(const Request& request, const Json& stage)
{
    constexpr int inEachLine = 4;
    const int find = currentStep(request.player, request.tables).find;
    // In each line the last number tells whether it was taken, 0 at first and 1 after reward.
    // Experience has to stay in front, as reward and settle look at the first line to learn
    // whether anything was taken.
    Json rewards{{e_RewardType::Exp, 0, stage.at(Points).get<int>() / 2, 0}};
    for (int rank = 0; rank < 3; ++rank)
        rewards.push_back({e_RewardType::Mater, find, inEachLine, 0});
    return rewards;
}

// Experience first, then gold, a boss's hostage, and what lies about there.
Json rewardsOf(const Request& request, int board, const Json& stage)
{
    constexpr int finds = 4, hostages = 3;
    if (isOfSeason(request.tables, board))
        return rewardsOfSeason(request, stage);
    // With 200 points and a cost of 8, this gives 25 experience and 100 gold, and each find comes
    // 1 + 8 / 4 = 3 times its amount.
    const int points = stage.at(Points), cost = stage.at(StaminaCost);
    Json rewards{{e_RewardType::Exp, 0, 5 + points / 10, 0}, {e_RewardType::Gold, 0, points / 2, 0}};
    if (const auto heroes = heroesForHire(request.tables, 1, 2);
        stage.at(Concept) == bossStage && !heroes.empty() && chance(hostages) == 0)
        rewards.push_back({e_RewardType::Character, anyOf(heroes), 1, 0});
    const Json& found = tableRow(tableRows(request.tables, "server/expedition_finds.json"), "board", board);
    const Json& goods = found.at("finds");
    // The finds are neighbours in the list, from a start that chance moves, and wrap round at its
    // end: of six goods, a start of 10 gives numbers 4, 5, 0 and 1. With four goods or more none
    // comes twice. The list must not be empty, as its size is the divisor.
    const int first = stage.at(StageIndex).get<int>() + chance(int(goods.size()));
    for (int i = 0; i < finds; ++i)
    {
        const Json& good = goods[size_t(first + i) % goods.size()];
        rewards.push_back({e_RewardType::Mater, good.at(0), good.at(1).get<int>() * (1 + cost / 4), 0});
    }
    return rewards;
}

// Whatever is not named here takes its default, so assigning the result to a place also wipes the
// party, outcome, rank and helped accidents of the stage before.
StagePlace deal(const Request& request, int board, const Json& stage, int requirement)
{
    const int delay = stage.at(Delay);
    return {.stage = stage.at(StageIndex),
            .requirement = requirement,
            .delayEnd = delay > 0 ? toText(utcNow() + std::chrono::seconds(delay)) : "",
            .rewards = rewardsOf(request, board, stage)};
}

// One stage after the other, until the boss comes.
StagePlace dealNext(const Request& request, int index, Board& board)
{
    const int needed = boardRow(request.tables, index).value("dungeonBossPoint", 0); // the gauge is full one before
    const Rows bosses = stagesOf(request, index, true), stages = stagesOf(request, index, false);
    // A board whose table gives no boss points never leaves the ordinary stages, and one without
    // boss rows goes on with them even when the gauge is full.
    if (needed > 0 && board.bossPoints >= needed && !bosses.empty())
    {
        // The gauge empties when the boss is dealt, not when it is beaten, so a lost boss has to
        // be earned again.
        board.bossPoints = 0;
        return deal(request, index, *bosses[size_t(chance(int(bosses.size())))], 0);
    }
    // Goes round the stages in table order: with five of them, a count of 7 picks the one at
    // position 2. The count moves on before requirementFor sees it.
    const Json& stage = *stages[size_t(board.dealt++) % stages.size()];
    return deal(request, index, stage, requirementFor(request, index, board.dealt, stage));
}

// The boss lives on the last floor.
StagePlace dealFloor(const Request& request, int index, size_t floor)
{
    Rows floors = stagesOf(request, index, false);
    const Rows bosses = stagesOf(request, index, true);
    // Bosses are put behind the ordinary stages, so with four of those and one boss, place 4 holds
    // the boss. The same floor always gives the same stage.
    floors.insert(floors.end(), bosses.begin(), bosses.end());
    return deal(request, index, *floors[floor % floors.size()], 0);
}

// Nearly every mode reaches its board through here, which creates it on first use and fills its
// free places. The board must be open: closeBoards erases closed ones, and the reference returned
// would then lead nowhere.
Board& boardOf(const Request& request, int index)
{
    Board& board = request.player.part<Expeditions>().boards[index];
    // Runs after the board has been created, so a new one gets its day at once, and before
    // anything is dealt or counted, so yesterday's numbers are gone by then.
    closeBoards(request.player, request.tables); // others: this one is open
    const size_t places = boardRow(request.tables, index).value("boardMaxStage", size_t(0));
    // Only missing places are dealt, and those already there keep their stage and party. For a
    // climbed board the number of places so far is also the next floor.
    while (board.places.size() < places)
        board.places.push_back(isClimbed(request, index) ? dealFloor(request, index, board.places.size())
                                                         : dealNext(request, index, board));
    return board;
}

// Null: there is no such place.
StagePlace* placeOf(const Request& request)
{
    auto& places = boardOf(request, Number(request.data[1])).places;
    // A negative number turns into a huge one here and fails the comparison below, so one test
    // covers both ends.
    const auto slot = size_t(request.data[2].AsInt());
    return slot < places.size() ? &places[slot] : nullptr;
}

// What is told

Json told(const Request& request, const StagePlace& place)
{
    // The game knows these by position alone, so the order must stay. The time is the full one of
    // the table, whereas end already contains what the party or a help has saved.
    return {place.stage,
            "",
            stageRow(request, place.stage).at(Time),
            place.end,
            100,
            place.outcome,
            place.heroes,
            place.rewards,
            0,
            place.delayEnd,
            place.requirement,
            place.rank,
            place.eventHeroes};
}

// Tells only of boards the player has been to and deals nothing, since it reads them directly and
// not through boardOf.
Reply times(const Request& request)
{
    Json boards = Json::array();
    closeBoards(request.player, request.tables);
    for (const auto& [index, board] : request.player.part<Expeditions>().boards)
    {
        Json places = Json::array();
        for (const StagePlace& place : board.places)
            places.push_back({place.stage, place.outcome, place.end, place.delayEnd, place.requirement});
        boards.push_back({index, places});
    }
    return {.data = std::move(boards)};
}

Reply stages(const Request& request)
{
    const int index = Number(request.data[1]);
    // Before the question whether the board is open, so that what was won on a closed one is sent
    // even if the player asks for just that board. whileOpen would turn the request away earlier.
    closeBoards(request.player, request.tables);
    if (!isOpen(request.tables, index))
        return nothing;
    Board& board = boardOf(request, index);
    // settle sets the floor to the slot plus one, so after winning the last of five places it is
    // 5, beyond the end.
    if (size_t(board.floor) >= board.places.size()) // the game was left on the roof: the climb begins anew
        board.floor = 0;
    Json places = Json::array();
    for (const StagePlace& place : board.places)
        places.push_back(told(request, place));
    return {.data = {index, 0, board.entries, board.bossPoints, places, 0, 0, board.dailyCount, int(board.isDailyPaid),
                     board.floor, Json::array()}};
}

// The way of a party

bool isFree(const Request& request, int64_t hero)
{
    const Hero* found = request.player.part<Heroes>().find(hero);
    const auto isAtWork = [hero](const auto& unit) { return unit.second.hero == hero; };
    // A party stays listed in its place until settle deals a new stage there, so its heroes are
    // not free when their time is up but only after that, once they have rested as well.
    return found && isDue(found->restsUntil) && !request.player.part<Expeditions>().isOnExpedition(hero) &&
           std::ranges::none_of(request.player.town.units, isAtWork);
}

void countFor(const Request& request, eMissionKind kind, int value)
{
    countDeed(request.player, request.tables, {kind, value});
}

// Nobody would be there to take what they find.
bool isTooLate(const Request& request, const Way& way)
{
    const RunningEvent event = eventAt(request.tables, utcNow());
    // Reckons with the full time of the stage, before anything a party may save: a way of 60
    // minutes is refused when the season ends in 50.
    return way.isOfSeason &&
           (event.type != EventType::Season || hasEnded(event.end - std::chrono::seconds(way.seconds)));
}

Reply enter(const Request& request)
{
    const Answer& data = request.data;
    StagePlace* place = placeOf(request);
    const Json& stage = stageRow(request, place ? place->stage : 0);
    const Way way{Number(data[1]), stage.at(Time), isOfSeason(request.tables, Number(data[1]))};
    if (isTooLate(request, way))
        return ended;
    // A set, so a hero named twice goes once and only different heroes count towards the limit.
    std::set<int64_t> heroes;
    for (const Answer& hero : data[3])
        heroes.insert(hero.AsInt());
    const bool mayGo = place && place->outcome == StagePlace::Open && place->stage != 0 && isDue(place->delayEnd) &&
                       !heroes.empty() && heroes.size() <= mostHeroes &&
                       std::ranges::all_of(heroes, [&](int64_t hero) { return isFree(request, hero); });
    // Stamina is taken last and only if all else allows the way, so a party that may not go costs
    // nothing.
    if (!mayGo || !request.player.part<Stamina>().take(stage.at(StaminaCost), request.player.level))
        return refused();
    place->heroes.assign(heroes.begin(), heroes.end());
    // The outcome and rank are settled now, from the party as it sets out; the time only decides
    // when reward and settle accept them. The party must be in place before, as its strength, its
    // rank and the time it saves follow from it.
    const Party party = partyOf(request, place->heroes, way);
    place->outcome = isFarTooWeak(request, party, stage.at(Points)) ? StagePlace::Failed : StagePlace::Succeeded;
    place->end = toText(utcNow() + std::chrono::seconds(way.seconds - party.secondsSaved));
    place->delayEnd.clear();
    place->rank = rankOf(request, party, stage.at(Points));
    place->eventHeroes = party.favoured;
    ++boardOf(request, Number(data[1])).entries;
    countFor(request, eMissionKind::STAGE_CLEAR, Number(data[1]));
    countFor(request, eMissionKind::SPECIAL_DUNGEON_SPECIAL_STAGE, stage.at(Type));
    countFor(request, eMissionKind::SPECIAL_STAGE, stage.at(Concept));
    return {.data = {data[1].AsInt(), data[2].AsInt(), place->end, place->outcome, 0, place->rank, place->eventHeroes}};
}

// For nothing while the tutorial shows it, else for a coupon or cash.
Reply finishStage(const Request& request)
{
    const Answer& data = request.data;
    StagePlace* place = placeOf(request);
    const bool isDelay = Number(data[3]) == 1, isTaught = request.player.tutorial[0] == 1 && Number(data[4]) == 1;
    // The check value comes last, so a request that already fails at the place or its outcome does
    // not reach it.
    if (!place || (!isDelay && place->outcome == StagePlace::Open) || !takeCheckValue(request.player, data[5].AsText()))
        return refused();
    // One path for both uses: the reference picks the wait before a stage or the way itself, and
    // price and new end follow from it.
    std::string& end = isDelay ? place->delayEnd : place->end;
    const Duration left = readInstant(end) - utcNow();
    const int coupon = Number(data[6]);
    const int64_t price = isTaught || coupon ? 0 : cashForTime(left, request.tables, !isDelay);
    // A coupon makes the price 0, so a player gives either the coupon or cash. If either is
    // lacking, the place stays as it was.
    if ((coupon && !request.player.part<Coupons>().take(coupon, Coupons::ForExpeditions)) ||
        !pay(request.player, e_RewardType::Cash, price))
        return refused();
    end = isDelay ? "" : toText(utcNow());
    // Whoever pays for the way wins, even if the party had been too weak when it set out.
    if (!isDelay)
        place->outcome = StagePlace::Succeeded;
    return {.data = {price}};
}

// Each accident helps once. Time is saved, but the party still needs a moment.
Reply help(const Request& request)
{
    constexpr auto least = std::chrono::seconds(4);
    const Answer& data = request.data;
    auto& places = boardOf(request, Number(data[1])).places;
    // The slot comes at 3 here, with the stage at 2, so placeOf, which reads the slot at 2, does
    // not fit.
    const auto slot = size_t(data[3].AsInt());
    if (slot >= places.size())
        return nothing;
    StagePlace& place = places[slot];
    const Json& stage = stageRow(request, place.stage);
    const int accident = Number(data[4]);
    // The stage must still be the one the game means, as the place may have been dealt anew. The
    // insertion comes last: only a help that passes all other tests uses up its accident.
    if (place.stage != Number(data[2]) || place.outcome == StagePlace::Open || accident < 0 ||
        size_t(accident) >= stage.at(Accidents).size() || !place.helped.insert(accident).second)
        return nothing;
    countFor(request, eMissionKind::SPECIAL_STAGE_SPECIAL_OUTBREAK, Number(data[1]));
    countFor(request, eMissionKind::SPECIAL_DUNGEON_SPECIAL_STAGE_OUTBREAK, place.stage);
    countFor(request, eMissionKind::SPECIAL_STAGE_OUTBREAK, int(slot) + 1);
    const auto kind = e_RewardType(stage.at(HelpKind).get<int>());
    const int value = stage.at(HelpValue), amount = stage.at(HelpAmount);
    // With 60 seconds left and 30 to save, 30 remain; with 20 left, 4 remain. If only 2 are left,
    // the inner minimum keeps the old end, so a help can never make the way longer.
    if (kind == e_RewardType::BonusTime)
        place.end = toText(std::max(readInstant(place.end) - std::chrono::seconds(amount),
                                    std::min(readInstant(place.end), utcNow() + least)));
    else
        credit(request.player, kind, value, amount);
    return {.data = {data[1].AsInt(), data[3].AsInt(), kind, value, amount}};
}

// When all is over

// What a chest holds at most: the game's chance decides.
struct Chest
{
    // Counts from the first line of the place's rewards; later ones stay shut.
    size_t lines = 0;
    double exp = 1; // how often each is given
    int goods = 1;
};

Chest chestOf(const Request& request, int board, const StagePlace& place)
{
    enum
    {
        Lines = 1,
        ExpRates,
        Rates,
    };
    constexpr int boards = 3, bosses = 4, specials = 5;
    const int kind = stageRow(request, place.stage).at(Concept);
    // Boards 1 to 3 have categories 0 to 2, and all from 4 on share 3. A boss or special stage has
    // its own category, whichever board it is on.
    const int category = kind == bossStage ? bosses : kind == specialStage ? specials : std::min(board - 1, boards);
    const int64_t level = standingOf(request.player, request.tables).level;
    const Json& row = tableRowUpTo(tableRows(request.tables, "dungeonRewardMultiply.json"), level);
    // Reads column, category and rank in turn. A rank beyond the list takes its last entry.
    const auto ofRank = [&](int column) -> const Json& {
        const Json& ranks = row.at(size_t(column)).at(size_t(category));
        return ranks.at(std::min(size_t(place.rank), ranks.size() - 1));
    };
    Chest chest{.exp = ofRank(ExpRates).at(1)};
    // The same function decides in untakenOf what the post brings, so a trail gives equally many
    // lines whether the player takes them or the season ends first.
    if (isOfSeason(request.tables, board))
        chest.lines = linesOnTrail(place.rank);
    else
    {
        chest.lines = ofRank(Lines).get<size_t>() + (place.requirement == 0);
        chest.goods = ofRank(Rates).at(1);
    }
    return chest;
}

// As many as there are rates. A hero's rate is its grade.
Reply reward(const Request& request)
{
    constexpr double rounding = 1e-6;
    StagePlace* place = placeOf(request);
    if (!place || !place->isOver() || place->outcome != StagePlace::Succeeded)
        return refused();
    // The first line is the mark for this, so the deeds count once even if the player comes back
    // for further lines.
    if (place->rewards[0][3] == 0) // nothing was taken yet
    {
        countFor(request, eMissionKind::STAGE_REWARD_COUNT, Number(request.data[1]));
        if (stageRow(request, place->stage).at(Concept) == bossStage)
            countFor(request, eMissionKind::STAGE_BOSS, Number(request.data[1]));
    }
    const Chest chest = chestOf(request, Number(request.data[1]), *place);
    Json heroes = Json::array();
    // settle does not clear the place as long as this is set.
    place->keepsHero = false;
    // The shortest of three decides: the rates sent, the lines there are, and those the chest
    // opens.
    for (size_t i = 0; i < std::min({request.data[3].size(), place->rewards.size(), chest.lines}); ++i)
    {
        Json& line = place->rewards[i];
        const auto kind = e_RewardType(line[0].get<int>());
        // Makes a repeated request harmless: what has been taken is passed over, and the rest is
        // still given.
        if (line[3] != 0)
            continue;
        line[3] = 1;
        const int value = line[1], amount = line[2];
        // The rate comes from the game as text, so it is only a wish: unreadable text counts as 1,
        // and the chest sets the upper limit. With at most 3, a rate of 2.9 gives 2 and one of 50
        // gives 3.
        const double rate = parseNumber<double>(request.data[3][i].AsText()).value_or(1);
        const int times = std::clamp(int(rate), 1, chest.goods);
        // Experience keeps the fraction of its rate and is rounded up, less a trifle: 50 times 1.1
        // comes out slightly above 55 and would otherwise give 56. Goods add one for each favoured
        // hero, so 4 pieces twice with one such hero make 9.
        if (IsHero(kind))
        {
            const auto id = request.player.part<Heroes>().add(value, times);
            heroes.push_back({line[0], value, id, times, heroRow(request.tables, value).value("skillList", Json())});
        }
        else if (kind == e_RewardType::Exp)
            credit(request.player, kind, 0, int64_t(std::ceil(std::clamp(rate, 1., chest.exp) * amount - rounding)));
        else
            credit(request.player, kind, value, times * amount + place->eventHeroes);
    }
    return {.data = std::move(heroes)};
}

std::string restAfterExpedition(const Request& request, const StagePlace& place)
{
    constexpr int part = 5, least = 30, most = 600;
    // A fifth of the full time within limits: 100 seconds of way need 30 of rest, 1800 need 360,
    // and 7200 need 600.
    const int rest = std::clamp(stageRow(request, place.stage).at(Time).get<int>() / part, least, most);
    const std::string end = toText(utcNow() + std::chrono::seconds(rest));
    // A hero may have left the player since the party set out, and is then passed over.
    for (const int64_t number : place.heroes)
        if (Hero* hero = request.player.part<Heroes>().find(number))
            hero->restsUntil = end;
    return end;
}

// Only a stage that is over makes room for the next one, and one that succeeded only once its rewards are taken.
Reply settle(const Request& request)
{
    const int index = Number(request.data[1]), slot = Number(request.data[2]);
    StagePlace* place = placeOf(request);
    const bool hasWon = place && place->outcome == StagePlace::Succeeded;
    if (!place || !place->isOver() || (hasWon && (place->rewards[0][3] == 0 || place->keepsHero)))
        return nothing;
    Board& board = boardOf(request, index);
    const bool isFloor = isClimbed(request, index), givesUp = Number(request.ping[2]) == 1;
    // A lost floor costs cash unless the player gives up. pay stands last, so nobody is charged in
    // the other cases.
    if (isFloor && !hasWon && !givesUp && !pay(request.player, e_RewardType::Cash, cashToGoOn))
        return refused();
    // Has to come before the place is dealt anew, which forgets both the party and the stage.
    const std::string rest = restAfterExpedition(request, *place);
    if (hasWon)
    {
        ++board.dailyCount;
        // A boss adds nothing to the gauge, which dealNext emptied when it dealt that boss.
        if (stageRow(request, place->stage).at(Concept) != bossStage)
            ++board.bossPoints;
    }
    if (isFloor && hasWon)
        board.floor = slot + 1;
    // A floor gets its own stage again, so the tower stays as it is, while other boards move on to
    // the next stage.
    if (isFloor)
        *place = dealFloor(request, index, size_t(slot));
    else
        *place = dealNext(request, index, board);
    Json next = told(request, *place);
    next.insert(next.begin(), slot);
    return {.data = {index, board.bossPoints, next, board.dailyCount, 0, Json::array(), rest}};
}

// For whom nobody fits, and for a climb that begins again. Whoever is on the way comes home first.
Reply dealAnew(const Request& request)
{
    const int index = Number(request.data[1]), slot = Number(request.data[2]);
    Board& board = boardOf(request, index);
    const auto isBusy = [](const StagePlace& place) { return place.outcome != StagePlace::Open; };
    // A slot below zero means the whole climb.
    if (slot >= 0)
    {
        StagePlace* place = placeOf(request);
        // Only a stage that asks for certain heroes can be exchanged, and only before a party has
        // set out.
        if (!place || isBusy(*place) || place->requirement == 0)
            return nothing;
        *place = dealNext(request, index, board);
    }
    else if (isClimbed(request, index) && std::ranges::none_of(board.places, isBusy))
    {
        // Nothing is dealt here: the next call of boardOf finds the places missing and fills them
        // from the first floor.
        board.places.clear();
        board.floor = 0;
    }
    return {.data = {index}};
}

Reply dailyReward(const Request& request)
{
    const int index = Number(request.data[1]);
    Board& board = boardOf(request, index);
    // Also false once paid, so a second request gets nothing. What is not fetched by the end of
    // the day closeDay sends by post.
    if (!isDayEarned(request.tables, index, board))
        return ended;
    board.isDailyPaid = true;
    credit(request.player, e_RewardType::Cash, 0, cashOfDay);
    return {.data = {e_RewardType::Cash, 0, cashOfDay}};
}

// Each offer once a day.
Reply sellStamina(const Request& request)
{
    struct Offer
    {
        int amount, price;
    };
    constexpr Offer offers[] = {{5, 1}, {15, 3}, {30, 5}};
    const int chosen = Number(request.data[1]);
    // A negative choice asks for the list: one line for each offer, then all prices together, so
    // [0, 0, 5], [0, 0, 15], [0, 0, 30] and [1, 3, 5].
    if (chosen < 0)
    {
        Json amounts = Json::array(), prices = Json::array();
        for (const Offer& offer : offers)
        {
            amounts.push_back({0, 0, offer.amount});
            prices.push_back(offer.price);
        }
        amounts.push_back(prices);
        return {.data = std::move(amounts)};
    }
    auto& stamina = request.player.part<Stamina>();
    if (size_t(chosen) >= std::size(offers) || !stamina.buy(chosen) ||
        !pay(request.player, e_RewardType::Cash, offers[chosen].price))
        return refused();
    stamina.add(offers[chosen].amount, request.player.level);
    return {.data = {offers[chosen].price}};
}

// What was won on a board that has closed comes by post.
template <Reply (*mode)(const Request&)>
Reply whileOpen(const Request& request)
{
    // Keeps the rule that boardOf needs, since the modes wrapped in this all work on the board
    // named at 1.
    return isOpen(request.tables, Number(request.data[1])) ? mode(request) : ended;
}

} // namespace

// Three go without whileOpen: times covers all boards, stages closes them itself before it asks,
// and the number at 1 in sellStamina is an offer and not a board.
const Modes dungeonModes{
    {"dungeontimeinfo", times},
    {"stagelist", stages},
    {"enterstage", whileOpen<enter>},
    {"instantdone", whileOpen<finishStage>},
    {"stageeventreward", whileOpen<help>},
    {"stagereward", whileOpen<reward>},
    {"rewardstage", whileOpen<settle>},
    {"refreshstagelist", whileOpen<dealAnew>},
    {"stagerewarddaily", whileOpen<dailyReward>},
    {"buystamina", sellStamina},
};

} // namespace quillhaven

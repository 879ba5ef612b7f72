// What the game hands out by itself and tells afterwards: for touched people and trees, from talks, after a bad night.
// Whatever it tells, nobody gets more than the tables give.
#include <algorithm>
#include <limits>
#include <numeric>

#include "server/days.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/levels.h"
#include "server/quests/talks.h"
#include "server/rewards.h"
#include "server/town/citizens.h"
#include "user/records/save_activity.h"

namespace quillhaven
{

namespace
{

// One thing that a source may give. In saveGains() it stands both for what the tables allow and
// for what the game claims, and the two are compared.
struct Gain
{
    e_RewardType kind;
    int value;
    int64_t amount; // at most
};

Gain gainIn(const Json& row, size_t first)
{
    return {row.at(first).get<e_RewardType>(), row.at(first + 1), row.at(first + 2)};
}

// From buildings that work without workers. It stands behind their products.
std::vector<Gain> gainsOfBuildings(const Request& request, int64_t)
{
    constexpr size_t place = 3;
    std::set<int> kinds;
    // Kinds are gathered in a set: ten buildings of one kind still allow one gain within a
    // request. Their number counts in mostTimesADay() instead.
    for (const auto& [guid, unit] : townOf(request.player, request.tables).units)
        kinds.insert(unit.kind);
    std::vector<Gain> gains;
    for (const Json& row : tableRows(request.tables, "fieldunitdata.json", "fieldunit"))
        if (const auto products = row.find("product_info");
            products != row.end() && products->size() > place && kinds.contains(row.at("unit_index").get<int>()))
        {
            const Json& reward = products->at(place);
            gains.push_back({e_RewardType(reward.value("reward_kind", 0)), reward.value("reward_value", 0),
                             reward.value("reward_amount", 0)});
        }
    return gains;
}

// Asking is already the visit: the citizen is entered as met before a claim is looked at, so a
// second request on the same day finds nothing to give. An unknown citizen isn't entered, as that
// check comes first.
std::vector<Gain> gainsOfPeople(const Request& request, int64_t citizen)
{
    const auto& people = tableRows(request.tables, "CitizenNpcData.json");
    const bool livesHere = std::ranges::any_of(people, [=](const Json& row) { return row.at(0) == citizen; });
    if (!livesHere || !request.player.part<Citizens>().metToday().insert(citizen).second)
        return {};
    const int64_t level = standingOf(request.player, request.tables).level;
    // The rows need no order, for the highest gold among the levels reached counts.
    int64_t gold = 0;
    for (const Json& row : tableRows(request.tables, "gamedata.json", "field_npc_interation_reward_gold"))
        if (row.at(0) <= level)
            gold = std::max<int64_t>(gold, row.at(2));
    return {{e_RewardType::Gold, 0, gold}};
}

std::vector<Gain> gainsOfLabs(const Request& request, int64_t)
{
    return {{e_RewardType::Gold, 0, tableRows(request.tables, "gamedata.json", "laboratory_interact_gold")}};
}

// Trolls come in groups as long as the night lasts. The kraken and the thief can be hit until they give up.
std::vector<Gain> gainsOfNight(const Request& request, int64_t night)
{
    enum
    {
        Trolls = 1,
        Kind = 2, // columns
        FirstGold = 3,
        Bonus = 6,
    };
    const Json& action = tableRow(tableRows(request.tables, "NightActionData.json"), "night_action_index", night);
    if (action.empty())
        return {};
    const Json& monsters = action.at("Charactor");
    const std::vector<int> seconds = numbersOf(action, "monster_defeat_value");
    const int kind = action.at("night_action_type"), group = action.at("charPopCount");
    int64_t most = 0;
    for (const Json& reward : tableRows(request.tables, "NightActionReward.json"))
    {
        // The most that one row of rewards can bring. With groups of 2, 60 seconds and a new group
        // every 20, trolls come 60 / 20 + 1 = 4 times; at 5 gold each that is 2 * 4 * 5 = 40, plus
        // the bonus. The others bring gold for each point of hp of the first monster.
        int64_t gold = reward.at(Bonus);
        if (kind != Trolls)
            gold += monsters.at(0).at("hp").get<int64_t>() * reward.at(FirstGold).get<int64_t>();
        else
            for (size_t i = 0; i < std::min(monsters.size(), seconds.size()); ++i)
                gold += group * (seconds[i] / monsters[i].at("regentime").get<int64_t>() + 1) *
                        reward.at(FirstGold + i).get<int64_t>();
        // Rows of other kinds don't count. If none fits, the limit stays 0 and covers no claim.
        if (reward.at(Kind) == kind)
            most = std::max(most, gold);
    }
    return {{e_RewardType::Gold, 0, most}};
}

std::vector<Gain> gainsOfTalk(const Request& request, int64_t number)
{
    const Json& line = talkLine(number, request.tables);
    return line.empty() ? std::vector<Gain>() : std::vector{gainIn(line, TalkGift)};
}

std::vector<Gain> gainsOfFind(const Request& request, int64_t find)
{
    constexpr size_t reward = 4;
    for (const Json& row : tableRows(request.tables, "touch_object.json"))
        if (row.at(0) == find)
            return {gainIn(row, reward)};
    return {};
}

// A lesson that waits for a level gives what is missing to the next one.
std::vector<Gain> gainsOfLesson(const Request& request, int64_t)
{
    constexpr int untilLevel = 770, untilLevels = 77000; // and the level
    const Standing now = standingOf(request.player, request.tables);
    // A kind above 77000 holds the level itself: 77005 waits at level 4 but no longer at level 5.
    // Kind 770 has its level as text in the next column.
    const auto waits = [&now](const Json& lesson) {
        const int kind = lesson.at(3);
        return kind > untilLevels ? kind - untilLevels > now.level
                                  : kind == untilLevel && std::stoll(lesson.at(4).get<std::string>()) > now.level;
    };
    if (std::ranges::none_of(tableRows(request.tables, "tutorial.json"), waits))
        return {};
    return {{e_RewardType::Exp, 0, levelRow(request.tables, now.level).value("lvl_xp", int64_t()) - now.exp}};
}

// A source without a function here gives an empty list, so that saveGains() finds nothing to cover
// a claim.
std::vector<Gain> gainsOf(const Request& request, e_SaveActivityType source, int64_t from)
{
    using enum e_SaveActivityType;
    static const std::map<e_SaveActivityType, std::vector<Gain> (*)(const Request&, int64_t from)> sources{
        {NONE, gainsOfBuildings}, {CHAR, gainsOfPeople},    {LAB, gainsOfLabs},           {NIGHTACTION, gainsOfNight},
        {CONV, gainsOfTalk},      {TOUCHPLAY, gainsOfFind}, {TUTORIALEXP, gainsOfLesson},
    };
    const auto known = sources.find(source);
    return known != sources.end() ? known->second(request, from) : std::vector<Gain>();
}

struct GainsOfDay
{
    static constexpr auto part = "gainsOfDay";
    std::string day;
    std::map<int, int64_t> times; // by source
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(GainsOfDay, day, times)
};

// Adds up the seconds of each night and takes the smallest sum. It is at least 1 because
// mostTimesADay() divides by it; without rows it stays at the largest number, and a day then holds
// 0 nights.
int64_t shortestNight(const Folder& tables)
{
    int64_t shortest = std::numeric_limits<int64_t>::max();
    for (const Json& night : tableRows(tables, "NightActionData.json"))
    {
        const std::vector<int> seconds = numbersOf(night, "monster_defeat_value");
        shortest = std::min(shortest, std::accumulate(seconds.begin(), seconds.end(), int64_t()));
    }
    return std::max<int64_t>(shortest, 1);
}

// Finds, labs, nights and buildings pay again after a while, so each can have paid so often today.
int64_t mostTimesADay(const Request& request, e_SaveActivityType source)
{
    constexpr int64_t day = 24 * 60 * 60;
    const auto rule = [&](const char* name) { return tableRows(request.tables, "gamedata.json", name).get<int64_t>(); };
    const auto& units = townOf(request.player, request.tables).units;
    if (source == e_SaveActivityType::TOUCHPLAY)
        return day / rule("touchItem_time_term") + rule("max_touchitem_amount");
    // An upper limit rather than an exact count: it reckons as if each unit in the town were a
    // lab.
    if (source == e_SaveActivityType::LAB)
        return day / rule("laboratory_second_interact_time") * int64_t(units.size());
    if (source == e_SaveActivityType::NIGHTACTION)
        return day / shortestNight(request.tables);
    // The rest has no limit by the day here: people are held back by metToday(), and lines of a
    // talk by the list of those paid.
    if (source != e_SaveActivityType::NONE)
        return std::numeric_limits<int64_t>::max();
    // A building that needs 3600 seconds fits 24 times into a day, so two of its kind allow 48.
    // Kinds without a task time add nothing.
    int64_t times = 0;
    for (const Json& row : tableRows(request.tables, "fieldunitdata.json", "fieldunit"))
        if (const int64_t pause = row.value("task_time", 0); pause > 0)
            times += day / pause * std::ranges::count_if(units, [&](const auto& unit) {
                         return unit.second.kind == row.at("unit_index");
                     });
    return times;
}

// Counts first and compares then, so the last permitted gain still passes, and one over the limit
// is counted as well.
bool isInTime(const Request& request, e_SaveActivityType source)
{
    auto& gains = request.player.part<GainsOfDay>();
    if (beginsAnew(gains.day))
        gains.times.clear();
    return ++gains.times[int(source)] <= mostTimesADay(request, source);
}

// Their check numbers tell nothing but how far the game has counted. A line of a talk gives once, and so does each
// thing within a request.
Reply saveGains(const Request& request)
{
    const auto& [data, player, accounts, tables, ping] = request;
    const auto source = e_SaveActivityType(data[2].AsInt());
    const int64_t from = data[3][0].AsInt();
    hearCheckValue(player, data[4].AsText());
    const bool isTalk = source == e_SaveActivityType::CONV;
    // insert() both asks and marks. A line that was paid before is answered without a look at the
    // claims.
    if (isTalk && !player.part<Talks>().paid.insert(from).second)
        return {.members = {{"heard", 1}}};
    std::vector<Gain> possible = gainsOf(request, source, from);
    for (const Answer& row : data[1])
    {
        const Gain gain{e_RewardType(row[0].AsInt()), Number(row[2]), row[1].AsInt()};
        // The claim may be lower than the limit, but not higher. The value has to match only for
        // materials, where it tells which one.
        const auto covers = [&](const Gain& most) {
            return most.kind == gain.kind && most.amount >= gain.amount &&
                   (most.value == gain.value || gain.kind != e_RewardType::Mater);
        };
        // Keeps a negative amount from taking something away.
        if (gain.amount <= 0)
            continue;
        // isInTime() stands last because it counts: claims that nothing covers leave the day's
        // count alone. What has paid is struck off the list, so two equal claims need two entries.
        // Developers are credited even without cover.
        if (const auto paid = std::ranges::find_if(possible, covers);
            paid != possible.end() && isInTime(request, source))
            possible.erase(paid);
        else if (!accounts.arePlayersDevelopers)
            return refused();
        credit(player, gain.kind, gain.value, gain.amount);
    }
    return {};
}

} // namespace

const Modes gainModes{{"saveactivity", saveGains}};

} // namespace quillhaven

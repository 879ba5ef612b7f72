// What the game hands out by itself and tells afterwards: for touched people and trees, from talks, after a bad night.
// Whatever it tells, nobody gets more than the tables give.
#include <algorithm>
#include <numeric>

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

struct Gain
{
    e_RewardType kind;
    int value;
    int64_t amount; // at most
};

// What takes its time can't come more often than a day has room for.
struct GainTimes
{
    static constexpr auto part = "gainTimes";
    std::string day;
    std::map<int, int64_t> seconds; // that today's took, by their source
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(GainTimes, day, seconds)
};

bool fitsIntoDay(const Request& request, e_SaveActivityType source, int64_t seconds)
{
    constexpr int64_t wholeDay = 24 * 3600;
    auto& times = request.player.part<GainTimes>();
    if (const std::string today = nextMidnight(); std::exchange(times.day, today) != today)
        times.seconds.clear();
    return (times.seconds[int(source)] += seconds) <= wholeDay;
}

Gain gainIn(const Json& row, size_t first)
{
    return {row.at(first).get<e_RewardType>(), row.at(first + 1), row.at(first + 2)};
}

// From buildings that work without workers. It stands behind their products.
std::vector<Gain> gainsOfBuildings(const Request& request, int64_t)
{
    constexpr size_t place = 3;
    std::set<int> kinds;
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

std::vector<Gain> gainsOfPeople(const Request& request, int64_t citizen)
{
    const auto& people = tableRows(request.tables, "CitizenNpcData.json");
    const bool livesHere = std::ranges::any_of(people, [=](const Json& row) { return row.at(0) == citizen; });
    if (!livesHere || !request.player.part<Citizens>().metToday().insert(citizen).second)
        return {};
    const int64_t level = standingOf(request.player, request.tables).level;
    int64_t gold = 0;
    for (const Json& row : tableRows(request.tables, "gamedata.json", "field_npc_interation_reward_gold"))
        if (row.at(0) <= level)
            gold = std::max<int64_t>(gold, row.at(2));
    return {{e_RewardType::Gold, 0, gold}};
}

std::vector<Gain> gainsOfLabs(const Request& request, int64_t)
{
    const int64_t rest = tableRows(request.tables, "gamedata.json", "laboratory_second_interact_time");
    if (!fitsIntoDay(request, e_SaveActivityType::LAB, rest))
        return {};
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
    if (!fitsIntoDay(request, e_SaveActivityType::NIGHTACTION, std::accumulate(seconds.begin(), seconds.end(), 0)))
        return {};
    const int kind = action.at("night_action_type"), group = action.at("charPopCount");
    int64_t most = 0;
    for (const Json& reward : tableRows(request.tables, "NightActionReward.json"))
    {
        int64_t gold = reward.at(Bonus);
        if (kind != Trolls)
            gold += monsters.at(0).at("hp").get<int64_t>() * reward.at(FirstGold).get<int64_t>();
        else
            for (size_t i = 0; i < std::min(monsters.size(), seconds.size()); ++i)
                gold += group * (seconds[i] / monsters[i].at("regentime").get<int64_t>() + 1) *
                        reward.at(FirstGold + i).get<int64_t>();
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
    const int64_t pause = tableRows(request.tables, "gamedata.json", "touchItem_time_term");
    if (!fitsIntoDay(request, e_SaveActivityType::TOUCHPLAY, pause))
        return {};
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
    const auto waits = [&now](const Json& lesson) {
        const int kind = lesson.at(3);
        return kind > untilLevels ? kind - untilLevels > now.level
                                  : kind == untilLevel && std::stoll(lesson.at(4).get<std::string>()) > now.level;
    };
    if (std::ranges::none_of(tableRows(request.tables, "tutorial.json"), waits))
        return {};
    return {{e_RewardType::Exp, 0, levelRow(request.tables, now.level).value("lvl_xp", int64_t()) - now.exp}};
}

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

// Such requests come in flocks and overtake one another, so their check numbers tell nothing but how far the game has
// counted. A line of a talk gives once.
Reply saveGains(const Request& request)
{
    const auto& [data, player, accounts, tables, ping] = request;
    const auto source = e_SaveActivityType(data[2].AsInt());
    const int64_t from = data[3][0].AsInt();
    hearCheckValue(player, data[4].AsText());
    const bool isTalk = source == e_SaveActivityType::CONV;
    if (isTalk && !player.part<Talks>().paid.insert(from).second)
        return {};
    const std::vector<Gain> possible = gainsOf(request, source, from);
    for (const Answer& row : data[1])
    {
        const Gain gain{e_RewardType(row[0].AsInt()), number(row[2]), row[1].AsInt()};
        const auto covers = [&](const Gain& most) {
            return most.kind == gain.kind && most.amount >= gain.amount &&
                   (most.value == gain.value || gain.kind != e_RewardType::Mater);
        };
        if (gain.amount <= 0)
            continue;
        if (!accounts.arePlayersDevelopers && std::ranges::none_of(possible, covers))
            return refused;
        credit(player, gain.kind, gain.value, gain.amount);
    }
    return {.data = isTalk ? Json{from} : Json::array()};
}

} // namespace

const Modes gainModes{{"saveactivity", saveGains}};

} // namespace quillhaven

// Missions against the clock. The player takes one of three, has a while for it, and rests before the next. What was
// done in time waits until its reward is taken, also beyond the end of the season.
#include <algorithm>
#include <numeric>

#include "server/chance.h"
#include "server/events/calendar.h"
#include "server/events/news.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/deeds.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

constexpr int none = -1;

struct TimeAttack
{
    static constexpr auto part = "timeAttack";

    int season = none;            // the last one whose cards the player has seen
    std::vector<int> cards;       // missions to choose from, by their place in the table
    int mission = none;           // the one that the player has taken
    std::string end, restEnd;     // of its time, and of the rest after it
    int64_t told = 0, booked = 0; // done for it, as the game tells it, and as the server has counted, see deeds.h
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(TimeAttack, season, cards, mission, end, restEnd, told, booked)

    int64_t done() const { return std::max(told, booked); }
};

const Json& rules(const Folder& tables, const char* entry)
{
    return tableRows(tables, "server/time_attack.json", entry);
}

const Json& missionAt(const Folder& tables, int place)
{
    return rules(tables, "missions").at(size_t(place));
}

bool isFulfilled(const TimeAttack& state, const Folder& tables)
{
    return state.mission != none && state.done() >= missionAt(tables, state.mission).at("amount");
}

TimeAttack& stateOf(Account& player, const Folder& tables)
{
    auto& state = player.part<TimeAttack>();
    if (state.mission != none && !isFulfilled(state, tables) && hasEnded(state.end))
        state.mission = none;
    return state;
}

Json cardOf(const Folder& tables, int slot, int place)
{
    const Json& mission = missionAt(tables, place);
    return {slot,
            mission.at("kind"),
            mission.at("value"),
            mission.at("amount"),
            mission.at("seconds"),
            mission.at("reward")};
}

Json describe(const Request& request, TimeAttack& state)
{
    const Folder& tables = request.tables;
    const Span season = timeAttackAt(tables, utcNow());
    constexpr size_t levelColumn = 9;
    const Json& looks = tableRows(tables, "timeattack.json");
    const Json& look = looks.at(size_t(season.number) % looks.size());
    const bool isNew = state.season < season.number && isNewTo(request.player, "race", season, look.at(levelColumn));
    const std::string end = isFulfilled(state, tables) ? toText(season.end)
                            : state.mission != none    ? state.end
                                                       : std::string();
    return {look.at(0),
            toText(season.start),
            toText(season.end),
            int(isNew),
            rules(tables, "material"),
            end,
            state.restEnd,
            state.mission != none ? cardOf(tables, 0, state.mission) : Json::array(),
            state.mission != none ? std::min(state.done(), missionAt(tables, state.mission).at("amount").get<int64_t>())
                                  : 0};
}

Reply tellTimeAttack(const Request& request)
{
    return {.data = describe(request, stateOf(request.player, request.tables))};
}

void deal(std::vector<int>& cards, int kinds)
{
    constexpr int choice = 3;
    cards.resize(size_t(kinds));
    std::iota(cards.begin(), cards.end(), 0);
    for (int card = 0; card < choice; ++card)
        std::swap(cards[size_t(card)], cards[size_t(card + chance(kinds - card))]);
    cards.resize(choice);
}

// They stay the same until one is taken.
Reply tellCards(const Request& request)
{
    TimeAttack& state = stateOf(request.player, request.tables);
    state.season = std::max(state.season, timeAttackAt(request.tables, utcNow()).number);
    if (state.cards.empty())
        deal(state.cards, int(rules(request.tables, "missions").size()));
    Json cards = Json::array();
    for (int slot = 0; slot < int(state.cards.size()); ++slot)
        cards.push_back(cardOf(request.tables, slot, state.cards[size_t(slot)]));
    return {.data = std::move(cards)};
}

Reply takeCard(const Request& request)
{
    const Folder& tables = request.tables;
    TimeAttack& state = stateOf(request.player, tables);
    const auto slot = size_t(request.data[2].AsInt());
    if (state.mission == none && isDue(state.restEnd))
    {
        if (slot >= state.cards.size())
            return refused();
        state.mission = state.cards[slot];
        state.cards.clear();
        state.told = state.booked = 0;
        const Instant end = utcNow() + std::chrono::seconds(missionAt(tables, state.mission).at("seconds").get<int>());
        state.end = toText(end); // also beyond the season's: the next one follows at once
        state.restEnd = toText(end + std::chrono::seconds(rules(tables, "restSeconds").get<int>()));
    }
    return {.data = describe(request, state)};
}

// One that comes late may be about the mission before.
Reply keepReport(const Request& request)
{
    TimeAttack& state = stateOf(request.player, request.tables);
    if (state.mission == none)
        return {.data = {0, 0}};
    const Json& mission = missionAt(request.tables, state.mission);
    const int64_t wanted = mission.at("amount");
    if (request.data[2].AsInt() == mission.at("kind"))
        state.told = std::clamp(state.told + request.data[3].AsInt(), state.told, wanted);
    return {.data = {std::min(state.done(), wanted), int(isFulfilled(state, request.tables))}};
}

Reply payTimeAttack(const Request& request)
{
    TimeAttack& state = stateOf(request.player, request.tables);
    if (!isFulfilled(state, request.tables))
        return refused();
    const Json line{e_RewardType::Mater, rules(request.tables, "material"),
                    missionAt(request.tables, state.mission).at("reward")};
    credit(request.player, line);
    state.mission = none;
    state.restEnd = toText(utcNow() + std::chrono::seconds(rules(request.tables, "restSeconds").get<int>()));
    return {.data = Json::array({line})};
}

void countForTimeAttack(Account& player, const Folder& tables, const Deed& deed)
{
    TimeAttack& state = stateOf(player, tables);
    if (state.mission == none || isFulfilled(state, tables))
        return;
    if (const Json& mission = missionAt(tables, state.mission); deed.isFor(mission.at("kind"), mission.at("value")))
        state.booked += deed.amount;
}

void evenTimeAttackCounts(Account& player)
{
    auto& state = player.part<TimeAttack>();
    state.told = state.booked = state.done();
}

} // namespace

const Modes timeAttackModes{
    {"myta", tellTimeAttack},      {"tamission", tellCards},    {"tamissionpick", takeCard},
    {"tamissiontask", keepReport}, {"tareward", payTimeAttack},
};
const DeedCounts timeAttackCount{{countForTimeAttack, evenTimeAttackCounts}};

} // namespace quillhaven

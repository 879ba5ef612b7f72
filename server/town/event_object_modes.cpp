// Places in the town where something can be done.
#include <algorithm>

#include "engine/time_values.h"
#include "events/places/place_price.h"
#include "server/game_tables.h"
#include "server/heroes/heroes.h"
#include "server/modes.h"
#include "server/neighbours.h"
#include "server/quests/deeds.h"
#include "server/quests/talks.h"
#include "server/rewards.h"
#include "server/town/event_objects.h"
#include "server/town/ground.h"

namespace quillhaven
{

namespace
{

struct Places
{
    static constexpr auto part = "places";
    std::map<int64_t, Json> rows; // as "eventmap" lists them, by their numbers
    std::set<int64_t> treasures;  // that were opened
    std::set<int64_t> chosen;     // rows of event_step_reward.json of which the player has taken one thing
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Places, rows, treasures, chosen)
};

enum // columns
{
    Id,
    PlaceKind,
    X = 3,
    Z = 5,
    Angle = 6,
    PlaceEnd,
    Step,
    BuildCheck,
    Play,
    StepPlay,
    TouchMark,
    ColumnCount,
};

constexpr int over = 2; // its story

GroundArea areaOf(const Folder& tables, int event, int x, int z)
{
    const Json& kind = tableRow(tableRows(tables, "event_object.json"), "event_index", event);
    return {{x, z}, {kind.value("build_size_x", 1), kind.value("build_size_z", 1)}};
}

// Some stand in every town, also in those that were founded before the places were found: there they keep clear of what
// the player has built. Neighbours have long brought their stories to an end.
Places& placesOf(Account& player, const Folder& tables)
{
    auto& places = player.part<Places>();
    const Json& planned = tableRows(tables, "server/places.json");
    for (const Json& row : planned)
    {
        const int event = row.at("event");
        const Json& kind = tableRow(tableRows(tables, "event_object.json"), "event_index", event);
        if (places.rows.contains(event) || (number(kind, "upgrade_max") > 0 && findNeighbour(player.guid, tables)))
            continue;
        std::vector<GroundArea> others;
        for (const Json& other : planned)
            if (other.at("event") != event)
                others.push_back(areaOf(tables, other.at("event"), other.at("x"), other.at("z")));
        for (const auto& [id, known] : places.rows)
            others.push_back(areaOf(tables, known[PlaceKind], known[X], known[Z]));
        const auto [x, z] = nearestFree(player, tables, areaOf(tables, event, row.at("x"), row.at("z")), others);
        places.rows[event] = {event, event, 0, x, 0, z, 0, "", 0, 0, row.value("play", 0), 0, 0};
    }
    return places;
}

Reply tellPlaces(const Request& request)
{
    Json rows = Json::array();
    for (const auto& [id, row] : placesOf(request.host(), request.tables).rows)
        rows.push_back(row);
    return {.data = std::move(rows)};
}

bool pay(Account& player, const Answer& materials)
{
    for (const Answer& row : materials)
        if (!take(player, Number(row[0]), row[1].AsInt()))
            return false;
    return true;
}

// What a place brings forth, on free ground near where it should stand.
Json add(const Request& request, Places& places, const Answer& made)
{
    const int event = Number(made[0]);
    if (event <= 0)
        return {0, 0, 0, 0};
    std::vector<GroundArea> others;
    for (const auto& [id, known] : places.rows)
        others.push_back(areaOf(request.tables, known[PlaceKind], known[X], known[Z]));
    const auto [x, z] = nearestFree(request.player, request.tables,
                                    areaOf(request.tables, event, Number(made[2]), Number(made[4])), others);
    const int64_t id = places.rows.empty() ? 1 : places.rows.rbegin()->first + 1;
    Json row(ColumnCount, 0);
    row[Id] = id;
    row[PlaceKind] = event;
    row[X] = x;
    row[Z] = z;
    row[Angle] = made[5].AsInt();
    row[PlaceEnd] = "";
    places.rows[id] = std::move(row);
    return {id, 0, event, 0};
}

// --- The story of a place

// The player does its next step: it costs what its row says, and brings what stands there.
bool playStep(const Request& request, const Json& place, int64_t done)
{
    const Json& story =
        tableRow(tableRows(request.tables, "event_step.json"), "event_index", place[PlaceKind].get<int>());
    const size_t next = place[Step];
    if (done != int64_t(next) + 1 || !story.contains("event_data") || next >= story["event_data"].size())
        return false;
    const Json& step = story["event_data"][next];
    const int material = number(step, "material");
    if ((material > 0 && !take(request.player, material, number(step, "materialvalue"))) ||
        !pay(request.player, e_RewardType::Gold, number(step, "gold")))
        return false;
    credit(request.player, e_RewardType(number(step, "reward_kind")), number(step, "reward_value"),
           number(step, "reward_amount"));
    return true;
}

// What is still to be built there can be finished at once. Else its time must be over when the story ends.
bool mayFinish(Account& player, const Json& place, bool endsStory)
{
    return endsStory ? isDue(place[PlaceEnd].get<std::string>()) : pay(player, e_RewardType::Cash, cashToFinishPlace);
}

Reply updateStep(const Request& request)
{
    const Answer& data = request.data;
    auto& places = placesOf(request.player, request.tables);
    const auto place = places.rows.find(data[1].AsInt());
    if (place == places.rows.end())
        return refused();
    Json& row = place->second;
    const int64_t step = data[2].AsInt();
    const Json& kind =
        tableRow(tableRows(request.tables, "event_object.json"), "event_index", row[PlaceKind].get<int>());
    const int last = kind.value("upgrade_max", 0), time = kind.value("build_time", 0);
    const bool isPlayed = data[8].AsInt() != 0 && step > row[Step];
    const bool endsStory = data[4].AsInt() == over;
    const bool isFinished = row[BuildCheck] != 0 && data[3].AsInt() == 0;
    if (!(isPlayed ? playStep(request, row, step) : pay(request.player, data[6])) ||
        (isFinished && !mayFinish(request.player, row, endsStory)) || (endsStory && step < last))
        return refused();
    const bool isBegun = isPlayed && step == last && time > 0;
    if (endsStory && row[Play] != over)
        countDeed(request.player, request.tables, {eMissionKind::DELETE_EVENT_UNIT, row[PlaceKind]});
    row[Step] = step;
    row[BuildCheck] = isBegun ? 1 : data[3].AsInt();
    row[Play] = data[4].AsInt();
    if (isBegun || isFinished)
        row[PlaceEnd] = isBegun ? toText(utcNow() + std::chrono::seconds(time)) : "";
    row[StepPlay] = data[8].AsInt();
    row[TouchMark] = data[9].AsInt();
    return {.data = add(request, places, data[7])};
}

// [row, type, [[kind, value, amount], …], text]
const Json& choiceRow(const Folder& tables, int64_t row)
{
    static const Json none = {0, 0, Json::array(), ""};
    const Json& rows = tableRows(tables, "event_step_reward.json");
    const auto found = std::ranges::find_if(rows, [row](const Json& each) { return each.at(0) == row; });
    return found == rows.end() ? none : *found;
}

// By a place whose treasure is found, or at the end of a talk.
bool isOffered(Account& player, const Folder& tables, int64_t row)
{
    const auto& places = player.part<Places>();
    const auto& events = tableRows(tables, "event_object.json");
    return std::ranges::any_of(places.treasures,
                               [&](int64_t place) {
                                   const auto known = places.rows.find(place);
                                   return known != places.rows.end() &&
                                          tableRow(events, "event_index", known->second[PlaceKind].get<int>())
                                                  .value("reward_index", 0) == row;
                               }) ||
           (player.part<Talks>().offered.contains(row) && isOfferedInTalk(row, tables));
}

// The player has yet to choose. Heroes are asked for by themselves.
bool isOpenChoice(const Request& request, int64_t row)
{
    const Json& things = choiceRow(request.tables, row).at(2);
    if (!isOffered(request.player, request.tables, row) || things.empty())
        return false;
    const Json& first = things.at(0);
    if (first.at(0) != int(e_RewardType::Character))
        return !request.player.part<Places>().chosen.contains(row);
    const int hero = first.at(1);
    return std::ranges::any_of(heroesOf(request).offers, [=](const auto& grades) { return grades.contains(hero); });
}

void offerHeroes(const Request& request, int64_t row)
{
    heroesOf(request).offer(choiceRow(request.tables, row).at(2));
}

// Each treasure once: who was interrupted then finds it empty.
Reply openTreasure(const Request& request)
{
    const Answer& data = request.data;
    auto& places = placesOf(request.player, request.tables);
    const Json& treasure = tableRow(tableRows(request.tables, "event_object.json"), "event_index", data[2].AsInt());
    const auto place = places.rows.find(data[1].AsInt());
    if (!takeCheckValue(request.player, data[4].AsText()) || place == places.rows.end() ||
        place->second[PlaceKind] != data[2].AsInt() || place->second[Step] < number(treasure, "upgrade_max"))
        return refused();
    if (!places.treasures.insert(place->first).second)
        return {};
    const int kind = treasure.value("reward_kind", 0), value = treasure.value("reward_value", 0);
    const int amount = treasure.value("reward_amount", 0);
    credit(request.player, e_RewardType(kind), value, amount);
    offerHeroes(request, treasure.value("reward_index", 0));
    return {.data = Json::array({{kind, value, amount}})};
}

// What a conversation offers, it offers once. Places have told of theirs with their treasure.
Reply keepOffer(const Request& request)
{
    const int64_t reward = request.data[1].AsInt();
    const bool isNew = request.player.part<Talks>().offered.emplace(reward, request.data[2].AsInt()).second;
    if (isNew && isOfferedInTalk(reward, request.tables))
        offerHeroes(request, reward);
    return {.members = {{"choice", isOpenChoice(request, reward) ? "open" : "made"}}};
}

} // namespace

bool takeChosen(Account& player, const Folder& tables, e_RewardType kind, int value)
{
    const auto isIt = [&](const Json& thing) { return thing.at(0) == int(kind) && thing.at(1) == value; };
    for (const Json& row : tableRows(tables, "event_step_reward.json"))
    {
        const int64_t offer = row.at(0);
        if (std::ranges::any_of(row.at(2), isIt) && isOffered(player, tables, offer) &&
            player.part<Places>().chosen.insert(offer).second)
            return true;
    }
    return false;
}

bool becomeBuilding(Account& player, const Folder& tables, int64_t place, int building)
{
    auto& places = placesOf(player, tables);
    const auto found = places.rows.find(place);
    if (found == places.rows.end() || found->second[Play] == over)
        return false;
    const Json& kind =
        tableRow(tableRows(tables, "event_object.json"), "event_index", found->second[PlaceKind].get<int>());
    const Instant end = readInstant(found->second[PlaceEnd].get<std::string>());
    if (found->second[Step] < number(kind, "upgrade_max") || number(kind, "make_unit_index") != building || !isDue(end))
        return false;
    found->second[Play] = over;
    countDeed(player, tables, {eMissionKind::DELETE_EVENT_UNIT, found->second[PlaceKind]});
    return true;
}

bool isStoryOver(Account& player, const Folder& tables, int event)
{
    return std::ranges::any_of(placesOf(player, tables).rows, [event](const auto& place) {
        return place.second[PlaceKind] == event && place.second[Play] == over;
    });
}

const Modes eventObjectModes{
    {"eventmap", tellPlaces},
    {"updatestep", updateStep},
    {"treasurereward", openTreasure},
    {"lstate", keepOffer},
};

} // namespace quillhaven

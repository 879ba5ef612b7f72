// Places in the town where something can be done, and what the player gains there and elsewhere by touch.
#include "engine/time_values.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/talks.h"
#include "server/rewards.h"
#include "server/town/ground.h"
#include "user/records/save_activity.h"

namespace quillhaven
{

namespace
{

struct Places
{
    static constexpr auto part = "places";
    std::map<int64_t, Json> rows; // as "eventmap" lists them, by their numbers
    std::set<int64_t> treasures;  // that were opened
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Places, rows, treasures)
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

GroundArea areaOf(const Folder& tables, int event, int x, int z)
{
    const Json& kind = tableRow(tableRows(tables, "event_object.json"), "event_index", event);
    return {{x, z}, {kind.value("build_size_x", 1), kind.value("build_size_z", 1)}};
}

// Some stand in every town, also in those that were founded before the places were found: there they keep clear of what
// the player has built.
Places& placesOf(Account& player, const Folder& tables)
{
    auto& places = player.part<Places>();
    const Json& planned = tableRows(tables, "server/places.json");
    for (const Json& row : planned)
    {
        const int event = row.at("event");
        if (places.rows.contains(event))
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
        if (!take(player, int(row[0].AsInt()), row[1].AsInt()))
            return false;
    return true;
}

// What a place brings forth.
Json add(Places& places, const Answer& made)
{
    if (made[0].AsInt() <= 0)
        return {0, 0, 0, 0};
    const int64_t id = places.rows.empty() ? 1 : places.rows.rbegin()->first + 1;
    Json row(ColumnCount, 0);
    row[Id] = id;
    row[PlaceKind] = made[0].AsInt();
    for (int i = 0; i <= Angle - X; ++i)
        row[X + i] = made[2 + i].AsInt();
    row[PlaceEnd] = "";
    places.rows[id] = std::move(row);
    return {id, 0, made[0].AsInt(), 0};
}

Reply updateStep(const Request& request)
{
    const Answer& data = request.data;
    auto& places = placesOf(request.player, request.tables);
    const auto place = places.rows.find(data[1].AsInt());
    if (place == places.rows.end() || !pay(request.player, data[6]))
        return {.retcd = Reply::Refused};
    const int64_t left = data[5].AsInt();
    Json& row = place->second;
    row[Step] = data[2].AsInt();
    row[BuildCheck] = data[3].AsInt();
    row[Play] = data[4].AsInt();
    row[PlaceEnd] = left > 0 ? toText(utcNow() + std::chrono::seconds(left)) : "";
    row[StepPlay] = data[8].AsInt();
    row[TouchMark] = data[9].AsInt();
    return {.data = add(places, data[7])};
}

// Each treasure once.
Reply openTreasure(const Request& request)
{
    const Answer& data = request.data;
    auto& places = placesOf(request.player, request.tables);
    const Json& treasure = tableRow(tableRows(request.tables, "event_object.json"), "event_index", data[2].AsInt());
    if (!takeCheckValue(request.player, data[4].AsText()) || !places.rows.contains(data[1].AsInt()) ||
        !places.treasures.insert(data[1].AsInt()).second)
        return {.retcd = Reply::Refused};
    const int kind = treasure.value("reward_kind", 0), value = treasure.value("reward_value", 0);
    const int amount = treasure.value("reward_amount", 0);
    credit(request.player, e_RewardType(kind), value, amount);
    return {.data = Json::array({{kind, value, amount}})};
}

void creditGain(Account& player, const Answer& gain)
{
    if (const int64_t amount = gain[1].AsInt(); amount > 0)
        credit(player, e_RewardType(gain[0].AsInt()), int(gain[2].AsInt()), amount);
}

// What the game has handed out itself: from touched trees, from talks, from care. Such requests come in flocks and
// overtake one another, so their check numbers tell nothing.
Reply saveGains(const Request& request)
{
    const auto& gains = request.data[1];
    const bool isTalk = e_SaveActivityType(request.data[2].AsInt()) == e_SaveActivityType::CONV;
    const int64_t line = request.data[3][0].AsInt();
    const bool isPaid = isTalk && !request.player.part<Talks>().paid.insert(line).second;
    for (size_t i = 0; i < gains.size(); ++i)
        if (!isPaid || i + 1 < gains.size()) // the last one is the line's own
            creditGain(request.player, gains[i]);
    return {.data = isTalk && !isPaid ? Json{line} : Json::array()};
}

Reply keepOffer(const Request& request)
{
    request.player.part<Talks>().offered[request.data[1].AsInt()] = request.data[2].AsInt();
    return {};
}

} // namespace

const Modes eventObjectModes{
    {"eventmap", tellPlaces},    {"updatestep", updateStep}, {"treasurereward", openTreasure},
    {"saveactivity", saveGains}, {"lstate", keepOffer},
};

} // namespace quillhaven

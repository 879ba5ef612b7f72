// What a player builds, moves, stores and sells in the town. A refusal undoes the whole request.
#include <algorithm>

#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/deeds.h"
#include "server/quests/levels.h"
#include "server/town/event_objects.h"
#include "server/town/ground.h"
#include "server/town/slots.h"

namespace quillhaven
{

namespace
{

enum Type // of a unit
{
    Road = 8,
    Decoration = 9,
    Wall = 21,
    Gate = 24,
    PlantedTree = 46,
};

constexpr bool isBuiltByItself(int type)
{
    return type == Road || type == Decoration || type == Wall || type == Gate || type == PlantedTree;
}

enum Price // how the game says that it pays
{
    Free,
    Gold,
    Cash,
    SocialPoint = 4,
};

using Cell = GroundCell;

constexpr int nowhere = -1; // the cell of what goes into storage

// The n-th of a kind has the n-th, and all later ones the last.
int nth(const std::vector<int>& numbers, size_t count)
{
    return numbers.empty() ? 0 : numbers[std::min(count, numbers.size() - 1)];
}

// The player's town while a request changes it.
class Placing
{
public:
    explicit Placing(const Request& request)
        : player_(request.player), tables_(request.tables), isDeveloper_(request.accounts.arePlayersDevelopers)
    {
        townOf(player_, tables_);
    }

    void buy(const Answer& row)
    {
        const int kind = Number(row[0]);
        const Json& offer = tableRow(tableRows(tables_, "unitshop.json"), "unit_index", kind);
        const auto owned = size_t(countOf(kind));
        const bool isReward = row[10].AsInt() != 0;
        const int64_t place = row[8].AsInt(); // in the town, which becomes this building
        if (place != 0)
            demand(becomeBuilding(player_, tables_, place, kind));
        else if (isReward)
            demand(isDeveloper_ || takeChosen(player_, tables_, e_RewardType::Building, kind));
        else
            sellNew(offer, owned, Price(row[6].AsInt()));
        if (isReward && row[1].AsInt() == nowhere)
            return storeReward(kind);
        TownUnit& unit = add(player_.town.nextGuid++, kind, row);
        unit.slots = slotsOfNew(kindOf(unit));
        demand(row[7].AsInt() == 0); // nothing shortens a construction
        const int seconds = nth(numbersOf(offer, "build_time"), owned), type = number(kindOf(unit), "unit_type");
        if (place == 0 && (seconds > 0 || !isBuiltByItself(type)))
            unit.built = toText(utcNow() + std::chrono::seconds(seconds)); // a site until the player opens it
        else if (type != Road)
            countDeed(player_, tables_, {eMissionKind::BUILDING_BUILD_COUNT, number(offer, "unit_att_type")});
    }

    void takeFromStorage(const Answer& row)
    {
        const auto stored = player_.town.stored.find(row[0].AsInt());
        if (stored == player_.town.stored.end())
            return demand(false);
        add(stored->first, stored->second, row);
        player_.town.stored.erase(stored);
    }

    void move(const Answer& row)
    {
        TownUnit* unit = find(row[0].AsInt());
        if (!unit)
            return;
        const auto pose = [&] { return std::tuple(unit->x, unit->z, isPiece(*unit) ? 0 : unit->look); };
        const auto before = pose();
        stand(*unit, row);
        if (pose() == before) // a neighbour: it only looks different
            return;
        demand(number(kindOf(*unit), "moving") == 1);
        moved_.push_back(unit->guid);
    }

    void store(int64_t guid)
    {
        const TownUnit* unit = find(guid);
        if (!unit)
            return;
        const int type = number(kindOf(*unit), "unit_type");
        demand(type == Decoration || type == Gate || type == Wall);
        player_.town.stored[guid] = unit->kind;
        remove(guid);
    }

    // Elsewhere it is gone then. Here it can be laid again.
    void sell(int64_t guid)
    {
        const TownUnit* unit = find(guid);
        if (!unit)
            return;
        demand(number(kindOf(*unit), "unit_type") == Road);
        player_.town.stored[guid] = unit->kind;
        remove(guid);
    }

    // Whether all was allowed, and what has come to stand elsewhere has free ground there.
    bool isSound()
    {
        std::map<Cell, int> covered;
        for (const auto& [guid, unit] : player_.town.units)
            if (!unit.isMerged)
                forEachCell(unit, [&](Cell cell) { ++covered[cell]; });
        const std::set<GroundCell> ground = groundOf(player_, tables_);
        for (const auto* changed : {&placed_, &moved_})
            for (const int64_t guid : *changed)
                forEachCell(player_.town.units.at(guid),
                            [&](Cell cell) { demand(covered[cell] == 1 && ground.contains(cell)); });
        return isSound_;
    }

    // The new ones, those that were moved, and the numbers of those that are gone.
    Json changes() const
    {
        Json placed = rowsOf(placed_);
        for (const TownUnit& gift : gifts_)
            placed.push_back(shortRow(gift));
        return {std::move(placed), rowsOf(moved_), removed_};
    }

private:
    void demand(bool isAllowed) { isSound_ &= isAllowed; }

    TownUnit* find(int64_t guid)
    {
        const auto unit = player_.town.units.find(guid);
        demand(unit != player_.town.units.end());
        return isSound_ ? &unit->second : nullptr;
    }

    const Json& kindOf(const TownUnit& unit) const
    {
        return tableRow(tableRows(tables_, "fieldunitdata.json", "fieldunit"), "unit_index", unit.kind);
    }

    bool isPiece(const TownUnit& unit) const
    {
        const int type = number(kindOf(unit), "unit_type");
        return type == Road || type == Wall;
    }

    int countOf(int kind) const
    {
        const auto& [units, stored, next] = player_.town;
        return int(std::ranges::count_if(units, [=](const auto& entry) { return entry.second.kind == kind; }) +
                   std::ranges::count_if(stored, [=](const auto& entry) { return entry.second == kind; }));
    }

    // All of a kind know the same.
    int masteryOf(int kind) const
    {
        const auto& units = player_.town.units;
        const auto elder = std::ranges::find_if(units, [=](const auto& entry) { return entry.second.kind == kind; });
        return elder == units.end() ? 0 : elder->second.mastery;
    }

    // Some kinds open at a level, in any number up to a limit; others bring one more at each of their levels.
    int mostOf(const Json& offer) const
    {
        const auto levels = numbersOf(offer, "build_level_arr");
        const int64_t own = standingOf(player_, tables_).level;
        const auto reached = int(std::ranges::count_if(levels, [=](int level) { return level <= own; }));
        const int limit = number(offer, "max_capa");
        return limit > 0 && reached > 0 ? limit : reached;
    }

    void storeReward(int kind)
    {
        const int64_t guid = player_.town.nextGuid++;
        player_.town.stored[guid] = kind;
        gifts_.push_back({.guid = guid, .kind = kind, .x = nowhere, .height = nowhere, .z = nowhere});
    }

    // An animal's house costs what stands for the animal.
    void sellNew(const Json& offer, size_t owned, Price pricedIn)
    {
        const int kind = number(offer, "unit_index");
        const Json& animal = tableRow(tableRows(tables_, "AnimalTableData.json"), "animalFieldUnitIndex", kind);
        const int hidesIn = number(offer, "eventunit_index"); // its blueprint does
        demand((number(offer, "shop") > 0 || !animal.empty()) && int(owned) < mostOf(offer) &&
               (hidesIn == 0 || isStoryOver(player_, tables_, hidesIn)));
        if (animal.empty())
            return pay(offer, nth(numbersOf(offer, "build_gold_arr"), owned), pricedIn);
        int64_t& animals = player_.materials[number(animal, "animalMaterialIndex")];
        demand((animals -= nth(numbersOf(animal, "animalMaterialAmount"), 0)) >= 0);
    }

    // The game has shown this price and no other.
    void pay(const Json& offer, int gold, Price kind)
    {
        const int points = number(offer, "build_socialpoint"), cash = number(offer, "build_cash");
        const Price due = points > 0 ? SocialPoint : gold > 0 ? Gold : cash > 0 ? Cash : Free;
        demand(kind == due);
        if (due == SocialPoint)
            demand((player_.socialPoint -= points) >= 0);
        if (due == Gold)
        {
            demand((player_.gold -= gold) >= 0);
            countDeed(player_, tables_, {eMissionKind::SPEND_GOLD_FOR_BUILD, number(offer, "unit_att_type"), gold});
        }
        if (due == Cash)
            demand((player_.cash -= cash) >= 0);
    }

    TownUnit& add(int64_t guid, int kind, const Answer& row)
    {
        TownUnit& unit = player_.town.units[guid] = {.guid = guid, .kind = kind, .mastery = masteryOf(kind)};
        stand(unit, row);
        placed_.push_back(guid);
        return unit;
    }

    // The cell and the look stand behind a unit's guid, or its kind.
    static void stand(TownUnit& unit, const Answer& row)
    {
        const auto number = [&](size_t position) { return Number(row[position]); };
        unit.x = number(1);
        unit.height = number(2);
        unit.z = number(3);
        unit.look = number(4);
    }

    void remove(int64_t guid)
    {
        player_.town.units.erase(guid);
        removed_.push_back(guid);
    }

    // [guid, kind, level, 0, x, height, z, look, time of its completion, time saved, slots, hero]
    static Json shortRow(const TownUnit& unit)
    {
        constexpr size_t products = 11, length = 12;
        Json row = rowOf(unit);
        row.erase(products);
        row.erase(row.begin() + length, row.end());
        return row;
    }

    Json rowsOf(const std::vector<int64_t>& guids) const
    {
        Json rows = Json::array();
        for (const int64_t guid : guids)
            rows.push_back(shortRow(player_.town.units.at(guid)));
        return rows;
    }

    template <class Visit>
    void forEachCell(const TownUnit& unit, Visit visit)
    {
        auto [columns, rows] = sizeOf(unit.kind);
        if (unit.look % 2 != 0 && columns != rows)
            std::swap(columns, rows);
        for (int z = 0; z < rows; ++z)
            for (int x = 0; x < columns; ++x)
                visit({unit.x + x, unit.z + z});
    }

    Cell sizeOf(int kind)
    {
        const auto [size, isNew] = sizes_.try_emplace(kind);
        if (isNew)
        {
            const Json& row = kindOf({.kind = kind});
            size->second = {number(row, "build_size_x"), number(row, "build_size_z")};
        }
        return size->second;
    }

    Account& player_;
    const Folder& tables_;
    bool isDeveloper_;
    std::vector<int64_t> placed_, moved_, removed_; // the first two must have room
    std::vector<TownUnit> gifts_;                   // into storage
    std::map<int, Cell> sizes_;                     // by kind
    bool isSound_ = true;
};

Reply place(const Request& request)
{
    Placing town(request);
    const Answer& changes = request.data[2];
    for (const Answer& guid : changes["out"])
        town.store(guid.AsInt());
    for (const Answer& guid : changes["sell"])
        town.sell(guid.AsInt());
    for (const Answer& row : changes["move"])
        town.move(row);
    for (const Answer& row : changes["in"])
        town.takeFromStorage(row);
    for (const Answer& row : changes["buy"])
        town.buy(row);
    if (!town.isSound())
        return refused();
    return {.data = town.changes()};
}

// A thing in storage, for its value in gold.
Reply sellStored(const Request& request)
{
    const auto stored = request.player.town.stored.find(request.data[1].AsInt());
    if (stored == request.player.town.stored.end())
        return refused();
    const auto [guid, kind] = *stored;
    const int gold = number(tableRow(tableRows(request.tables, "unitshop.json"), "unit_index", kind), "sellgold");
    request.player.town.stored.erase(stored);
    request.player.gold += gold;
    return {.data = {kind, std::to_string(guid), gold}};
}

} // namespace

const Modes placingModes{{"place", place}, {"selllandscape", sellStored}};

} // namespace quillhaven

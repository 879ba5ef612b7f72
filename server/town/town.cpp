#include "server/town/town.h"

#include "engine/time_values.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/neighbours.h"
#include "server/town/first_town.h"

namespace quillhaven
{

Json rowOf(const TownUnit& unit)
{
    Json products = Json::array();
    for (const auto& [slot, made] : unit.products)
        products.push_back(
            {made.material, made.end, made.cut, made.count, made.exp, slot, made.extra, made.extraExp, made.extraKind});
    return {unit.guid,  unit.kind, unit.level, 0,        unit.x,    unit.height,  unit.z,       unit.look,
            unit.built, unit.cut,  unit.slots, products, unit.hero, unit.labDone, unit.mastery, int(unit.isMerged)};
}

TownUnit unitOf(const Json& row)
{
    TownUnit unit{.guid = row.at(0),
                  .kind = row.at(1),
                  .level = row.at(2),
                  .x = row.at(4),
                  .height = row.at(5),
                  .z = row.at(6),
                  .look = row.at(7),
                  .built = row.at(8),
                  .cut = row.at(9),
                  .slots = row.at(10),
                  .products = {},
                  .hero = row.at(12),
                  .labDone = row.at(13),
                  .mastery = row.at(14),
                  .isMerged = row.at(15) != 0};
    for (const Json& made : row.at(11))
        unit.products[made.at(5)] = {made.at(0), made.at(1), made.at(2), made.at(3),
                                     made.at(4), made.at(6), made.at(7), made.at(8)};
    return unit;
}

Json slotRow(const TownUnit& unit, int slot)
{
    const auto found = unit.products.find(slot);
    const Product made = found == unit.products.end() ? Product() : found->second;
    return {std::to_string(unit.guid),
            made.material,
            made.end,
            made.cut,
            made.count,
            made.exp,
            slot,
            made.extra,
            made.extraExp};
}

void to_json(Json& file, const Town& town)
{
    Json units = Json::array();
    for (const auto& [guid, unit] : town.units)
        units.push_back(rowOf(unit));
    file = {{"stored", town.stored}, {"nextGuid", town.nextGuid}};
    file["units"] = std::move(units);
}

void from_json(const Json& file, Town& town)
{
    town = {};
    for (const Json& row : file.at("units"))
        town.units.emplace(row.at(0), unitOf(row));
    file.at("stored").get_to(town.stored);
    file.at("nextGuid").get_to(town.nextGuid);
}

namespace
{

void found(Town& town, const Json& units)
{
    for (const Json& row : units)
    {
        town.units.emplace(town.nextGuid, unitOf(row));
        ++town.nextGuid;
    }
}

// Nobody changes it, so no account has to keep it.
Town& townOf(const Neighbour& owner, const Folder& tables)
{
    static std::map<int64_t, Town> towns;
    Town& town = towns[owner.guid];
    if (town.isFounded())
        return town;
    Json plan = owner.town;
    plan["letters"] = tableRows(tables, "server/town_letters.json", "letters");
    found(town, drawnTown(tables, plan, utcNow()));
    return town;
}

} // namespace

Town& townOf(Account& player, const Folder& tables)
{
    if (const Neighbour* owner = findNeighbour(player.guid, tables))
        return townOf(*owner, tables);
    if (!player.town.isFounded())
        found(player.town, firstTown(tables, readInstant(player.created, wholeTimeForm)));
    return player.town;
}

} // namespace quillhaven

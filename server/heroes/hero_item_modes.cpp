// What heroes carry, and what makes them stronger.
#include "server/game_tables.h"
#include "server/heroes/heroes.h"
#include "server/modes.h"

namespace quillhaven
{

namespace
{

Reply listWeapons(const Request& request)
{
    Json rows = Json::array();
    for (const int weapon : heroesOf(request).weapons)
        rows.push_back({weapon, 1});
    return {.data = std::move(rows)};
}

Reply listPowerItems(const Request& request)
{
    const Heroes& heroes = heroesOf(request);
    Json rows = Json::array();
    for (const auto& [item, count] : heroes.powerItems)
        rows.push_back({item, count});
    return {.data = std::move(rows), .members = {{"slots", heroes.powerItemSlots}}};
}

Reply carry(const Request& request)
{
    Heroes& heroes = heroesOf(request);
    Hero* hero = heroes.find(request.data[1].AsInt());
    const auto box = size_t(request.data[2].AsInt());
    const int weapon = Number(request.data[3]);
    if (!hero || box >= hero->weapons.size() || (weapon != 0 && !takeWeapon(heroes, weapon)))
        return refused();
    if (const int former = std::exchange(hero->weapons[box], weapon))
        heroes.weapons.push_back(former);
    return {};
}

Reply sellWeapon(const Request& request)
{
    constexpr int part = 10; // of its price

    const int64_t weapon = request.data[1].AsInt();
    if (!takeWeapon(heroesOf(request), weapon))
        return refused();
    const Json& row = tableRow(tableRows(request.tables, "AccessoryData.json"), "index", weapon);
    request.player.gold += row.value("gold", 0) / part;
    return {};
}

int powerOf(const Folder& tables, int64_t item)
{
    for (const Json& row : tableRows(tables, "CharacterPointUP.json"))
        if (row.at(0) == item)
            return row.at(5);
    return 0;
}

Reply usePowerItem(const Request& request)
{
    Heroes& heroes = heroesOf(request);
    Hero* hero = heroes.find(request.data[1].AsInt());
    const auto item = heroes.powerItems.find(Number(request.data[2]));
    if (!hero || item == heroes.powerItems.end() ||
        !strengthen(*hero, powerOf(request.tables, item->first), request.tables))
        return refused();
    if (--item->second == 0)
        heroes.powerItems.erase(item);
    return {};
}

} // namespace

const Modes heroItemModes{
    {"myhitem", listWeapons},  {"mystrstone", listPowerItems}, {"sethitem", carry},
    {"sellhitem", sellWeapon}, {"usestrstone", usePowerItem},
};

} // namespace quillhaven

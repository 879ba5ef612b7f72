// A building's next level: it takes what the present one asks for, and pays what that brings.
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/deeds.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/town/upgrades.h"

namespace quillhaven
{

namespace
{

// [text, material, amount, kind of its reward, its value, its amount]
struct CostLine
{
    explicit CostLine(const Json& row)
        : material(row.at(1)), amount(row.at(2)), reward(e_RewardType(row.at(3).get<int>())), rewardAmount(row.at(5))
    {}

    int material;
    int64_t amount;
    e_RewardType reward;
    int64_t rewardAmount;
};

const Json& levelRow(const Folder& tables, const TownUnit& unit, int level)
{
    static const Json none = Json::object();
    for (const Json& row : tableRows(tables, "unit_upgrade.json"))
        if (row.at("index") == unit.kind && row.at("level") == level)
            return row;
    return none;
}

bool stands(const TownUnit& unit)
{
    return unit.built.empty() && !unit.isMerged;
}

TownUnit* findBuilt(Account& player, int64_t guid)
{
    const auto unit = player.town.units.find(guid);
    return unit != player.town.units.end() && stands(unit->second) ? &unit->second : nullptr;
}

bool pay(Account& player, const CostLine& line)
{
    int64_t& held = line.material == goldLine ? player.gold : player.materials[line.material];
    held -= line.amount;
    return held >= 0;
}

void reward(Account& player, const CostLine& line)
{
    if (line.reward == e_RewardType::Gold || line.reward == e_RewardType::Exp) // the game knows no others here
        credit(player, line.reward, 0, line.rewardAmount);
}

// Some levels take a house in. It is no longer seen, but its people go on living there.
bool takeIn(TownUnit* house, int kind)
{
    if (kind == 0)
        return !house;
    if (!house || house->kind != kind)
        return false;
    house->isMerged = true;
    return true;
}

// A lesson shows how a recipe is learnt: that costs no gold.
bool isTaught(const Request& request, const TownUnit& unit)
{
    constexpr int kitchen = 13;
    const Json& kind = tableRow(tableRows(request.tables, "fieldunitdata.json", "fieldunit"), "unit_index", unit.kind);
    return request.player.tutorial[0] == 1 && request.data[2].AsInt() == 1 && kind.value("unit_type", 0) == kitchen;
}

// A refusal undoes what was changed.
Reply raise(const Request& request, int64_t guid, TownUnit* house)
{
    Account& player = request.player;
    TownUnit* unit = findBuilt(player, guid);
    if (!unit || !mayRise(player, request.tables, *unit))
        return refused();
    const Json& level = levelRow(request.tables, *unit, unit->level);
    if (!takeIn(house, level.value("merge_unit_index", 0)))
        return refused();
    const Json lines = level.value("up_material_info", Json::array());
    const bool isFree = !house && isTaught(request, *unit);
    for (const Json& row : lines)
        if (const CostLine line(row); !(isFree && line.material == goldLine) && !pay(player, line))
            return refused();
    for (const Json& row : lines)
        reward(player, CostLine(row));
    ++unit->level;
    countDeed(player, request.tables, {eMissionKind::BUILDING_UPGRADE, unit->kind});
    return {};
}

Reply upgrade(const Request& request)
{
    return raise(request, request.data[1].AsInt(), nullptr);
}

Reply mergeHouse(const Request& request)
{
    TownUnit* house = findBuilt(request.player, request.data[4].AsInt());
    return house ? raise(request, request.data[2].AsInt(), house) : refused();
}

} // namespace

bool mayRise(const Account& player, const Folder& tables, const TownUnit& unit)
{
    return stands(unit) && !levelRow(tables, unit, unit.level + 1).empty() &&
           standingOf(player, tables).level >= levelRow(tables, unit, unit.level).value("user_lvl", 0);
}

const Modes upgradeModes{{"funitlevelup", upgrade}, {"mergehouse", mergeHouse}};

} // namespace quillhaven

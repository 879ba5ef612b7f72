// Clothes are bought, changed and sold.
#include <algorithm>

#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"
#include "server/wardrobe.h"

namespace quillhaven
{

namespace
{

// Works on the wardrobe of the player who sent the request. It holds references into that request,
// so it must not outlive it. Purchases go through putOn and plain changes go straight to wear,
// which checks the whole outfit before it touches anything.
class Closet
{
public:
    explicit Closet(const Request& request)
        : tables_(request.tables), player_(request.player), wardrobe_(player_.part<Wardrobe>())
    {}

    const Json& row(int kind) const { return costumeRow(tables_, kind); }

    bool has(int64_t key) const { return wardrobe_.items.contains(key); }

    // Skins and what isn't sold are worn as they are; everything else is bought once more.
    bool hasFor(const Json& costume) const
    {
        // An owned hat with sale 1 makes this true, so hasFor says no and the hat is billed and
        // added a second time. Only owned skins and owned costumes with sale 0 are reused.
        const bool isSold = costume.value("sale", 0) != 0 && costume.value("customType", 0) != SkinCostume;
        return !isSold && find(costume.value("customIndex", 0)) != 0;
    }

    int64_t find(int kind) const // 0: the player has none
    {
        const auto& items = wardrobe_.items;
        const auto owned = std::ranges::find_if(items, [kind](const auto& item) { return item.second.kind == kind; });
        return owned != items.end() ? owned->first : 0;
    }

    // One head, one body and one skin, of what makes them a man or a woman. Nothing is changed when it isn't so.
    bool wear(const std::vector<int64_t>& keys)
    {
        // Keyed by customType, so a second piece of the same type fails to go in and the outfit is
        // refused. The at() below throws for a key the player doesn't own, so callers have to pass
        // owned keys.
        std::map<int, const Json*> worn;
        for (const int64_t key : keys)
        {
            const Json& costume = row(wardrobe_.items.at(key).kind);
            if (!worn.emplace(costume.value("customType", 0), &costume).second)
                return false;
        }
        const auto isOf = [&worn](int type, int sex) {
            return worn.contains(type) && worn[type]->value("sexType", 0) == sex;
        };
        // The sex comes from the piece of type SexCostume. Head and body must have the same
        // sexType, while the skin only has to be there.
        const int sex = worn.contains(SexCostume) ? worn[SexCostume]->value("sexType", 0) : 0;
        if (worn.size() != 4 || !isOf(HeadCostume, sex) || !isOf(BodyCostume, sex) || !worn.contains(SkinCostume))
            return false;
        wardrobe_.sex = sex;
        for (auto& [key, costume] : wardrobe_.items)
            if (std::ranges::count(keys, key) == 0)
                costume.isWorn = false;
        for (const int64_t key : keys)
            wardrobe_.wear(key);
        return true;
    }

    // What the player wears once `bought` has taken the places of `former`. A new sex comes first.
    bool putOn(const Answer& former, const Answer& bought, int sex)
    {
        // Pairs by index, so both lists must be equally long; the callers check that. A bought
        // kind of 0 leaves its place alone: with former 11, 12 and bought 0, 305, only 12 gets a
        // successor, and a worn 11 stays on.
        std::map<int64_t, int64_t> inPlaceOf;
        for (size_t i = 0; i < bought.size(); ++i)
            if (const int kind = Number(bought[i]); kind != 0)
                inPlaceOf[former[i].AsInt()] = keyOf(kind);
        std::vector<int64_t> keys;
        for (const auto& [key, costume] : wardrobe_.items)
            if (costume.isWorn)
            {
                const bool isOldSex = sex != 0 && row(costume.kind).value("customType", 0) == SexCostume;
                const auto other = inPlaceOf.find(key);
                keys.push_back(isOldSex ? keyOf(CostumeOfSex(sex)) : other != inPlaceOf.end() ? other->second : key);
            }
        return wear(keys);
    }

private:
    int64_t keyOf(int kind) { return hasFor(row(kind)) ? find(kind) : wardrobe_.add(kind); }

    const Folder& tables_;
    // Has to be declared before wardrobe_, because members are initialised in the order of their
    // declaration and wardrobe_ is fetched through it.
    Account& player_;
    Wardrobe& wardrobe_;
};

// By currency; also what they bring.
struct Bill
{
    // Prices in the same currency are summed, so costumes for 300 and 200 gold become one payment
    // of 500.
    std::map<e_RewardType, int64_t> due;
    int64_t points = 0;

    void add(const Json& costume)
    {
        due[e_RewardType(costume.value("costType", 0))] += costume.value("costValue", 0);
        points += costume.value("customPoint", 0);
    }

    // A part of 0 counts as paid without calling pay, and an empty bill settles too. The mileage
    // points are added only when each part was paid.
    bool settle(Account& player) const
    {
        const bool isPaid = std::ranges::all_of(
            due, [&player](const auto& part) { return part.second == 0 || pay(player, part.first, part.second); });
        if (isPaid)
            player.costumeMileage += points;
        return isPaid;
    }

    // [gold, cash, mileage, all costumes]
    Json receipt(const Wardrobe& wardrobe) const
    {
        const auto paid = [this](e_RewardType currency) {
            const auto part = due.find(currency);
            return part != due.end() ? part->second : 0;
        };
        return {paid(e_RewardType::Gold), paid(e_RewardType::Cash), paid(e_RewardType::CustomMileage),
                wardrobe.list(false)};
    }
};

// A new sex costs its price, and comes with clothes.
Reply buyCostumes(const Request& request)
{
    const auto& [data, player, accounts, tables, ping] = request;
    const int sex = Number(data[3]);
    // Both the player's stored tutorial state and the flag in the request must say so; the flag
    // alone doesn't waive the gold.
    const bool isTaught = player.tutorial[0] == 1 && Number(data[4]) == 1;
    if (sex < 0 || sex > 2 || data[1].size() != data[2].size())
        return refused();
    Closet closet(request);
    Bill bill;
    for (const Answer& each : data[2])
    {
        const int kind = Number(each);
        const Json& costume = closet.row(kind);
        if (kind == 0 || closet.hasFor(costume))
            continue;
        // Costumes that aren't for sale pass only if they are among the first clothes of the
        // chosen sex, and their price from the table is still billed.
        if (costume.value("sale", 0) == 0 && std::ranges::count(firstCostumes(sex), kind) == 0)
            return refused();
        bill.add(costume);
    }
    if (sex != 0 && closet.find(CostumeOfSex(sex)) == 0)
        bill.add(closet.row(CostumeOfSex(sex)));
    // Only the gold is waived. Other currencies stay due and the points still count.
    if (isTaught)
        bill.due.erase(e_RewardType::Gold);
    // The order matters: putOn creates the new pieces, so it runs only after the bill is settled.
    if (!bill.settle(player) || !closet.putOn(data[1], data[2], sex))
        return refused();
    return {.data = bill.receipt(player.part<Wardrobe>())};
}

Reply buyCostumeSet(const Request& request)
{
    const auto& [data, player, accounts, tables, ping] = request;
    const Json& package = tableRow(tableRows(tables, "packageData.json"), "index", data[3].AsInt());
    const Json products = package.value("package_product", Json::array());
    Closet closet(request);
    const auto isInside = [&](const Answer& kind) { // or theirs, as skins are
        return Number(kind) == 0 || closet.hasFor(closet.row(Number(kind))) ||
               std::ranges::any_of(products, [&](const Json& line) { return line[1] == Number(kind); });
    };
    constexpr int ofCostumes = 2;
    const int sex = Number(data[4]);
    if (package.value("package_type", 0) != ofCostumes || sex < 0 || sex > 2 || data[1].size() != data[2].size() ||
        !std::ranges::all_of(data[2], isInside))
        return refused();
    Bill bill;
    // The pieces bring only their points. The price is the package's own, one sum in one currency,
    // whatever the pieces cost alone.
    for (const Answer& kind : data[2])
        bill.points += closet.row(Number(kind)).value("customPoint", 0);
    bill.due[e_RewardType(package.value("cost_type", 0))] = package.value("cost_value", 0);
    if (!bill.settle(player) || !closet.putOn(data[1], data[2], sex))
        return refused();
    return {.data = bill.receipt(player.part<Wardrobe>())};
}

Reply changeCostumes(const Request& request)
{
    Closet closet(request);
    std::vector<int64_t> keys;
    for (const Answer& key : request.data[1])
        keys.push_back(key.AsInt());
    // Ownership is checked first because wear looks the keys up with at(). The same key sent twice
    // passes here but fails in wear, as two pieces of one type.
    if (!std::ranges::all_of(keys, [&closet](int64_t key) { return closet.has(key); }) || !closet.wear(keys))
        return refused();
    return {.data = request.player.part<Wardrobe>().list(true)};
}

Reply sellCostumes(const Request& request)
{
    Closet closet(request);
    auto& items = request.player.part<Wardrobe>().items;
    int64_t gold = 0;
    for (const Answer& key : request.data[1])
    {
        const auto costume = items.find(key.AsInt());
        // Worn pieces can't be sold, since losing one would break the complete outfit that wear
        // insists on.
        if (costume == items.end() || costume->second.isWorn)
            return refused();
        const Json& row = closet.row(costume->second.kind);
        if (row.value("sale", 0) == 0)
            return refused();
        gold += SellPrice({.costType = row.value("costType", 0), .costValue = row.value("costValue", 0)});
        items.erase(costume);
    }
    request.player.gold += gold;
    return {.data = {gold, 0}};
}

} // namespace

const Modes costumeShopModes{
    {"charbuy", buyCostumes},
    {"charsetbuy", buyCostumeSet},
    {"charchange", changeCostumes},
    {"charsell", sellCostumes},
};

} // namespace quillhaven

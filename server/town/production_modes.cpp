// What fields, barns and workshops make. The server keeps each slot: it takes the price when something begins, and
// hands out what the slot holds once it is done. A request takes effect as a whole, or not at all.
#include <algorithm>

#include "engine/time_values.h"
#include "server/coupons.h"
#include "server/events/season_goods.h"
#include "server/game_tables.h"
#include "server/heroes/heroes.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/quests/deeds.h"
#include "server/quests/levels.h"
#include "server/town/town.h"

namespace quillhaven
{

namespace
{

// The unit_type of a building decides its path through the code: where recipeOf looks, whether a
// start is paid in gold or in materials, whether products queue up, and how the deeds count them.
enum Kind : int
{
    Workshop = 6,
    Barn = 7,
    Kitchen = 13, // and other houses that cook or weave
    Field = 20,
    Continuous = 37,
    Craftsman = 41,
};

// Research, learnt workers and heroes make more of a product, but never beyond this.
constexpr int mostTimes = 3, mostMore = 10;

// What the game says of a start. More pieces and experience, and less time, are its own reckoning.
struct Start
{
    int64_t unit = 0;
    // Fields and buildings that never rest send no slot, so their starts keep slot 1, the one
    // their collecting asks for.
    int slot = 1, material = 0;
    int extra = 0, cut = 0, extraExp = 0, extraKind = 0;
};

// The material, what the town's building makes of it, and what that takes.
struct Recipe
{
    // The seconds are the full time; begin takes the cut off them.
    int count = 0, exp = 0, seconds = 0;
    int64_t gold = 0;
    std::map<int, int64_t> needs;
};

// Carries out the steps of one request on the player's account. Each step returns the object, so
// steps can be chained, and reply comes last. The first refusal stays in refusal_, and from then
// on find yields no unit, so the later steps change nothing. What earlier steps did isn't put back
// here.
class Production
{
public:
    explicit Production(const Request& request) : tables_(request.tables), player_(request.player) {}

    Production& begin(const Start& start)
    {
        TownUnit* unit = find(start.unit);
        const std::optional<Recipe> recipe = unit ? recipeOf(*unit, start.material) : std::nullopt;
        // A good whose season is over has no recipe either, so this comes before the general
        // refusal and gives the player the more exact answer.
        if (unit && !recipe && isOfPastSeason(player_, tables_, unit->kind, start.material))
            return refuse(ended);
        // The order matters: pay takes the price as soon as it succeeds, so it must come last,
        // when nothing else can refuse the start.
        if (!recipe || !isFree(*unit, start.slot) || !isLikely(start, *recipe) || !pay(*recipe))
            return refuse();
        // In a queue the time runs from the end of the last product. If that is 12:10, a recipe of
        // 300 seconds with a cut of 60 is done at 12:14.
        const Instant end = beginOf(*unit) + std::chrono::seconds(recipe->seconds - start.cut);
        // The recipe's yield is stored with the product, so collect hands out what was agreed at
        // the start, even if the building or the tables have changed since. isFree has made sure
        // that nothing is overwritten.
        unit->products[start.slot] = {start.material, toText(end), start.cut,      recipe->count,
                                      recipe->exp,    start.extra, start.extraExp, start.extraKind};
        rows_.push_back(slotRow(*unit, start.slot));
        countBegun(*unit, start.material, recipe->count);
        return *this;
    }

    // Refuses an empty slot and a product that isn't due yet. It adds no row, so a request that
    // only collects is answered with an empty list.
    Production& collect(int64_t guid, int slot)
    {
        TownUnit* unit = find(guid);
        // Without a unit this is an empty iterator, which must not be compared or read; the test
        // for the unit comes first for that reason.
        const auto done = unit ? unit->products.find(slot) : decltype(unit->products.begin())();
        if (!unit || done == unit->products.end() || !isDue(done->second.end))
            return refuse();
        const Product& made = done->second;
        const int pieces = made.count + made.extra;
        player_.materials[made.material] += pieces;
        player_.exp += made.exp + made.extraExp;
        // The player receives all pieces, but a doubled product of a workshop counts for the deeds
        // with its extra ones alone: 10 and 10 extra give 20 in materials and count as 10.
        const bool countsOnce = made.isDoubled() && kindOf(*unit).value("unit_type", 0) == Workshop;
        countCollected(*unit, made.material, countsOnce ? made.extra : pieces);
        // Must stay last, since made refers into the entry that is erased here.
        unit->products.erase(done);
        return *this;
    }

    // For nothing while the tutorial shows it, else for a coupon or cash.
    Production& finish(int64_t guid, int slot, bool isFree, int coupon)
    {
        TownUnit* unit = find(guid);
        const auto made = unit ? unit->products.find(slot) : decltype(unit->products.begin())();
        if (!unit || made == unit->products.end())
            return refuse();
        const Duration left = readInstant(made->second.end) - utcNow();
        // With a coupon the price is 0, so a coupon taken in the next line isn't lost to a lack of
        // cash.
        const int64_t price = isFree || coupon ? 0 : cashForTime(left, tables_);
        const bool isPaid = !coupon || player_.part<Coupons>().take(coupon, Coupons::ForProducts);
        if (!isPaid || player_.cash < price)
            return refuse();
        player_.cash -= price;
        // This replaces the list of rows by a single pair, the guid as text and the slot.
        rows_ = {std::to_string(guid), slot};
        // The queue must move before the product gets its new end, because moveUpQueue tells by
        // the old end which products came after it.
        members_ = {{"cost", price}, {"later", moveUpQueue(*unit, made->second.end, left)}};
        made->second.end = toText(utcNow());
        return *this;
    }

    // Whoever worked there before is free.
    Production& employ(int64_t guid, int hero)
    {
        // A hero who works in another building is refused, not moved. The building itself is left
        // out of the search, so naming its present hero again is allowed.
        TownUnit* unit = find(guid);
        const bool isBusy = std::ranges::any_of(
            player_.town.units, [&](const auto& other) { return other.first != guid && other.second.hero == hero; });
        if (!unit || isBusy || !player_.part<Heroes>().owned.contains(hero))
            return refuse();
        unit->hero = hero;
        count({eMissionKind::THIRD_PRODUCTION_MANAGER_CHANGE, unit->kind});
        return *this;
    }

    // With onlyOne the data is the first row itself instead of a list that holds it.
    Reply reply(bool onlyOne = false) const
    {
        if (refusal_)
            return *refusal_;
        return {.data = onlyOne && !rows_.empty() ? rows_[0] : rows_, .members = members_};
    }

private:
    static constexpr int mostSlots = 6;

    // Only the first refusal is kept. The later steps of a refused request fail in find and refuse
    // again, which would otherwise cover up the real reason.
    Production& refuse(const Reply& refusal = refused())
    {
        if (!refusal_)
            refusal_ = refusal;
        return *this;
    }

    void count(const Deed& deed) const { countDeed(player_, tables_, deed); }

    void countBegun(const TownUnit& unit, int material, int pieces) const
    {
        // Queues and barns count the pieces of the recipe, without the extra ones; elsewhere a
        // start counts as 1, however much it yields.
        const bool isByPiece = hasQueue(unit) || kindOf(unit).value("unit_type", 0) == Barn;
        count({eMissionKind::PRODUCTION_COUNT, shopTabOf(tables_, unit.kind)});
        count({eMissionKind::SPECIAL_BUILDING_PRODUCTION_COUNT, unit.kind});
        count({eMissionKind::PRODUCTION_SPECIAL_COUNT, material, isByPiece ? pieces : 1});
    }

    void countCollected(const TownUnit& unit, int material, int pieces) const
    {
        count({eMissionKind::HARVESTING_COUNT, shopTabOf(tables_, unit.kind)});
        count({eMissionKind::SPECIAL_BUILDING_HARVESTING_COUNT, unit.kind});
        count({eMissionKind::HARVESTING_SPECIAL_COUNT, material, pieces});
    }

    // What is finished may begin to work before the server has heard that it is open.
    static bool isBuilt(const TownUnit& unit) { return isDue(unit.built); }

    // Yields nothing for an unknown guid, for a building still under construction, and for any
    // building once the request is refused.
    TownUnit* find(int64_t guid)
    {
        const auto unit = player_.town.units.find(guid);
        return unit != player_.town.units.end() && isBuilt(unit->second) && !refusal_ ? &unit->second : nullptr;
    }

    bool hasQueue(const TownUnit& unit) const
    {
        const int type = kindOf(unit).value("unit_type", 0);
        return type == Kitchen || type == Craftsman;
    }

    // Where there is a queue, one product follows the other.
    Instant beginOf(const TownUnit& unit) const
    {
        // Products that are done but not collected have ends in the past, so a new one never
        // begins earlier than now.
        Instant begin = utcNow();
        if (hasQueue(unit))
            for (const auto& [slot, made] : unit.products)
                begin = std::max(begin, readInstant(made.end));
        return begin;
    }

    // What followed the finished one.
    Json moveUpQueue(TownUnit& unit, const std::string& finished, Duration saved) const
    {
        Json rows = Json::array();
        // A product that was already due saves no time, and without a queue the slots run
        // independently.
        if (!hasQueue(unit) || saved <= Duration())
            return rows;
        // With ends at 12:10 and 12:15, finishing the first at 12:04 saves 6 minutes and moves the
        // second to 12:09. The ends are compared as text, which relies on toText writing times
        // that sort in their order.
        for (auto& [slot, later] : unit.products)
            if (later.end > finished)
            {
                later.end = toText(readInstant(later.end) - saved);
                rows.push_back(slotRow(unit, slot));
            }
        return rows;
    }

    const Json& kindOf(const TownUnit& unit) const
    {
        return tableRow(tableRows(tables_, "fieldunitdata.json", "fieldunit"), "unit_index", unit.kind);
    }

    bool isFree(const TownUnit& unit, int slot) const
    {
        // The clamp gives a unit with 0 slots its first one, and one with 9 no more than 6.
        return slot >= 1 && slot <= std::clamp(unit.slots, 1, mostSlots) && !unit.products.contains(slot);
    }

    static bool isLikely(const Start& start, const Recipe& recipe)
    {
        // For a usual 5 the extra may be 0 to 20, as 5 * 2 + 10, so the total stays within three
        // times the usual plus 10.
        const auto fits = [](int more, int usual) { return more >= 0 && more <= usual * (mostTimes - 1) + mostMore; };
        return fits(start.extra, recipe.count) && fits(start.extraExp, recipe.exp) && start.cut >= 0 &&
               start.cut <= recipe.seconds;
    }

    // Empty when the building can't make the material now. The tests run from the special cases to
    // the general one: fields and season goods take their figures from the material's own row, all
    // others from the building's product_info.
    std::optional<Recipe> recipeOf(const TownUnit& unit, int material) const
    {
        const Json& kind = kindOf(unit);
        const Json& good = tableRow(tableRows(tables_, "material.json"), "material_index", material);
        const int type = kind.value("unit_type", 0);
        if (good.empty())
            return {};
        if (type == Field)
            return isCropOpen(material) && has(material, good.value("farmProdutAmount", 0))
                       ? std::optional(Recipe{good.value("farmHarvestAmount", 0), good.value("material_xp", 0),
                                              good.value("farmProductTime", 0)})
                       : std::nullopt;
        if (type == Kitchen && isSeasonGood(player_, tables_, unit.kind, material))
        {
            // A season good without a harvest amount still yields one piece.
            const int pieces = std::max(good.value("farmHarvestAmount", 0), 1);
            return Recipe{pieces, good.value("material_xp", 0), good.value("farmProductTime", 0), 0, needsOf(good)};
        }
        // Kept in a variable because value returns a copy, and line may refer into it until the
        // recipe is complete.
        const Json products = kind.value("product_info", Json::array());
        const Json& line = tableRow(products, "product_index", material);
        // A product opens when the building reaches its unlock level, so 3 is open at level 3. A
        // craftsman's products ignore the level.
        if (line.empty() || (type != Craftsman && line.value("product_unlock", 0) > unit.level))
            return {};
        Recipe recipe{line.value("product_material", 0), line.value("product_xp", 0), line.value("product_time", 0)};
        // Either gold or materials, never both; the other stays empty, and pay then asks nothing
        // for it.
        if (type == Workshop || type == Continuous)
            recipe.gold = line.value("product_gold", 0);
        else
            recipe.needs = needsOf(good);
        return recipe;
    }

    static std::map<int, int64_t> needsOf(const Json& good)
    {
        // A material named twice is added up: 2 and 3 of the same become one need of 5. Otherwise
        // pay would check each part alone and pass with only 3 held.
        std::map<int, int64_t> needs;
        for (const std::string need : {"craft_material1", "craft_material2", "craft_material3", "craft_material4"})
            if (const int needed = good.value(need, 0); needed > 0)
                needs[needed] += good.value(need + "_amount", 0);
        return needs;
    }

    bool isCropOpen(int material) const
    {
        const int64_t reached = standingOf(player_, tables_).level;
        // A row starts with the level and then the crop; one matching row within the player's
        // level is enough.
        return std::ranges::any_of(tableRows(tables_, "Fieldlevel.json"),
                                   [&](const Json& row) { return row.at(1) == material && row.at(0) <= reached; });
    }

    bool has(int material, int64_t count) const
    {
        // Looks up with find, so that asking doesn't leave an empty entry in the player's
        // materials.
        const auto held = player_.materials.find(material);
        return held != player_.materials.end() && held->second >= count;
    }

    bool pay(const Recipe& recipe)
    {
        // Everything is checked before anything is taken, so a start that can't be paid costs
        // nothing.
        const bool isCovered = player_.gold >= recipe.gold && std::ranges::all_of(recipe.needs, [&](const auto& need) {
                                   return has(need.first, need.second);
                               });
        if (!isCovered)
            return false;
        player_.gold -= recipe.gold;
        for (const auto& [material, count] : recipe.needs)
            player_.materials[material] -= count;
        return true;
    }

    const Folder& tables_;
    Account& player_;
    // begin adds a row for each slot it fills, and finish alone sets the members.
    Json rows_ = Json::array(), members_ = Json::object();
    std::optional<Reply> refusal_; // the first, for which the rest isn't done
};

// The requests

Reply startOne(const Request& request)
{
    const Answer& data = request.data;
    return Production(request)
        .begin({.unit = data[1].AsInt(),
                .slot = Number(data[3]),
                .material = Number(data[2]),
                .extra = Number(data[4]),
                .cut = Number(data[6]),
                .extraExp = Number(data[7]),
                .extraKind = Number(data[8])})
        .reply(true);
}

Reply sowFields(const Request& request)
{
    // The rows share one account: what an earlier field has used up is missing for the next, and
    // one refused row refuses the request.
    Production work(request);
    for (const Answer& row : request.data[1])
        work.begin({.unit = row[0].AsInt(),
                    .material = Number(row[1]),
                    .extra = Number(row[3]),
                    .cut = Number(row[5]),
                    .extraExp = Number(row[6]),
                    .extraKind = Number(row[7])});
    return work.reply();
}

Reply feedBarn(const Request& request)
{
    // All rows speak of the same barn and the same product; only the slot and the extras differ.
    Production work(request);
    for (const Answer& row : request.data[3])
        work.begin({.unit = request.data[1].AsInt(),
                    .slot = Number(row[0]),
                    .material = Number(request.data[2]),
                    .extra = Number(row[1]),
                    .cut = Number(row[3]),
                    .extraExp = Number(row[4]),
                    .extraKind = Number(row[5])});
    return work.reply();
}

// What never rests is gathered, and goes on.
Reply gatherAndBegin(const Request& request)
{
    Production work(request);
    // The slot must be emptied first, since begin refuses one that is still taken. If the
    // collecting fails, begin finds no unit and starts nothing.
    for (const Answer& row : request.data[1])
        work.collect(row[0].AsInt(), 1)
            .begin({.unit = row[0].AsInt(),
                    .material = Number(row[2]),
                    .extra = Number(row[3][0]),
                    .cut = Number(row[3][2]),
                    .extraExp = Number(row[3][3]),
                    .extraKind = Number(row[4])});
    return work.reply();
}

Reply collectOne(const Request& request)
{
    return Production(request).collect(request.data[1].AsInt(), Number(request.data[3])).reply();
}

Reply harvestFields(const Request& request)
{
    Production work(request);
    for (const Answer& guid : request.data[1])
        work.collect(guid.AsInt(), 1);
    return work.reply();
}

Reply emptyBarn(const Request& request)
{
    // A slot listed twice refuses the request, because the first collect has already emptied it.
    Production work(request);
    for (const Answer& slot : request.data[3])
        work.collect(request.data[1].AsInt(), Number(slot));
    return work.reply();
}

Reply finishProduct(const Request& request)
{
    const Answer& data = request.data;
    // The request's word isn't enough to finish for free; the player's own tutorial state must
    // agree.
    const bool isTaught = request.player.tutorial[0] == 1 && Number(data[4]) == 1;
    return Production(request).finish(data[1].AsInt(), Number(data[2]), isTaught, Number(data[5])).reply();
}

Reply chooseManager(const Request& request)
{
    return Production(request).employ(request.data[1].AsInt(), Number(request.data[2])).reply();
}

Reply materials(const Request& request)
{
    return {.data = request.player.materials};
}

Reply coupons(const Request& request)
{
    return {.data = request.player.part<Coupons>().held};
}

} // namespace

// The functions above are local to this file, so this table is the way to reach them. A new
// request needs its entry here.
const Modes productionModes{
    {"setprodtask", startOne},
    {"setprodtaskfield", sowFields},
    {"setprodtaskranch", feedBarn},
    {"setprodtaskonce", gatherAndBegin},
    {"collectprodtask", collectOne},
    {"collectprodtaskfield", harvestFields},
    {"collectprodtaskranch", emptyBarn},
    {"instantprodtask", finishProduct},
    {"setprodmanager", chooseManager},
    {"mtrl", materials},
    {"instantitem", coupons},
};

} // namespace quillhaven

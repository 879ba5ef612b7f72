// Residents live in the town, ask for crops, pay for them, and now and then bring something.
#include <algorithm>

#include "server/chance.h"
#include "server/days.h"
#include "server/events/season.h"
#include "server/events/season_goods.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/town/citizens.h"
#include "server/town/residents.h"

namespace quillhaven
{

bool Residents::has(int kind) const
{
    return std::ranges::any_of(byId, [kind](const auto& entry) { return entry.second.kind == kind; });
}

// A kind lives in the town once at most; 0 tells that it is there already. Ids start at 1 and go
// one above the highest, so 0 is free to mean this.
int64_t Residents::add(Resident resident)
{
    if (has(resident.kind))
        return 0;
    const int64_t id = byId.empty() ? 1 : byId.rbegin()->first + 1;
    byId[id] = std::move(resident);
    return id;
}

// Clears the list when the day has changed, so callers must come through here rather than read
// met. They get the list itself and may add to it, as gainsOfPeople() does.
std::set<int64_t>& Citizens::metToday()
{
    if (beginsAnew(day))
        met.clear();
    return met;
}

namespace
{

constexpr auto wishTime = 30min, restTime = 5min;

std::string in(std::chrono::seconds time)
{
    return toText(utcNow() + time, wholeTimeForm);
}

const Json& kindRow(const Folder& tables, int kind)
{
    return tableRow(tableRows(tables, "FieldCharacter.json"), "index", kind);
}

// A column that each grade has for itself.
int ofGrade(const Json& kind, const char* column, int grade)
{
    return kind.value(column + std::to_string(grade), 0);
}

std::string nextTask(const Json& kind, int grade)
{
    return in(std::chrono::seconds(ofGrade(kind, "reward_time", grade)));
}

// Of a season that is over: they have left.
bool isPastGuest(const Request& request, int kind)
{
    return isSeasonGuest(request.tables, kind) && !runningSeason(request.player, request.tables);
}

// Whom a request is about; its second value tells.
Resident* residentOf(const Request& request)
{
    // Looks among the player's own residents, while people() shows those of the host. The pointer
    // leads into the player's account, so changes through it stay there.
    auto& residents = request.player.part<Residents>().byId;
    const auto found = residents.find(request.data[1].AsInt());
    return found != residents.end() ? &found->second : nullptr;
}

Json rowOf(const Wish& wish)
{
    constexpr int open = 1;
    if (wish.material == 0)
        return Json::array();
    return {wish.material, wish.amount, wish.exp, wish.gold, wish.end, open, wish.seconds};
}

Reply people(const Request& request)
{
    const auto& residents = request.host().part<Residents>();
    Json rows = Json::array();
    for (const auto& [id, resident] : residents.byId)
        rows.push_back({id, resident.kind, resident.grade, resident.served, resident.rested, rowOf(resident.wish),
                        resident.taskDone, resident.place});
    return {.data = {std::move(rows), residents.seen},
            .members = {{"met", request.host().part<Citizens>().metToday()}}};
}

Reply invite(const Request& request)
{
    const int kind = Number(request.data[1]);
    const Json& offer = kindRow(request.tables, kind);
    if (isPastGuest(request, kind))
        return ended;
    const int gold = offer.value("gold", 0), cash = offer.value("cash", 0);
    // A price in gold goes before one in cash: a kind that has both costs gold only.
    const bool isPaid =
        gold > 0 ? pay(request.player, e_RewardType::Gold, gold) : pay(request.player, e_RewardType::Cash, cash);
    const Resident resident{.kind = kind, .rested = in(restTime), .taskDone = nextTask(offer, resident.grade)};
    // An unknown kind, a failed payment and a kind that lives here already all end in 0.
    const int64_t id = offer.empty() || !isPaid ? 0 : request.player.part<Residents>().add(resident);
    if (id == 0)
        return refused();
    return {.data = {id, resident.rested, resident.taskDone}};
}

// Only places from InTown to Resting are accepted, so the comparison relies on the order of their
// values.
Reply move(const Request& request)
{
    Resident* resident = residentOf(request);
    const int place = Number(request.data[2]);
    if (!resident || place < Resident::InTown || place > Resident::Resting)
        return refused();
    resident->place = place;
    return {.data = {request.data[1].AsInt(), place}};
}

Reply raisePerson(const Request& request)
{
    Resident* resident = residentOf(request);
    if (resident && isPastGuest(request, resident->kind))
        return ended;
    if (!resident || !mayRise(*resident, request.tables))
        return refused();
    // The price is that of the grade still held, so it has to be read before the grade goes up
    // below.
    const Json& kind = kindRow(request.tables, resident->kind);
    if (!pay(request.player, e_RewardType::Gold, ofGrade(kind, "up_price", resident->grade)))
        return refused();
    // Each grade asks for its own number of served wishes, counted from 0.
    resident->served = 0;
    return {.data = {request.data[1].AsInt(), ++resident->grade}};
}

// Crops that the player's level knows; where there are some in the storehouse, only these.
std::vector<int> likelyCrops(const Request& request)
{
    const int64_t level = standingOf(request.player, request.tables).level;
    std::vector<int> known, held;
    for (const Json& row : tableRows(request.tables, "Fieldlevel.json"))
        if (row.at(0) <= level)
        {
            known.push_back(row.at(1));
            const auto stack = request.player.materials.find(known.back());
            if (stack != request.player.materials.end() && stack->second > 0)
                held.push_back(known.back());
        }
    return held.empty() ? known : held;
}

Wish newWish(const Request& request, const Resident& resident)
{
    constexpr int least = 2, spread = 4, timesItsWorth = 3;
    const bool isGuest = isSeasonGuest(request.tables, resident.kind);
    // Guests of a season ask for the product of the player's current step, one piece at grade 1
    // and two from grade 2 on. Others ask for a likely crop; at least one must be known, as at()
    // throws on an empty list.
    const std::vector<int> goods =
        isGuest ? std::vector{currentStep(request.player, request.tables).product} : likelyCrops(request);
    const int material = goods.at(size_t(chance(int(goods.size()))));
    const int amount = isGuest ? std::min(resident.grade, 2) : least + chance(spread);
    // Three pieces of a good worth 10 gold and 2 experience bring 3 * 10 * 3 = 90 gold and 3 * 2 =
    // 6 experience. Both are kept in the wish, so endWish() pays what was promised here.
    const Json& good = tableRow(tableRows(request.tables, "material.json"), "material_index", material);
    return {.material = material,
            .amount = amount,
            .exp = amount * good.value("material_xp", 1),
            .gold = amount * good.value("gold", 1) * timesItsWorth,
            .end = in(wishTime),
            .seconds = int(std::chrono::seconds(wishTime).count())};
}

// Asking again while a wish runs gives the same wish and draws no other. A new one also needs the
// resident's rest to be over.
Reply beginWish(const Request& request)
{
    Resident* resident = residentOf(request);
    if (!resident || !isDue(resident->rested))
        return refused();
    if (isSeasonGuest(request.tables, resident->kind) && !seasonAt(request.tables, utcNow()))
        return {};                                                 // they are about to leave
    if (resident->wish.material == 0 || isDue(resident->wish.end)) // nobody was there to see it end
        resident->wish = newWish(request, *resident);
    return {.data = rowOf(resident->wish)};
}

// During the operation event, which is about a material.
int giftOfOperationEvent(const Request& request)
{
    // The end itself is no longer part of the event. 0 stands for no gift.
    const Instant now = utcNow();
    const OperationEvent event = operationEventAt(request.tables, now);
    return event.start <= now && now < event.end ? event.material : 0;
}

// The game tells when a wish has had its time; until then it can be fulfilled. The answer tells what comes on top:
// a material, or the points by which a season's players are ranked.
Reply endWish(const Request& request)
{
    constexpr int firstRanked = 2;
    Season* season = runningSeason(request.player, request.tables);
    Resident* resident = residentOf(request);
    if (!resident)
        return refused();
    // 0 means fulfilled, other values mean that the wish is dropped. A guest of a past season can
    // still drop one, but not have it fulfilled.
    const bool isFulfilled = request.data[2].AsInt() == 0;
    if (isFulfilled && isPastGuest(request, resident->kind))
        return ended;
    // Moves the wish out and leaves an empty one, so that beginWish() makes a new one after the
    // rest. What follows pays from this copy.
    const Wish wish = std::exchange(resident->wish, {});
    if (isFulfilled)
    {
        if (!take(request.player, wish.material, wish.amount))
            return refused();
        credit(request.player, e_RewardType::Gold, 0, wish.gold);
        credit(request.player, e_RewardType::Exp, 0, wish.exp);
        ++resident->served;
    }
    // A dropped wish is followed by a rest too, so dropping doesn't bring the next one at once.
    resident->rested = in(restTime);
    if (season && isSeasonGuest(request.tables, resident->kind))
    {
        // The condition adds 1 or 0: a guest of grade 1 earns no point, and neither does a dropped
        // wish.
        season->points += isFulfilled && resident->grade >= firstRanked;
        return {.data = Json::array({resident->rested}), .members = {{"points", season->points}}};
    }
    // Guests of a season don't come this far with a fulfilled wish, so only other residents bring
    // the gift.
    const int gift = isFulfilled ? giftOfOperationEvent(request) : 0;
    if (gift != 0)
        credit(request.player, e_RewardType::Mater, gift, 1);
    return {.data = Json::array({resident->rested}), .members = {{"gift", gift}}};
}

Reply takePresent(const Request& request)
{
    Resident* resident = residentOf(request);
    if (!resident || !isDue(resident->taskDone))
        return refused();
    const Json& kind = kindRow(request.tables, resident->kind);
    credit(request.player, e_RewardType::Mater, ofGrade(kind, "reward_value", resident->grade),
           ofGrade(kind, "reward_amount", resident->grade));
    // Reckoned from now, not from when the last present was ready: a player who comes hours late
    // gets one present and waits the full time again.
    resident->taskDone = nextTask(kind, resident->grade);
    return {.data = Json::array({resident->taskDone})};
}

Reply markSeen(const Request& request)
{
    Json kinds = Json::array();
    for (const Answer& kind : request.data[1])
    {
        request.player.part<Residents>().seen.insert(Number(kind));
        kinds.push_back(kind.AsInt());
    }
    return {.data = std::move(kinds)};
}

// Gives a resident as a reward, without a price. If the kind lives here already, add() changes
// nothing; the amount isn't used.
void welcome(Account& player, int kind, int64_t)
{
    player.part<Residents>().add({.kind = kind});
}

} // namespace

// Looks at the count for the grade held now. At grade 3 the last rise is possible, at grade 4
// none. The price is left to raisePerson().
bool mayRise(const Resident& resident, const Folder& tables)
{
    constexpr int topGrade = 4;
    return resident.grade < topGrade &&
           resident.served >= ofGrade(kindRow(tables, resident.kind), "up_count", resident.grade);
}

const Credits residentCredits{{e_RewardType::FieldCharacter, welcome}};

const Modes peopleModes{
    {"mypeople", people},
    {"buypeople", invite},
    {"peopleupdate", move},
    {"peoplegradeup", raisePerson},
    {"mtrlpeople", beginWish},
    {"mtrlpeoplereward", endWish},
    {"peopletimetask", takePresent},
    {"peoplenewmarks", markSeen},
};

} // namespace quillhaven

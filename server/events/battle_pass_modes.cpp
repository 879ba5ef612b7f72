/*
 * Runs a pass that lasts for one season, told apart by the text of the season's end. Telling or
 * buying the pass begins the season, and telling also deals the missions; the other requests need
 * a pass that has begun and find none once it is over. Missions bring points, points open steps,
 * and points past the last step buy extras. When the season changes, what was earned but not taken
 * is posted before the pass is reset.
 */
#include "server/events/battle_pass.h"

#include <algorithm>

#include "server/events/calendar.h"
#include "server/events/news.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/quests/deeds.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/shops/purchases.h"
#include "server/social/mailbox.h"

namespace quillhaven
{

namespace
{

enum PassList
{
    Normal,
    OfSeason,
};

constexpr int normalSlots = 4;
constexpr auto pause = 2h; // until a cleared normal mission makes room for another one
constexpr int daysOfWeek = 7;

const Json& passRows(const Folder& tables, const char* member)
{
    return tableRows(tables, "server/battle_pass.json", member);
}

const Json& goalOf(const Folder& tables, PassList list, const PassMission& mission)
{
    return passRows(tables, list == Normal ? "normal" : "season").at(size_t(mission.row));
}

int64_t openingLevel(const Folder& tables)
{
    return passRows(tables, "opens").at(0);
}

// There is a look for each season of the year, from spring on. A pass has that in which most of its days lie.
int lookOf(const Span& season, const Folder& tables)
{
    const Instant middle = season.start + Duration((season.end - season.start).ticks / 2);
    return tableRows(tables, "battlepass.json").at(size_t(seasonOfYear(tables, middle)) - 1).at(0);
}

// --- Points

void addPoints(BattlePass& pass, const Folder& tables, int64_t points)
{
    // The last step's points are the limit. With a limit of 1000, 980 plus 50 leaves 1000 and puts
    // 30 beyond; the overflow has to be booked before the cut, or it is lost.
    const int64_t most = passRows(tables, "steps").back().at(0);
    pass.points += points;
    pass.beyond += std::max<int64_t>(pass.points - most, 0);
    pass.points = std::min(pass.points, most);
}

bool isReached(const Folder& tables, PassList list, const PassMission& mission)
{
    return mission.reached() >= goalOf(tables, list, mission).at("amount");
}

// What the player has done counts, also where others take the place of these missions before their points are taken.
void takePoints(BattlePass& pass, const Folder& tables, PassList list)
{
    for (PassMission& mission : pass.lists[list])
        if (!mission.isCleared && isReached(tables, list, mission))
        {
            // Marks the points as taken, so that a second call adds nothing. No pause is set,
            // because both callers go on to replace the missions.
            mission.isCleared = true;
            addPoints(pass, tables, goalOf(tables, list, mission).at("points"));
        }
}

// --- Which missions there are

// The next in turn that is in none of the slots.
PassMission dealNormal(BattlePass& pass, const Folder& tables, int slot)
{
    const int rows = int(passRows(tables, "normal").size());
    const auto isDealt = [&](int row) { return std::ranges::count(pass.lists[Normal], row, &PassMission::row) > 0; };
    // The count runs on through the table from deal to deal. With 10 rows and dealt at 12, row 2
    // is tried; if a slot has it, row 3 is dealt and dealt ends at 14. A mission being replaced is
    // still in its slot and so isn't dealt again. The table needs more rows than there are slots,
    // or this doesn't end.
    while (isDealt(pass.dealt % rows))
        ++pass.dealt;
    return {.slot = slot, .row = pass.dealt++ % rows};
}

void dealNormals(BattlePass& pass, const Folder& tables)
{
    // Has to come before clear(), which would lose the points of missions that were reached but
    // not collected.
    takePoints(pass, tables, Normal);
    pass.lists[Normal].clear();
    for (int slot = 1; slot <= normalSlots; ++slot)
        pass.lists[Normal].push_back(dealNormal(pass, tables, slot));
    pass.change = nextMidnight();
}

// Some more each week. Gives the day of the next ones; none is empty.
std::string dealOfSeason(BattlePass& pass, const Folder& tables, const Span& season)
{
    const int rows = int(passRows(tables, "season").size());
    const int weeks = std::max((season.end - season.start).days() / daysOfWeek, 1);
    const int weeksBegun = (utcNow() - season.start).days() / daysOfWeek + 1;
    auto& missions = pass.lists[OfSeason];
    // The first missions are new unless the player has already greeted this season; those of later
    // weeks are always new. The two ends are compared as text.
    const bool isNews = !missions.empty() || pass.greeted < pass.end;
    // Tops the list up to this week's share, so repeated calls add nothing and missed weeks are
    // made up. In a season of 4 weeks with 20 rows, 9 days after the start is week 2 and gives 20
    // * 2 / 4 = 10 missions.
    for (int row = int(missions.size()); row < rows * std::min(weeksBegun, weeks) / weeks; ++row)
        missions.push_back({.slot = row + 1, .row = row, .isNew = isNews});
    return weeksBegun < weeks ? toText(season.start + 24h * daysOfWeek * weeksBegun) : "";
}

const Json& nextExtra(BattlePass& pass, const Folder& tables)
{
    const Json& extras = passRows(tables, "extras");
    // Pays for one extra; both callers check first that beyond covers it. The extras go round, as
    // the index wraps at the end of the table.
    pass.beyond -= passRows(tables, "beyond").at(0).get<int64_t>();
    return extras.at(size_t(pass.extras++) % extras.size());
}

// --- Whose season it is

// What a pass has earned and the player has not taken when its season ends comes by post.
Json takeRest(BattlePass& pass, const Folder& tables)
{
    // Comes first, so that missions reached but not collected can still open steps below.
    for (const PassList list : {Normal, OfSeason})
        takePoints(pass, tables, list);
    Json goods = Json::array();
    // A step is [points, free goods, paid goods], so side + 1 picks the goods. The paid side
    // counts only for a bought pass.
    for (const Json& step : passRows(tables, "steps"))
        for (const size_t side : {0, 1})
            if (const int64_t points = step.at(0);
                points <= pass.points && (side == 0 || pass.isBought) && !pass.taken[side].contains(points))
                goods.push_back(step.at(side + 1));
    while (pass.isBought && pass.beyond >= passRows(tables, "beyond").at(0).get<int64_t>())
        goods.push_back(nextExtra(pass, tables));
    return goods;
}

void endPass(Account& player, const Folder& tables)
{
    constexpr int title = 76219, text = 76220;
    auto& pass = player.part<BattlePass>();
    sendUntaken(player, {.title = title, .text = text, .goods = takeRest(pass, tables)});
    // Everything but greeted goes back to its default, and the empty end tells knownPass that
    // there is no pass. The goods had to be collected before this.
    pass = {.greeted = pass.greeted};
}

void closePass(Account& player, const Folder& tables)
{
    if (hasEnded(player.part<BattlePass>().end))
        endPass(player, tables);
}

// As the game knows it: only the telling begins the next season and deals out new missions. None when it is over.
BattlePass* knownPass(const Request& request)
{
    closePass(request.player, request.tables);
    auto& pass = request.player.part<BattlePass>();
    return pass.end.empty() ? nullptr : &pass;
}

BattlePass& passOfNow(const Request& request)
{
    auto& pass = request.player.part<BattlePass>();
    // A different end means another season, or none begun yet. endPass resets the same object, so
    // the reference stays good and takes the new end.
    if (const std::string end = toText(passSeasonAt(request.tables, utcNow()).end); pass.end != end)
    {
        endPass(request.player, request.tables);
        pass.end = end;
    }
    return pass;
}

PassMission* findMission(BattlePass& pass, int64_t list, int64_t slot)
{
    // A list number other than 0 means the season's, which keeps the index within the two lists.
    // The pointer given back holds only until that list grows or is cleared.
    auto& missions = pass.lists[list != Normal];
    const auto found = std::ranges::find(missions, slot, &PassMission::slot);
    return found != missions.end() ? &*found : nullptr;
}

// --- What the game is told

Json tellMission(const Folder& tables, PassList list, const PassMission& mission)
{
    const Json& goal = goalOf(tables, list, mission);
    // The cell doubles as a state: "0" while open, "1" for a cleared mission of the season, and
    // the end of the pause for a cleared normal one.
    const std::string time = !mission.isCleared ? "0" : list == Normal ? mission.next : "1";
    return {mission.slot, goal.at("kind"),   goal.at("value"), goal.at("amount"), goal.at("points"), mission.reached(),
            time,         int(mission.isNew)};
}

Json tellMissions(const Folder& tables, const BattlePass& pass, PassList list)
{
    Json rows = Json::array();
    for (const PassMission& mission : pass.lists[list])
        rows.push_back(tellMission(tables, list, mission));
    return rows;
}

Reply tellPass(const Request& request)
{
    constexpr int onlyTellsTime = 9999;
    const Folder& tables = request.tables;
    const Span season = passSeasonAt(tables, utcNow());
    const Json about{lookOf(season, tables), toText(season.start), toText(season.end), openingLevel(tables),
                     passRows(tables, "chat")};
    // Below the opening level only the description is told and no pass is begun. Json::array keeps
    // it a list of one, where plain braces may be read as a copy.
    if (standingOf(request.player, tables).level < openingLevel(tables))
        return {.data = Json::array({about})};

    BattlePass& pass = passOfNow(request);
    if (pass.change.empty() || readInstant(pass.change) <= utcNow())
        dealNormals(pass, tables);
    const std::string more = dealOfSeason(pass, tables, season);
    Json ofSeason = tellMissions(tables, pass, OfSeason), steps = Json::array();
    if (!pass.lists[OfSeason].empty()) // by its first mission the game knows a season that has to be greeted
        ofSeason.at(0).back() =
            int(pass.lists[OfSeason].front().isNew && isNewTo(request.player, "pass", season, openingLevel(tables)));
    if (!more.empty())
        ofSeason.push_back({onlyTellsTime, more});
    for (const Json& step : passRows(tables, "steps"))
    {
        const int64_t points = step.at(0);
        const auto isTaken = [&](int side) { return int(pass.taken[size_t(side)].contains(points)); };
        steps.push_back({points, {step.at(1), isTaken(0)}, {step.at(2), isTaken(1)}});
    }
    return {.data = {about,
                     {pass.points, pass.beyond, passRows(tables, "beyond").at(0), int(pass.isBought)},
                     {pass.change, tellMissions(tables, pass, Normal), ofSeason},
                     steps}};
}

// --- Missions

Reply takeReports(const Request& request)
{
    // told[0] and told[1] find the mission and told[3] replaces its progress. A lower number can't
    // undo what the server booked, as reached() takes the larger of the two.
    if (BattlePass* pass = knownPass(request))
        for (const Answer& told : request.data[1])
            if (PassMission* mission = findMission(*pass, told[0].AsInt(), told[1].AsInt()))
                mission->progress = told[3].AsInt();
    return {};
}

Reply clearMission(const Request& request)
{
    const auto list = request.data[1].AsInt() != 0 ? OfSeason : Normal;
    BattlePass* pass = knownPass(request);
    PassMission* mission = pass ? findMission(*pass, list, request.data[2].AsInt()) : nullptr;
    if (!mission || !isReached(request.tables, list, *mission)) // another one has taken its place
        return ended;
    // Marks and tests in one step, so a repeated request is refused before it gets points again.
    if (std::exchange(mission->isCleared, true))
        return refused();
    mission->next = list == Normal ? toText(utcNow() + pause) : "";
    addPoints(*pass, request.tables, goalOf(request.tables, list, *mission).at("points"));
    return {.data = {mission->slot, mission->next, 0, pass->points, pass->beyond}};
}

// Once its pause is over, or at once for what the rest of it costs.
Reply dealAnother(const Request& request)
{
    const bool isPaid = request.data[3].AsInt() == 1;
    BattlePass* pass = knownPass(request);
    PassMission* mission = pass ? findMission(*pass, request.data[1].AsInt(), request.data[2].AsInt()) : nullptr;
    if (request.data[1].AsInt() != Normal || !mission)
        return ended;
    if (!mission->isCleared) // all were dealt anew meanwhile
        return {.data = {0, Json::array({tellMission(request.tables, Normal, *mission)})}};
    const Duration left = readInstant(mission->next) - utcNow();
    // Only a paid request with time left costs something; otherwise 0 goes to pay. An unpaid one
    // has to wait until next is due.
    const int64_t price = isPaid && left > Duration() ? cashForTime(left, request.tables) : 0;
    if ((!isPaid && !isDue(mission->next)) || !pay(request.player, e_RewardType::Cash, price))
        return refused();
    *mission = dealNormal(*pass, request.tables, mission->slot);
    return {.data = {price, Json::array({tellMission(request.tables, Normal, *mission)})}};
}

Reply forgetNews(const Request& request)
{
    BattlePass* pass = knownPass(request);
    if (!pass)
        return {};
    pass->greeted = pass->end;
    for (auto& missions : pass->lists)
        for (PassMission& mission : missions)
            mission.isNew = false;
    return {};
}

// --- Rewards

Reply rewardStep(const Request& request)
{
    BattlePass* pass = knownPass(request);
    const int64_t points = request.data[2].AsInt();
    if (!pass || pass->points < points) // another season's
        return ended;
    const bool isPaidSide = request.data[3].AsInt() != 0;
    const Json& steps = passRows(request.tables, "steps");
    const auto step = std::ranges::find_if(steps, [&](const Json& row) { return row.at(0) == points; });
    // insert comes last, so a step is marked as taken only when it exists and its side is open.
    // The flag is also the index: false is the free side, true the paid one.
    if (step == steps.end() || (isPaidSide && !pass->isBought) || !pass->taken[isPaidSide].insert(points).second)
        return refused();
    credit(request.player, step->at(isPaidSide ? 2 : 1));
    return {};
}

Reply rewardBeyond(const Request& request)
{
    BattlePass* pass = knownPass(request);
    if (!pass)
        return ended;
    if (!pass->isBought || pass->beyond < passRows(request.tables, "beyond").at(0))
        return refused();
    const Json& reward = nextExtra(*pass, request.tables);
    credit(request.player, reward);
    return {.data = {reward, 1}};
}

std::optional<Reply> sellPass(const Request& request, int billingIndex)
{
    constexpr int passes = 9; // a type of package
    const Json& package = tableRow(tableRows(request.tables, "packageData.json"), "billing_index", billingIndex);
    // An empty result says that the package isn't a pass, which differs from a refusal.
    if (package.value("package_type", 0) != passes)
        return {};
    // The level is checked first, so no season is begun for a player below it. The exchange then
    // refuses a second purchase in the same season.
    if (standingOf(request.player, request.tables).level < openingLevel(request.tables) ||
        std::exchange(passOfNow(request).isBought, true))
        return refused();
    return sold(package.at("package_product"));
}

void countForPass(Account& player, const Folder& tables, const Deed& deed)
{
    auto& pass = player.part<BattlePass>();
    // The whole deed is booked while the count is below the goal, so it may run over: 8 of 10 plus
    // 5 gives 13, and then it stops.
    for (const PassList list : {Normal, OfSeason})
        for (PassMission& mission : pass.lists[list])
            if (const Json& goal = goalOf(tables, list, mission);
                mission.booked < goal.at("amount") && deed.isFor(goal.at("kind"), goal.at("value")))
                mission.booked += deed.amount;
}

void evenPassCounts(Account& player)
{
    // Both take the larger number: 5 told and 3 booked become 5 and 5, so later deeds count on
    // from there.
    for (auto& missions : player.part<BattlePass>().lists)
        for (PassMission& mission : missions)
            mission.progress = mission.booked = mission.reached();
}

} // namespace

const Modes battlePassModes{
    {"mybattle", tellPass},          {"missiontask", takeReports},   {"missionclear", clearMission},
    {"missionrefresh", dealAnother}, {"missionnewmark", forgetNews}, {"rewardpick", rewardStep},
    {"rewardpickre", rewardBeyond},
};
const StoreSales passSales{{sellPass}};
const DeedCounts passCount{{countForPass, evenPassCounts}};
const BooksToClose passBooks{{closePass}};

} // namespace quillhaven

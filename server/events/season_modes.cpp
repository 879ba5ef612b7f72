// What is on, how far the player is, and what they have won.
#include <algorithm>

#include "events/season/event_news.h"
#include "server/events/news.h"
#include "server/events/ranking.h"
#include "server/events/season.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"
#include "server/sign_in.h"
#include "server/town/residents.h"

namespace quillhaven
{

namespace
{

// Of an event that is over
struct EventDebt
{
    int type = 0, index = 0;
    std::string start, end;
    int points = 0; // until they are ranked
    int paidSteps = 0, wonSteps = 0;
    int rank = 0, worldRank = 0; // 0: none, or its reward is taken
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(EventDebt, type, index, start, end, points, paidSteps, wonSteps, rank,
                                                worldRank)

    bool isSettled() const { return points == 0 && paidSteps >= wonSteps && rank == 0 && worldRank == 0; }
};

struct EventDebts
{
    static constexpr auto part = "eventDebts";
    std::vector<EventDebt> open; // the oldest first
    Json refund = Json::array(); // that the player has yet to hear of
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(EventDebts, open, refund)
};

// --- What the tables say of an event

enum SeasonColumn
{
    SeasonGuest = 5,
    SeasonRewards = 9,
    SeasonRanks = 11,
    SeasonLevel,
};

enum MiniGameColumn
{
    TicketMaterial = 19,
    FirstThreshold = 24,
    RepeatPoint = 29,
    MiniGameRewards,
    RepeatRewards,
    MiniGameRanks,
    MiniGameLevel = 38,
};

constexpr int miniGameSteps = RepeatPoint - FirstThreshold; // after the last one the games grow no harder

const Json& eventRow(const Folder& tables, EventType type, int index)
{
    static const Json none = Json::array();
    const Json& rows = tableRows(tables, type == EventType::Season ? "SeasonEvent.json" : "MinigameEvent.json");
    const auto row = std::ranges::find_if(rows, [=](const Json& row) { return row.at(0) == index; });
    return row != rows.end() ? *row : none;
}

Resident* guestOf(Account& player, const Json& season)
{
    for (auto& [id, resident] : player.part<Residents>().byId)
        if (resident.kind == season.at(SeasonGuest))
            return &resident;
    return nullptr;
}

// Each grade that the guest has left behind is a step.
int wonSteps(Account& player, const Json& row, const Season&)
{
    const Resident* guest = guestOf(player, row);
    return guest ? std::min(guest->grade - 1, int(row.at(SeasonRewards).size())) : 0;
}

int wonSteps(Account&, const Json& row, const MiniGames& games)
{
    int steps = 0;
    for (int column = FirstThreshold; column < RepeatPoint; ++column, ++steps)
        if (games.points < row.at(column))
            return steps;
    const int beyond = games.points - row.at(RepeatPoint - 1).get<int>();
    return steps + beyond / std::max(row.at(RepeatPoint).get<int>(), 1);
}

Json rewardsOfStep(const Json& row, EventType type, int step)
{
    const Json& steps = row.at(type == EventType::Season ? int(SeasonRewards) : int(MiniGameRewards));
    if (size_t(step) > steps.size())
        return row.at(RepeatRewards);
    const Json& rewards = steps.at(size_t(step) - 1);
    return type == EventType::Season ? Json::array({rewards}) : rewards;
}

// Groups are [the first rank, reward, ...]; the last one has no end.
Json rewardsOfRank(const Json& row, EventType type, int rank)
{
    Json rewards = Json::array();
    for (const Json& group : row.at(type == EventType::Season ? int(SeasonRanks) : int(MiniGameRanks)))
        if (group.at(0) <= rank)
            rewards = Json(group.begin() + 1, group.end());
    return rewards;
}

Json rewardsOfWorldRank(const Folder& tables, EventType type, int index, int rank)
{
    for (const Json& row : tableRows(tables, "globalranking.json"))
        if (row.at(0) == index && row.at(1) == type)
            for (const Json& group : row.at(5))
                if (group.at(0) <= rank && rank <= group.at(1))
                    return group.at(2);
    return Json::array();
}

// --- The end of an event

// Both tell how many steps were won.

// The guest comes back with the next season as on the first day.
int close(Account& player, const Folder& tables, const Json& row, const Season& season)
{
    Resident* guest = guestOf(player, row);
    if (guest && mayRise(*guest, tables))
        ++guest->grade; // they were served often enough, and nobody has told of it any more
    const int won = wonSteps(player, row, season);
    if (guest)
        *guest = {.kind = guest->kind, .place = Resident::Resting};
    return won;
}

// What is left of it turns into gold, also tickets that were being made.
int close(Account& player, const Folder&, const Json& row, const MiniGames& games)
{
    constexpr int ticketPrice = 50, cloverPrice = 5, itemPrice = 100;
    const int ticket = row.at(TicketMaterial);
    int64_t tickets = std::exchange(player.materials[ticket], 0);
    for (const Json& slot : games.slots)
        if (slot.at(SlotEnd) != "")
            tickets += slot.at(SlotTickets).get<int>();
    Json items = Json::array();
    int count = 0;
    for (const auto& [item, held] : games.items)
        if (held > 0)
        {
            items.push_back({item, held});
            count += held;
        }
    const int64_t gold = tickets * ticketPrice + games.clovers * cloverPrice + count * itemPrice;
    if (gold > 0)
        player.part<EventDebts>().refund = {games.index, ticket, tickets, games.clovers, std::move(items), gold};
    return wonSteps(player, row, games);
}

template <class Event>
void closeBooks(Account& player, const Folder& tables, Event& event)
{
    const Json& row = eventRow(tables, Event::type, event.index);
    if (!row.empty())
    {
        const EventDebt debt{.type = int(Event::type),
                             .index = event.index,
                             .start = event.start,
                             .end = event.end,
                             .points = event.points,
                             .paidSteps = event.paidSteps,
                             .wonSteps = close(player, tables, row, event)};
        if (!debt.isSettled())
            player.part<EventDebts>().open.push_back(debt);
    }
    event = {};
}

template <class Event>
bool isOf(const Event& event, const RunningEvent& occurrence)
{
    return event.index != 0 && event.start == toText(occurrence.start);
}

template <class Event>
void closeWhatIsOver(Account& player, const Folder& tables)
{
    auto& event = player.part<Event>();
    if (event.index != 0 && !isOf(event, eventAt(tables, utcNow())))
        closeBooks(player, tables, event);
}

// What was on its way when it ended still counts, unless the game knows already what comes next.
template <class Event>
Event* running(Account& player, const Folder& tables)
{
    auto& event = player.part<Event>();
    if (isOf(event, eventAt(tables, utcNow() - tolerance)))
        return &event;
    closeWhatIsOver<Event>(player, tables);
    const RunningEvent now = eventAt(tables, utcNow());
    if (now.type != Event::type)
        return nullptr;
    if (event.index == 0)
    {
        event.index = now.index;
        event.start = toText(now.start);
        event.end = toText(now.end);
    }
    return &event;
}

// --- Answers

template <class Event>
Json waitingSteps(Account& player, const Folder& tables, const Event& event)
{
    Json steps = Json::array();
    const int won = wonSteps(player, eventRow(tables, Event::type, event.index), event);
    for (int step = event.paidSteps + 1; step <= won; ++step)
        steps.push_back(step);
    return steps;
}

Json progressOf(const Request& request)
{
    Account& player = request.player;
    closeWhatIsOver<Season>(player, request.tables);
    closeWhatIsOver<MiniGames>(player, request.tables);
    const Season* season = runningSeason(player, request.tables);
    const MiniGames* games = runningMiniGames(player, request.tables);
    if (season)
        return {waitingSteps(player, request.tables, *season), season->points};
    if (!games)
        return Json::array();
    Json items = Json::array();
    for (const auto& [item, count] : games->items)
        items.push_back({item, count});
    const int won = wonSteps(player, eventRow(request.tables, EventType::MiniGame, games->index), *games);
    return {games->points,
            games->best,
            std::min(won, miniGameSteps) + 1,
            games->slots,
            std::move(items),
            games->clovers,
            waitingSteps(player, request.tables, *games)};
}

Json rowOf(const RunningEvent& event)
{
    return {int(event.type), event.index, toText(event.start), toText(event.end)};
}

Json rowOf(const EventDebt& debt)
{
    Json steps = Json::array();
    for (int step = debt.paidSteps + 1; step <= debt.wonSteps; ++step)
        steps.push_back(step);
    return {debt.type, debt.index, std::move(steps), debt.rank, debt.worldRank};
}

void rankPastEvents(const Request& request)
{
    constexpr int paidInWorld = 10;
    for (EventDebt& debt : request.player.part<EventDebts>().open)
        if (const int points = std::exchange(debt.points, 0); points > 0)
        {
            const RunningEvent event{EventType(debt.type), debt.index, readInstant(debt.start), readInstant(debt.end)};
            const int place = placeInRanking(request, Ranking::World, event, points);
            debt.rank = placeInRanking(request, Ranking::Rivals, event, points);
            debt.worldRank = place <= paidInWorld ? place : 0;
        }
}

// A festival ends as the one that it began as, whatever the calendar says by now.
RunningEvent eventOf(Account& player, const Folder& tables)
{
    RunningEvent event = eventAt(tables, utcNow());
    if (const Season* season = runningSeason(player, tables))
        event.index = season->index;
    return event;
}

EventNews newsOf(Account& player, const Folder& tables, const RunningEvent& event)
{
    constexpr auto day = 24h;
    const Instant midnight = readInstant(nextMidnight());
    const Json& row = eventRow(tables, event.type, event.index);
    const int level = event.type == EventType::Season ? row.at(SeasonLevel) : row.at(MiniGameLevel);
    if (player.level < level)
        return EventNews::None;
    const bool isNewDay = isNewTo(player, "eventDay", midnight - day);
    if (isNewTo(player, "event", event.start))
        return EventNews::Begun;
    const bool isWholeDay = event.end >= midnight;
    return isNewDay && isWholeDay && event.type == EventType::MiniGame ? EventNews::NewDay : EventNews::None;
}

// [what is on, the player's part in it, what was paid for leftovers, what an earlier one owes, the calendar, the season
// of the year]
Reply tellEvent(const Request& request)
{
    constexpr int withWorldRanking = 1;
    Json current = Json::array(), calendar = Json::array();
    if (!areEventsHeld())
        return {.data = {current, current, current, current, calendar}};
    const Json progress = progressOf(request);
    const RunningEvent event = eventOf(request.player, request.tables);
    if (event.type != EventType::Always)
    {
        current = rowOf(event);
        current.push_back(event.type == EventType::Season ? seasonExpedition.count() : 0);
        current.push_back(withWorldRanking);
        current.push_back(int(newsOf(request.player, request.tables, event)));
    }
    for (const RunningEvent& next : comingEvents(request.tables, utcNow()))
        calendar.push_back(rowOf(next.start == event.start ? event : next));
    rankPastEvents(request);
    auto& debts = request.player.part<EventDebts>();
    const Json owed = debts.open.empty() ? Json::array() : rowOf(debts.open.front());
    const Json refund = std::exchange(debts.refund, Json::array());
    if (!refund.empty())
        request.player.gold += refund.back().get<int64_t>(); // paid as the game books it, so that both count it once
    return {.data = {current, progress, refund, owed, calendar, seasonOfYear(request.tables, utcNow())}};
}

EventDebt* debtOf(const Request& request, EventType type, int index)
{
    auto& open = request.player.part<EventDebts>().open;
    const auto debt = std::ranges::find_if(
        open, [=](const EventDebt& debt) { return EventType(debt.type) == type && debt.index == index; });
    return debt != open.end() ? &*debt : nullptr;
}

void forgetSettled(Account& player)
{
    std::erase_if(player.part<EventDebts>().open, [](const EventDebt& debt) { return debt.isSettled(); });
}

Json give(Account& player, const Json& rewards)
{
    for (const Json& reward : rewards)
        credit(player, reward);
    return rewards;
}

// All steps up to that one which are still unpaid. What a mini-game gives after its last prize is asked for as one
// step.
Reply paySteps(const Request& request, EventType type, int index, int step, int won, int& paid)
{
    if (type == EventType::MiniGame && step > miniGameSteps)
        step = won;
    if (step <= paid || step > won)
        return refused();
    Json rewards = Json::array();
    const Json& row = eventRow(request.tables, type, index);
    while (paid < step)
        for (const Json& reward : give(request.player, rewardsOfStep(row, type, ++paid)))
            rewards.push_back(reward);
    return {.data = {step, std::move(rewards)}};
}

// Those of an event's last moment may be asked for when its books are closed already.
Reply giveStepReward(const Request& request)
{
    const auto type = EventType(Number(request.data[1]));
    const int index = Number(request.data[2]), step = Number(request.data[3]);
    const bool isOver = request.data[4].AsInt() != 0;
    Account& player = request.player;
    const auto pay = [&](int won, int& paid) { return paySteps(request, type, index, step, won, paid); };
    const auto isMeant = [&](const auto* event) {
        return event && !isOver && event->type == type && event->index == index;
    };
    Season* season = runningSeason(player, request.tables);
    if (isMeant(season))
        return pay(wonSteps(player, eventRow(request.tables, type, index), *season), season->paidSteps);
    MiniGames* games = runningMiniGames(player, request.tables);
    if (isMeant(games))
        return pay(wonSteps(player, eventRow(request.tables, type, index), *games), games->paidSteps);
    EventDebt* debt = debtOf(request, type, index);
    if (!debt)
        return ended;
    const Reply reply = pay(debt->wonSteps, debt->paidSteps);
    forgetSettled(player);
    return reply;
}

// First for the rank, then, asked again, for the place among all players of the world.
Reply rewardRank(const Request& request)
{
    const auto type = EventType(Number(request.data[1]));
    const int index = Number(request.data[2]);
    EventDebt* debt = debtOf(request, type, index);
    if (!debt || (debt->rank == 0 && debt->worldRank == 0))
        return refused();
    const Json rewards = debt->rank != 0
                             ? rewardsOfRank(eventRow(request.tables, type, index), type, std::exchange(debt->rank, 0))
                             : rewardsOfWorldRank(request.tables, type, index, std::exchange(debt->worldRank, 0));
    forgetSettled(request.player);
    return {.data = give(request.player, rewards)};
}

void addClovers(Account& player, int, int64_t amount)
{
    player.part<MiniGames>().clovers += int(amount);
}

void addItem(Account& player, int item, int64_t amount)
{
    player.part<MiniGames>().items[item] += int(amount);
}

} // namespace

Season* runningSeason(Account& player, const Folder& tables)
{
    return running<Season>(player, tables);
}

MiniGames* runningMiniGames(Account& player, const Folder& tables)
{
    MiniGames* games = running<MiniGames>(player, tables);
    if (games && games->slots.empty())
        games->slots = firstTicketSlots(tables);
    return games;
}

const Credits miniGameCredits{{e_RewardType::MiniGameClover, addClovers}, {e_RewardType::MiniGameItem, addItem}};

const Modes seasonModes{
    {"eventinfo", tellEvent},
    {"eventreward", giveStepReward},
    {"eventrewardrank", rewardRank},
};

} // namespace quillhaven

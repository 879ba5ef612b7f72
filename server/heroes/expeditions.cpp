/*
 * Keeps the books of a player's stamina and expedition boards. No timer adds stamina: whatever
 * changes the points calls grow first, which turns the time since the last reckoning into points.
 * closeBoards does the same for the boards, ending their day if it has turned and then erasing
 * those no longer open, while earned but untaken rewards go out by post. Clocks may differ a
 * little, so limits are compared with a tolerance.
 */
#include "server/heroes/expeditions.h"

#include <algorithm>

#include "engine/time_values.h"
#include "server/events/season_goods.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"
#include "server/social/mailbox.h"

namespace quillhaven
{

namespace
{

// A day begins at four, so 03:59 still belongs to the one before. Year first, the texts sort like
// the days, which isSold and buy rely on.
std::string dayAt(Instant time)
{
    return toText(time - 4h, "yyMMdd");
}

} // namespace

// since is empty while the points are full. Only whole periods are used up: after two and a half,
// two points come and the half stays in since. Points above the full mark are kept but do not
// grow.
void Stamina::grow(int64_t level)
{
    const int full = most(level);
    const Instant now = utcNow() + tolerance, began = since.empty() ? now : readInstant(since);
    const int64_t length = Duration(period).ticks, periods = (now - began).ticks / length;
    if (points < full)
        points = int(std::min<int64_t>(full, points + periods));
    since = points < full ? toText(began + Duration(periods * length)) : "";
}

// The first call books what time has earned under the old points; the second starts or stops the
// clock for the new ones. The sum may exceed the full mark.
void Stamina::add(int count, int64_t level)
{
    grow(level);
    points += count;
    grow(level);
}

void Stamina::fill(int64_t level)
{
    grow(level);
    points = std::max(points, most(level));
    since.clear();
}

bool Stamina::take(int count, int64_t level)
{
    grow(level);
    if (points < count)
        return false;
    points -= count;
    // A clock already running is left alone, or each expense would lose the part of a period gone
    // by.
    if (since.empty() && points < most(level))
        since = toText(utcNow());
    return true;
}

bool Stamina::isSold(int offer) const
{
    const auto sale = sales.find(offer);
    return sale != sales.end() && sale->second >= dayAt(utcNow());
}

// When the day turns, the game may still mean the last one's, or already the next.
bool Stamina::buy(int offer)
{
    const std::string early = dayAt(utcNow() - tolerance), late = dayAt(utcNow() + tolerance);
    std::string& last = sales[offer];
    if (last >= late)
        return false;
    // Around the turn both days are open: an offer last sold before the earlier one is booked on
    // that, and can be had once more for the later. Otherwise both are the same day.
    last = last < early ? early : late;
    return true;
}

bool StagePlace::isOnTheWay() const
{
    return !isDue(end);
}

bool Expeditions::isOnExpedition(int64_t hero) const
{
    return std::ranges::any_of(boards, [hero](const auto& board) {
        return std::ranges::any_of(board.second.places,
                                   [hero](const StagePlace& place) { return std::ranges::count(place.heroes, hero); });
    });
}

const Json& boardRow(const Folder& tables, int board)
{
    return tableRow(tableRows(tables, "DungeonBoard.json"), "dungeonIndex", board);
}

bool isOfSeason(const Folder& tables, int board)
{
    constexpr int seasonBoard = 5;
    return boardRow(tables, board).value("Type", 0) == seasonBoard;
}

bool isOpen(const Folder& tables, int board)
{
    // The second look, a moment back, keeps a season's board open slightly beyond its end.
    return !boardRow(tables, board).empty() && (!isOfSeason(tables, board) || seasonAt(tables, utcNow()) != 0 ||
                                                seasonAt(tables, utcNow() - tolerance) != 0);
}

bool isDayEarned(const Folder& tables, int index, const Board& board)
{
    const int needed = boardRow(tables, index).value("daily", 0);
    return needed > 0 && board.dailyCount >= needed && !board.isDailyPaid;
}

namespace
{

void closeDay(Account& player, const Folder& tables, int index, Board& board)
{
    constexpr int title = 71079, text = 71080;
    // Stores the new day and compares the old one in a single step, so the rest runs once a day.
    if (const std::string day = dayAt(utcNow() - tolerance); std::exchange(board.day, day) == day)
        return;
    // Must precede the reset below, which wipes the count it depends on.
    if (isDayEarned(tables, index, board))
        sendUntaken(player, {.title = title, .text = text, .goods = {{e_RewardType::Cash, 0, cashOfDay}}});
    board.entries = board.dailyCount = 0;
    board.isDailyPaid = false;
}

// The better the rank, the more of its lines are the player's.
Json untakenOf(const StagePlace& trail)
{
    Json goods = Json::array();
    for (size_t i = 0; i < std::min(trail.rewards.size(), linesOnTrail(trail.rank)); ++i)
        if (const Json& line = trail.rewards[i]; line.at(3) == 0)
            goods.push_back(
                {line[0], line[1], line[2].get<int>() + (line[0] == int(e_RewardType::Exp) ? 0 : trail.eventHeroes)});
    return goods;
}

void closeTrail(Account& player, const Board& board)
{
    constexpr int title = 71081, text = 71082;
    for (const StagePlace& trail : board.places)
        if (trail.outcome == StagePlace::Succeeded)
            sendUntaken(player, {.title = title, .text = text, .goods = untakenOf(trail)});
}

} // namespace

void closeBoards(Account& player, const Folder& tables)
{
    auto& boards = player.part<Expeditions>().boards;
    // Days first, so a board about to be erased still pays for its last one.
    for (auto& [index, board] : boards)
        closeDay(player, tables, index, board);
    std::erase_if(boards, [&](const auto& known) {
        const bool isOver = !isOpen(tables, known.first);
        if (isOver)
            closeTrail(player, known.second);
        return isOver;
    });
}
const BooksToClose expeditionBooks{{closeBoards}};

namespace
{

void addStamina(Account& player, int, int64_t points)
{
    player.part<Stamina>().add(int(points), player.level);
}

} // namespace

const Credits staminaCredits{{e_RewardType::Stamina, addStamina}};

} // namespace quillhaven

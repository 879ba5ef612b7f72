#include "server/heroes/expeditions.h"

#include <algorithm>

#include "engine/time_values.h"
#include "server/events/season_goods.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"

namespace quillhaven
{

void Stamina::grow()
{
    const Instant now = utcNow() + tolerance, began = since.empty() ? now : readInstant(since);
    const int64_t length = Duration(period).ticks, periods = (now - began).ticks / length;
    if (points < most)
        points = int(std::min<int64_t>(most, points + periods));
    since = points < most ? toText(began + Duration(periods * length)) : "";
}

void Stamina::add(int count)
{
    grow();
    points += count;
    grow();
}

void Stamina::fill()
{
    grow();
    points = std::max(points, most);
    since.clear();
}

bool Stamina::take(int count)
{
    grow();
    if (points < count)
        return false;
    points -= count;
    if (since.empty() && points < most)
        since = toText(utcNow());
    return true;
}

std::set<int>& Stamina::boughtToday()
{
    if (const std::string now = today(); std::exchange(day, now) != now)
        offersBought.clear();
    return offersBought;
}

std::string today()
{
    return toText(utcNow() - 4h, "yyMMdd");
}

bool StagePlace::isOnTheWay() const
{
    return !end.empty() && readInstant(end) > utcNow() + tolerance;
}

void Expeditions::leaveClosedBoards(const Folder& tables)
{
    constexpr int ofSeason = 5;
    const Json& rows = tableRows(tables, "DungeonBoard.json");
    if (!seasonAt(tables, utcNow()))
        std::erase_if(boards, [&](const auto& known) {
            return tableRow(rows, "dungeonIndex", known.first).value("Type", 0) == ofSeason;
        });
}

bool Expeditions::isOnExpedition(int64_t hero) const
{
    return std::ranges::any_of(boards, [hero](const auto& board) {
        return std::ranges::any_of(board.second.places,
                                   [hero](const StagePlace& place) { return std::ranges::count(place.heroes, hero); });
    });
}

namespace
{

void addStamina(Account& player, int, int64_t points)
{
    player.part<Stamina>().add(int(points));
}

} // namespace

const Credits staminaCredits{{e_RewardType::Stamina, addStamina}};

} // namespace quillhaven

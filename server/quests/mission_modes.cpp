// Nine missions a day on a board of three by three. Each pays gold, and full lines pay more.
#include <algorithm>

#include "quests/day_board.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/deeds.h"
#include "server/rewards.h"
#include "server/social/mailbox.h"
#include "server/town/upgrades.h"

namespace quillhaven
{

namespace
{

// Places are numbered row by row, from 0 at the top left to 8 at the bottom right.
constexpr int places = 9;

// One player's board for one day. dealDay replaces it as a whole; until then the game's reports go
// to progress and the server's deeds to booked, and rewards are judged by the higher of the two.
struct DayBoard
{
    static constexpr auto part = "missions";

    std::string end;                                  // of its day; it is empty until there was one
    int first = 0;                                    // place in the table; the next day goes on after them
    Json missions = Json::array();                    // as they were dealt, whatever the table has by now
    std::array<int64_t, places> progress{}, booked{}; // as the game tells it, and as the server has counted
    std::set<int> taken, takenLines;                  // rewards
    bool isKnown = false;                             // to the game, which else speaks of yesterday's
    bool isSeen = false;                              // by the player
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(DayBoard, end, first, missions, progress, booked, taken, takenLines,
                                                isKnown, isSeen)

    int64_t reached(int place) const { return std::max(progress[size_t(place)], booked[size_t(place)]); }
};

const Json& missionRows(const Folder& tables)
{
    return tableRows(tables, "server/day_missions.json", "missions");
}

// In the order of linesForReward: the entry at an index is the reward for that many full lines.
const Json& lineRewards(const Folder& tables)
{
    return tableRows(tables, "server/day_missions.json", "lines");
}

Json missionsFrom(const Folder& tables, int first)
{
    const Json& rows = missionRows(tables);
    Json missions = Json::array();
    // Wraps around at the end of the table: with 20 rows and a first of 18, the board gets rows
    // 18, 19 and 0 to 6.
    for (int place = 0; place < places; ++place)
        missions.push_back(rows.at(size_t(first + place) % rows.size()));
    return missions;
}

// Each day another kind of building can be raised, where the player has such a one.
const Json* upgradeOf(const Account& player, const Folder& tables, int day)
{
    const Json& upgrades = tableRows(tables, "server/day_missions.json", "upgrades");
    // The kinds take turns by day. If no unit of today's kind may rise, there is none, and the
    // board keeps its ordinary last mission.
    const Json& upgrade = upgrades.at(size_t(day) % upgrades.size());
    const bool mayBeDone = std::ranges::any_of(player.town.units, [&](const auto& unit) {
        return unit.second.kind == upgrade.at("value") && mayRise(player, tables, unit.second);
    });
    return mayBeDone ? &upgrade : nullptr;
}

int fullLines(const std::set<int>& taken)
{
    constexpr int lines[][3] = {{0, 1, 2}, {3, 4, 5}, {6, 7, 8}, {0, 3, 6}, {1, 4, 7}, {2, 5, 8}, {0, 4, 8}, {2, 4, 6}};
    // Counts places whose reward was taken, not those merely reached. With 0, 1, 2, 4 and 6 taken,
    // the top row and one diagonal are full, which makes 2.
    return int(std::ranges::count_if(lines, [&](const auto& line) {
        return std::ranges::all_of(line, [&](int place) { return taken.contains(place); });
    }));
}

// What the player has won and not taken, with the lines that it would have filled. It is taken then.
Json takeRest(DayBoard& board, const Folder& tables)
{
    int64_t gold = 0;
    // Goes by the missions at hand, as the board may be empty. The insert stands last in the
    // condition, so a mission that was not reached is not marked, and one taken before adds no
    // gold again.
    for (int place = 0; place < std::ssize(board.missions); ++place)
        if (const Json& mission = board.missions.at(size_t(place));
            board.reached(place) >= mission.at("amount") && board.taken.insert(place).second)
            gold += mission.at("gold").get<int64_t>();
    Json goods = Json::array();
    if (gold > 0)
        goods.push_back({e_RewardType::Gold, 0, gold});
    // Must follow the missions, since those just marked as taken can fill further lines.
    for (size_t line = 0; line < linesForReward.size(); ++line)
        if (fullLines(board.taken) >= linesForReward[line] && board.takenLines.insert(int(line)).second)
            goods.push_back(lineRewards(tables).at(line));
    return goods;
}

void dealDay(Account& player, const Folder& tables)
{
    constexpr int title = 76236, text = 76237;
    auto& board = player.part<DayBoard>();
    // The rest is collected before the board is overwritten. A board that was never told to the
    // game is dropped without mail.
    if (board.isKnown)
        sendUntaken(player, {.title = title, .text = text, .goods = takeRest(board, tables)});
    // A new account starts from 0, so its first board begins at row 9. Divided by the places, this
    // number also counts the days dealt, which picks the upgrade.
    const int first = board.first + places;
    // Clears counts, taken rewards and both marks at once. It assigns in place, so references to
    // the board that callers hold stay good and show the new day.
    board = {.end = nextMidnight(), .first = first, .missions = missionsFrom(tables, first)};
    if (const Json* upgrade = upgradeOf(player, tables, first / places))
        board.missions.back() = *upgrade;
}

void closeDay(Account& player, const Folder& tables)
{
    // Allows for the tolerance, so a reward asked for just after midnight still finds its board.
    if (hasEnded(player.part<DayBoard>().end))
        dealDay(player, tables);
}

// Gives a board that has its missions and whose day is not over. The modes and the counting rely
// on this when they read a mission at each place.
DayBoard& boardOf(Account& player, const Folder& tables)
{
    auto& board = player.part<DayBoard>();
    if (board.missions.empty()) // or they weren't kept, and nobody knows any more what was done for them
        dealDay(player, tables);
    closeDay(player, tables);
    return board;
}

Reply tellBoard(const Request& request)
{
    constexpr int toBeShown = 1; // else the game only asks whether there is something new
    DayBoard& board = boardOf(request.player, request.tables);
    // Whoever asks for the board gets the new day at once, without the tolerance. Two seconds
    // after the end boardOf still keeps the old one, and it would be told as today's.
    if (readInstant(board.end) <= utcNow())
        dealDay(request.player, request.tables);
    // From here on reports and claims are taken to mean this board. dealDay clears the mark, so
    // they are held off again until the new board is told.
    board.isKnown = true;
    // Once seen, the board stays so until the next is dealt, even if the game later only asks for
    // news.
    board.isSeen |= request.data[1].AsInt() == toBeShown;
    Json missions = Json::array(), progress = Json::array(), taken = Json::array(), takenLines = Json::array();
    for (int place = 0; place < places; ++place)
    {
        const Json& mission = board.missions.at(size_t(place));
        missions.push_back({mission.at("kind"), mission.at("value"), mission.at("amount"), mission.at("gold")});
        progress.push_back(board.reached(place));
        taken.push_back(int(board.taken.contains(place)));
    }
    const Json& lines = lineRewards(request.tables);
    for (int line = 0; line < int(lines.size()); ++line)
        takenLines.push_back(int(board.takenLines.contains(line)));
    return {.data = {0, missions, progress, taken, lines, takenLines, 0, board.end, int(!board.isSeen)}};
}

Reply reportOrReward(const Request& request)
{
    enum
    {
        Report,
        Reward,
    };
    DayBoard& board = boardOf(request.player, request.tables);
    // The game still speaks of the former board. Its report is accepted but not kept, as the
    // counts would land on the wrong missions, and a claim is told that the offer is over.
    if (!board.isKnown)
        return request.data[2].AsInt() == Report ? Reply() : ended;
    if (request.data[2].AsInt() == Report)
    {
        for (const Answer& told : request.data[1])
            if (const int64_t place = told[0].AsInt(); place >= 0 && place < places)
                board.progress[size_t(place)] = told[1].AsInt();
        return {};
    }
    const int64_t place = request.data[3].AsInt();
    if (place < 0 || place >= places)
        return refused();
    const Json& mission = board.missions.at(size_t(place));
    // The insert comes last, so only a mission that is reached gets marked, and a second claim for
    // it is refused.
    if (board.reached(int(place)) < mission.at("amount") || !board.taken.insert(int(place)).second)
        return refused();
    credit(request.player, e_RewardType::Gold, 0, mission.at("gold"));
    return {};
}

Reply rewardLines(const Request& request)
{
    DayBoard& board = boardOf(request.player, request.tables);
    // An index into linesForReward, not a line on the board: any full lines will do, if there are
    // enough of them.
    const int64_t place = request.data[1].AsInt();
    if (!board.isKnown)
        return ended;
    // The range is tested before the index is used, and the reward is marked as taken only when
    // all else holds.
    if (place < 0 || place >= std::ssize(linesForReward) || fullLines(board.taken) < linesForReward[size_t(place)] ||
        !board.takenLines.insert(int(place)).second)
        return refused();
    credit(request.player, lineRewards(request.tables).at(size_t(place)));
    return {};
}

void countForMissions(Account& player, const Folder& tables, const Deed& deed)
{
    // Deals a board where there is none, so deeds count even before the game has asked for it.
    DayBoard& board = boardOf(player, tables);
    for (int place = 0; place < places; ++place)
        if (const Json& mission = board.missions.at(size_t(place));
            board.booked[size_t(place)] < mission.at("amount") && deed.isFor(mission.at("kind"), mission.at("value")))
            board.booked[size_t(place)] += deed.amount;
}

void evenMissionCounts(Account& player)
{
    auto& board = player.part<DayBoard>();
    // Both counts go on from the higher one: 3 told and 5 booked become 5 and 5, so the next deed
    // makes 6 on either side.
    for (int place = 0; place < places; ++place)
        board.progress[size_t(place)] = board.booked[size_t(place)] = board.reached(place);
}

} // namespace

const Modes missionModes{
    {"daymission", tellBoard},
    {"daymissiononereward", reportOrReward},
    {"daymissionbingoreward", rewardLines},
};
// Through this list countDeed reaches the board for each deed, such as gold gained in any mode.
const DeedCounts missionCount{{countForMissions, evenMissionCounts}};
const BooksToClose dayBooks{{closeDay}};

} // namespace quillhaven

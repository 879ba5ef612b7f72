// What the dragon, the elephants and the whale have ordered of a player, and what they pay.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/time_values.h"
#include "server/modes.h"
#include "shops/orders/board_rules.h"

namespace quillhaven
{

struct OrderedGoods
{
    int material = 0, amount = 0;
    int gold = 0, exp = 0;
    int food = 0; // one piece, for an animal; 0: none

    bool isDelivered = false;
    bool isHelpWanted = false;
    int64_t helper = 0; // who has brought it
    bool isThanked = false;
    std::string helpTime; // when somebody was asked, or came
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(OrderedGoods, material, amount, gold, exp, food, isDelivered,
                                                isHelpWanted, helper, isThanked, helpTime)
};

struct BoardOrder
{
    int number = 0; // 0: there has been none yet
    std::vector<OrderedGoods> goods;
    std::string stamp; // by which the game names it: when it was dealt, or when the whale wants something else
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(BoardOrder, number, goods, stamp)
};

struct DragonOrder
{
    std::vector<OrderedGoods> goods; // all at once
    int gold = 0, exp = 0, food = 0; // for all of them
    int look = 0;                    // which dragon asks
    std::string next;                // until then there is none, after one was cancelled
    bool hasVideo = false;           // which brings it at once
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(DragonOrder, goods, gold, exp, food, look, next, hasVideo)
};

struct Orders
{
    static constexpr auto part = "orders";
    int lastNumber = 0;

    std::map<int, DragonOrder> dragon; // by place, from 1
    int delivered = 0;                 // to the dragon
    int dragonDifficulty = 0;          // a step, of its next new order
    std::string dragonVideoDay;        // when the day ends whose videos were watched,
    int dragonVideos = 0;              // so many

    std::map<int, BoardOrder> elephants; // by board
    int fullBoards = 0;                  // since the last chest
    std::map<int, Json> chests;          // by board: [key, reward] of each
    int videoBoard = 0, videoRow = 0;    // of an elephant, who wants a video there
    std::string elephantVideoDay;

    BoardOrder whale;
    Json whaleRewards = Json::array(); // for each full line
    std::string whaleReturn;           // empty: it is at its quay
    std::string nextWhaleVideo;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Orders, lastNumber, dragon, delivered, dragonDifficulty, dragonVideoDay,
                                                dragonVideos, elephants, fullBoards, chests, videoBoard, videoRow,
                                                elephantVideoDay, whale, whaleRewards, whaleReturn, nextWhaleVideo)
};

inline constexpr int cashForVideo = 2, videosFrom = 6; // the player's level

// Goods that the player can make, none of them twice. Those of `others` come only when there is nothing else.
std::vector<OrderedGoods> dealGoods(Account&, const Folder& tables, int rows, double difficulty,
                                    const std::vector<OrderedGoods>& others = {});
int dealFood(Account&, const Folder& tables); // now and then, else 0

void dealChests(Account&, int board);
void dealElephantOrder(Account&, const Folder& tables, int board);
void dealWhaleOrder(Account&, const Folder& tables);
void letNeighbourAsk(const Request&, Account& host); // each day for something else
void dealDragonOrder(Account&, const Folder& tables, int place, int difficulty);

Json linesOf(const DragonOrder&); // [material, amount] each
int dragonVideosLeft(Account&);   // today

// The game reckons what happiness adds. It is a fifth at most.
int64_t happyExtra(const Answer& told, int64_t exp);

inline bool isOrderTimeOver(const std::string& time) // also when there is none
{
    return time.empty() || readInstant(time) <= utcNow() + tolerance;
}

} // namespace quillhaven

// What the game and its server both go by at the boards of the dragon, the whale and the elephants.
#pragma once

namespace quillhaven
{

enum OrderBoard // by unit index
{
    dragonBoard = 47,
    whaleBoard = 77,
    firstElephantBoard = 301,
    lastElephantBoard = 303,
};

constexpr bool IsElephantBoard(int board)
{
    return board >= firstElephantBoard && board <= lastElephantBoard;
}

inline constexpr int dearestOrder = 3;     // cash: the dragon's next one costs no more, however long it still is
inline constexpr int orderStillWaits = 80; // a return code
inline constexpr int boardsForChest = 10;  // that an elephant has taken away

} // namespace quillhaven

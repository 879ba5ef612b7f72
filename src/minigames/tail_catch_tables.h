// The tail-catch game: who runs about, what hides them, and how both grow with the player's rank.
#pragma once

#include <array>

#include "data/table.h"

namespace quillhaven
{

// For ranks from minRank to maxRank.
struct s_TailCatchRankData
{
    int minRank = 0, maxRank = 0;
    int rankValueNum = 0, rankValueMaxNum = 0;
    std::string rankValueStr;
    float rankSeed = 0; // speed

    static void columns(Columns<s_TailCatchRankData>&);
};

// Only the first row is played.
struct s_TailCatchData
{
    int gameTime = 0; // seconds
    int xGridCount = 0, yGridCount = 0;
    std::string backImg, pointIcon;
    std::vector<s_TailCatchRankData> cloverRankPercentage, npcCrtRank_Amount, objCrtRank_Amount, Rank_ChtMoveSpd;
    int GetPoint = 0; // for each one caught

    static void columns(Columns<s_TailCatchData>&);
};
extern Table<s_TailCatchData> tailCatchDataList;

struct s_TailCatchObjData
{
    int objIndex = 0;
    std::string objUrl, objPrf;
    int objAngle = 0;             // below 1: the game has its model; else it is one of the continent's, turned so far
    std::array<int, 2> objStep{}; // the first and last rank with it

    static void columns(Columns<s_TailCatchObjData>&);
};
extern Table<s_TailCatchObjData> tailCatchObjDataList;

struct s_TailCatchCrtData
{
    int charIndex = 0;
    std::array<int, 2> charStep{}; // the first and last rank with it

    static void columns(Columns<s_TailCatchCrtData>&);
};
extern Table<s_TailCatchCrtData> tailCatchCharDataList;

} // namespace quillhaven

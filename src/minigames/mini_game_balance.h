// How long, how quick and how hard the mini-games are. Each has a table; of those with one row, that is the game.
#pragma once

#include "data/table.h"
#include "minigames/mini_games.h"

namespace quillhaven
{

// --- Across the road

struct s_CrossGameData
{
    int gameTime = 0; // seconds
    int xGridCount = 0, yGridCount = 0;
    int cloverPercentage = 0;
    std::string cloverModelName;

    float jumpTime = 0, jumpHeight = 0, rotInterpolTime = 0;
    float frontColX = 0;
    float cameraMoveSpeed = 0, cameraJumpSpeed = 0;
    float cameraXMoveInterpol = 0, cameraXCheckOffset = 0, cameraXLeftLimit = 0, cameraXRightLimit = 0;
    float cameraZCheckOffset = 0;
    float cameraDeathTime = 0, cameraDeathOffset = 0;
    int deathZoneOffset = 0, objRetrieveOffset = 0;

    std::vector<int> tutorialMapTileList, tutorialIdxList;
    s_miniGameLevel crossGameLevel;
    std::vector<s_CrossMapTileVariation> groundTileList, waterTileList;
    std::vector<s_CrossMapTileData> crossMapTileDataList;

    static void columns(Columns<s_CrossGameData>&);
};
extern Table<s_CrossGameData> gCrossGameData;

// --- Blocks that fill lines

struct BinaryBlockType
{
    // A piece: 1 in its grid is a block, one of which is held.
    struct sBinaryGrid
    {
        int idx = 0;
        int horizontalPivot = 0, verticalPivot = 0; // the column and the row of that block
        std::vector<std::vector<int>> gridDataArr;

        void SetData(int index, int horizontal, int vertical, std::vector<std::vector<int>> data)
        {
            *this = {index, horizontal, vertical, std::move(data)};
        }

        static void columns(Columns<sBinaryGrid>&);
    };
};

struct s_BinaryMissionData
{
    int minStep = 0, maxStep = 0;
    int missionCount = 0, minCount = 0, maxCount = 0;
    int score = 0;

    static void columns(Columns<s_BinaryMissionData>&);
};

struct s_BinaryGameData
{
    int gameTime = 0;
    int lineScore = 0;
    float blockLeftOffset = 0, blockMoveTime = 0;
    std::string cloverBlockName, mapBlockName;
    int cloverPercentage = 0;
    std::vector<std::string> blockNameList, itemTexNameList;
    std::vector<s_BinaryMissionData> missionDataList;
    int missionHelpIdxAmount = 0;                                     // by how much a mission's blocks come more often
    std::map<int, std::vector<BinaryBlockType::sBinaryGrid>> gridDic; // by the step from which on they come
    std::vector<int> tutorialNumList;                                 // texts

    static void columns(Columns<s_BinaryGameData>&);
};
extern Table<s_BinaryGameData> gBinaryGameData;

// --- A tower of blocks

struct s_TowerBlockPropertiesData
{
    int minStep = 0, maxStep = 0;
    float blockSpeed = 0, boomSpeed = 0;

    static void columns(Columns<s_TowerBlockPropertiesData>&);
};

struct s_TowerBlockNormalRanData
{
    int minStep = 0;
    std::vector<int> normalIdxList; // in blockNameList

    static void columns(Columns<s_TowerBlockNormalRanData>&);
};

struct s_TowerBlockTutorialData
{
    int tutoNum = 0, tutoBlock = 0;

    static void columns(Columns<s_TowerBlockTutorialData>&);
};

struct s_TowerBlockProbability
{
    int minStep = 0, maxStep = 0;
    int normalDice = 0, cloverDice = 0, boomDice = 0;

    static void columns(Columns<s_TowerBlockProbability>&);
};

// How well a block lies.
struct s_TowerBlockJudge
{
    float percentage = 0;
    int judgeNum = 0;

    static void columns(Columns<s_TowerBlockJudge>&);
};

struct s_TowerBackTex
{
    int minStep = 0, maxStep = 0;
    std::string backTexName;

    static void columns(Columns<s_TowerBackTex>&);
};

struct s_TowerGameData
{
    int gameTime = 0, life = 0;
    float blockScale = 0, blockMaxX = 0;
    std::vector<std::string> blockNameList, blockJudgeImageList;
    std::vector<s_TowerBlockPropertiesData> blockPropertiesDataList;
    std::vector<s_TowerBlockNormalRanData> normalRanDataList;
    std::vector<s_TowerBlockTutorialData> tutorialDataList;
    std::vector<s_TowerBlockProbability> blockProbabilityList;
    std::vector<s_TowerBlockJudge> blockTextList;
    std::vector<s_TowerBackTex> backTexList;

    static void columns(Columns<s_TowerGameData>&);
};
extern Table<s_TowerGameData> gTowerGameData;

// --- Pairs of cards

struct s_MatchingCardData
{
    int Index = 0;              // that of an event's Detailed_Index
    std::vector<int> CardIndex; // pictures
    int CardIndex_Clover = 0, CardIndex_Time = 0;
    std::string CardImg_back, PointIcon, Back_stage;
    int Index_balance = 0;

    static void columns(Columns<s_MatchingCardData>&);
};
extern Table<s_MatchingCardData> gMatchingCardDataList;

struct s_MatchingCardImageData
{
    int Index = 0;
    std::string Image;
    int type = 0;

    static void columns(Columns<s_MatchingCardImageData>&);
};
extern Table<s_MatchingCardImageData> gMatchingCardImageDataList;

struct s_MatchingGameSizeData
{
    int gameSizeX = 0, gameSizeY = 0;

    static void columns(Columns<s_MatchingGameSizeData>&);
};

struct s_MatchingCardBalanceData
{
    int Index = 0;
    int gameTime = 0, GetPoint = 0;
    std::vector<s_MatchingGameSizeData> CardByRank;    // step by step, as what follows
    std::vector<int> prob_clovercard, prob_timecard;   // percent
    float Opentime = 0, FlipTime = 0, SettingTime = 0; // seconds
    float StartOpenTime = 0;
    std::vector<int> ItemIdx;
    float PlusTime = 0; // that a pair with a clock brings

    static void columns(Columns<s_MatchingCardBalanceData>&);
};

// Its one row has all the records, one after the other.
struct MatchingCardBalance
{
    std::vector<s_MatchingCardBalanceData> gMatchingCardBalanceDataList;

    static void columns(Columns<MatchingCardBalance>&);
};
extern Table<MatchingCardBalance> matchingCardBalance;

// --- The runner has no table

struct s_RunnerGameData
{
    int gameTime = 60;
    std::vector<std::string> groundNameList{"TestGround"}, obstacleNameList{"TestObstacle"};
};

} // namespace quillhaven

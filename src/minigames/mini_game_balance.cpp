#include "minigames/mini_game_balance.h"
#include "data/table_reading.h"

#include <algorithm>

#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

const RowPlace firstRow{.under = "0", .isOneRow = true};

// Rows become a list for each of their cells.
void readTurned(const Json& rows, auto&... lists)
{
    for (size_t number = 1; const Json& row : listOf(rows))
        readAt({"item", number++}, [&] {
            size_t cell = 0;
            (readCell(listOf(row).at(cell++), lists.emplace_back()), ...);
        });
}

void readLevels(const Json& cell, s_miniGameLevel& levels)
{
    readTurned(cell, levels.gameMinStepCheckArr, levels.gameMaxStepCheckArr, levels.levelDifferValueArr,
               levels.stopObjLevelMaxArr);
}

void readTile(const Json& cell, s_CrossMapTileData& tile)
{
    readTurned(cell, tile.modelObjNameArr, tile.modelLeftQuaArr, tile.modelRightQuaArr, tile.modelMinMakeCountArr,
               tile.modelMaxMakeCountArr, tile.modelMinSpeedArr, tile.modelMaxSpeedArr, tile.modelPlayerYOffsetArr,
               tile.npcToLeftRotArr, tile.npcToRightRotArr, tile.cloverYOffsetArr);
}

} // namespace

// Across the road

void s_CrossMapTileVariation::columns(Columns<s_CrossMapTileVariation>& c)
{
    c.field("gameMinStep", &s_CrossMapTileVariation::gameMinStep);
    c.field("gameMaxStep", &s_CrossMapTileVariation::gameMaxStep);
    c.rest("tileNameArr", &s_CrossMapTileVariation::tileNameArr);
}

void s_CrossGameData::columns(Columns<s_CrossGameData>& c)
{
    using R = s_CrossGameData;
    c.field("gameTime", &R::gameTime);
    c.field("xGridCount", &R::xGridCount);
    c.field("yGridCount", &R::yGridCount);
    c.field("cloverPercentage", &R::cloverPercentage);
    c.field("cloverModelName", &R::cloverModelName);
    c.field("jumpTime", &R::jumpTime);
    c.field("jumpHeight", &R::jumpHeight);
    c.field("rotInterpolTime", &R::rotInterpolTime);
    c.field("frontColX", &R::frontColX);
    c.field("cameraMoveSpeed", &R::cameraMoveSpeed);
    c.field("cameraJumpSpeed", &R::cameraJumpSpeed);
    c.field("cameraXMoveInterpol", &R::cameraXMoveInterpol);
    c.field("cameraXCheckOffset", &R::cameraXCheckOffset);
    c.field("cameraXLeftLimit", &R::cameraXLeftLimit);
    c.field("cameraXRightLimit", &R::cameraXRightLimit);
    c.field("cameraZCheckOffset", &R::cameraZCheckOffset);
    c.field("cameraDeathTime", &R::cameraDeathTime);
    c.field("cameraDeathOffset", &R::cameraDeathOffset);
    c.field("deathZoneOffset", &R::deathZoneOffset);
    c.field("objRetrieveOffset", &R::objRetrieveOffset);
    c.field("tutorialMapTileList", &R::tutorialMapTileList);
    c.field("tutorialIdxList", &R::tutorialIdxList);
    c.field("crossGameLevel", &R::crossGameLevel, readLevels);
    c.field("groundTileList", &R::groundTileList);
    c.field("waterTileList", &R::waterTileList);
    c.field("crossMapTileDataList", &R::crossMapTileDataList, forEach(readTile));
}
Table<s_CrossGameData> gCrossGameData({.asset = "CrossRoad", .place = firstRow});

// Blocks that fill lines

namespace
{

// [number, row and column of the held block, rows, columns, a list for each row], all counted from 1.
void readPiece(const Json& cells, BinaryBlockType::sBinaryGrid& piece)
{
    const auto number = [&](size_t cell) {
        int value = 0;
        readCell(cells.at(cell), value);
        return value;
    };
    const int rows = number(3), columns = number(4);
    std::vector<std::vector<int>> grid;
    for (int row = 0; row < rows; ++row)
        readCell(cells.at(5 + row), grid.emplace_back());
    if (std::ranges::any_of(grid, [&](const auto& row) { return int(row.size()) != columns; }))
        throw TableFault("expected rows of " + std::to_string(columns) + " cells");
    piece.SetData(number(0) - 1, number(2) - 1, number(1) - 1, std::move(grid));
}

// [[step, piece, piece...], ...]
void readPieces(const Json& cell, std::map<int, std::vector<BinaryBlockType::sBinaryGrid>>& pieces)
{
    for (const Json& set : listOf(cell))
    {
        int step = 0;
        readCell(listOf(set).at(0), step);
        const auto [place, isNew] = pieces.try_emplace(step);
        if (!isNew)
            throw TableFault("step " + std::to_string(step) + " is there twice");
        readCell(Json::array_t(set.begin() + 1, set.end()), place->second);
    }
}

} // namespace

void BinaryBlockType::sBinaryGrid::columns(Columns<sBinaryGrid>& c)
{
    c.row("piece", readPiece);
}

void s_BinaryMissionData::columns(Columns<s_BinaryMissionData>& c)
{
    using R = s_BinaryMissionData;
    c.field("minStep", &R::minStep);
    c.field("maxStep", &R::maxStep);
    c.field("missionCount", &R::missionCount);
    c.field("minCount", &R::minCount);
    c.field("maxCount", &R::maxCount);
    c.field("score", &R::score);
}

void s_BinaryGameData::columns(Columns<s_BinaryGameData>& c)
{
    using R = s_BinaryGameData;
    c.field("gameTime", &R::gameTime);
    c.field("lineScore", &R::lineScore);
    c.field("blockLeftOffset", &R::blockLeftOffset);
    c.field("blockMoveTime", &R::blockMoveTime);
    c.field("cloverBlockName", &R::cloverBlockName);
    c.field("cloverPercentage", &R::cloverPercentage);
    c.field("mapBlockName", &R::mapBlockName);
    c.field("blockNameList", &R::blockNameList);
    c.field("itemTexNameList", &R::itemTexNameList);
    c.field("missionDataList", &R::missionDataList);
    c.field("gridDic", &R::gridDic, readPieces);
    c.field("tutorialNumList", &R::tutorialNumList).leadsTo(LocalizationManager::localizationData, &R::tutorialNumList);
    c.field("missionHelpIdxAmount", &R::missionHelpIdxAmount);
}
Table<s_BinaryGameData> gBinaryGameData({.asset = "1010", .place = firstRow});

// A tower of blocks

void s_TowerBlockPropertiesData::columns(Columns<s_TowerBlockPropertiesData>& c)
{
    using R = s_TowerBlockPropertiesData;
    c.field("minStep", &R::minStep);
    c.field("maxStep", &R::maxStep);
    c.field("blockSpeed", &R::blockSpeed);
    c.field("boomSpeed", &R::boomSpeed);
}

void s_TowerBlockNormalRanData::columns(Columns<s_TowerBlockNormalRanData>& c)
{
    using R = s_TowerBlockNormalRanData;
    c.field("minStep", &R::minStep);
    c.field("normalIdxList", &R::normalIdxList, forEach([](const Json& cell, int& block) {
                readCell(cell, block); // counted from 1
                --block;
            }));
}

void s_TowerBlockTutorialData::columns(Columns<s_TowerBlockTutorialData>& c)
{
    c.field("tutoNum", &s_TowerBlockTutorialData::tutoNum);
    c.field("tutoBlock", &s_TowerBlockTutorialData::tutoBlock);
}

void s_TowerBlockProbability::columns(Columns<s_TowerBlockProbability>& c)
{
    using R = s_TowerBlockProbability;
    c.field("minStep", &R::minStep);
    c.field("maxStep", &R::maxStep);
    c.field("normalDice", &R::normalDice);
    c.field("cloverDice", &R::cloverDice);
    c.field("boomDice", &R::boomDice);
}

void s_TowerBlockJudge::columns(Columns<s_TowerBlockJudge>& c)
{
    c.field("percentage", &s_TowerBlockJudge::percentage);
    c.field("judgeNum", &s_TowerBlockJudge::judgeNum);
}

void s_TowerBackTex::columns(Columns<s_TowerBackTex>& c)
{
    c.field("minStep", &s_TowerBackTex::minStep);
    c.field("maxStep", &s_TowerBackTex::maxStep);
    c.field("backTexName", &s_TowerBackTex::backTexName);
}

void s_TowerGameData::columns(Columns<s_TowerGameData>& c)
{
    using R = s_TowerGameData;
    c.field("gameTime", &R::gameTime);
    c.field("life", &R::life);
    c.field("blockPropertiesDataList", &R::blockPropertiesDataList);
    c.field("blockScale", &R::blockScale);
    c.field("blockMaxX", &R::blockMaxX);
    c.field("blockNameList", &R::blockNameList);
    c.field("normalRanDataList", &R::normalRanDataList);
    c.field("tutorialDataList", &R::tutorialDataList);
    c.field("blockProbabilityList", &R::blockProbabilityList);
    c.field("blockTextList", &R::blockTextList);
    c.field("blockJudgeImageList", &R::blockJudgeImageList);
    c.field("backTexList", &R::backTexList);
}
Table<s_TowerGameData> gTowerGameData({.asset = "stackup", .place = firstRow});

// Pairs of cards

void s_MatchingCardData::columns(Columns<s_MatchingCardData>& c)
{
    using R = s_MatchingCardData;
    c.field("Index", &R::Index);
    c.field("CardIndex", &R::CardIndex).leadsTo(gMatchingCardImageDataList, &R::CardIndex);
    c.field("CardIndex_Clover", &R::CardIndex_Clover);
    c.field("CardIndex_Time", &R::CardIndex_Time);
    c.field("CardImg_back", &R::CardImg_back);
    c.field("PointIcon", &R::PointIcon);
    c.field("Back_stage", &R::Back_stage);
    c.field("Index_balance", &R::Index_balance);
}
Table<s_MatchingCardData> gMatchingCardDataList({"Flipcard", &s_MatchingCardData::Index});

void s_MatchingCardImageData::columns(Columns<s_MatchingCardImageData>& c)
{
    c.field("Index", &s_MatchingCardImageData::Index);
    c.field("Image", &s_MatchingCardImageData::Image);
    c.field("type", &s_MatchingCardImageData::type);
}
Table<s_MatchingCardImageData> gMatchingCardImageDataList({"Flipcard_image", &s_MatchingCardImageData::Index});

void s_MatchingGameSizeData::columns(Columns<s_MatchingGameSizeData>& c)
{
    c.field("gameSizeX", &s_MatchingGameSizeData::gameSizeX);
    c.field("gameSizeY", &s_MatchingGameSizeData::gameSizeY);
}

void s_MatchingCardBalanceData::columns(Columns<s_MatchingCardBalanceData>& c)
{
    using R = s_MatchingCardBalanceData;
    c.field("Index", &R::Index);
    c.field("gameTime", &R::gameTime);
    c.field("GetPoint", &R::GetPoint);
    c.field("CardByRank", &R::CardByRank);
    c.field("prob_clovercard", &R::prob_clovercard);
    c.field("prob_timecard", &R::prob_timecard);
    c.field("Opentime", &R::Opentime);
    c.field("FlipTime", &R::FlipTime);
    c.field("SettingTime", &R::SettingTime);
    c.field("StartOpenTime", &R::StartOpenTime);
    c.field("ItemIdx", &R::ItemIdx);
    c.field("PlusTime", &R::PlusTime);
}

void MatchingCardBalance::columns(Columns<MatchingCardBalance>& c)
{
    c.row("records", [](const Json& cells, MatchingCardBalance& balance) {
        constexpr size_t each = 12;
        for (size_t at = 0; at < listOf(cells).size(); at += each)
            readCell(Json::array_t(cells.begin() + at, cells.begin() + std::min(at + each, cells.size())),
                     balance.gMatchingCardBalanceDataList.emplace_back());
    });
}
Table<MatchingCardBalance> matchingCardBalance({.asset = "Flipcard_balance", .place = firstRow});

} // namespace quillhaven

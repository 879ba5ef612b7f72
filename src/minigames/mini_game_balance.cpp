/*
 * Says how the cells of the mini-games' balance tables fill their structs. A columns method names
 * the members that take the cells, and the Table beside it ties the struct to an asset, either by
 * an Index or as a single row. Lists of structs are read through the columns of the inner type.
 * Where the cells are laid out differently from the struct, a reader such as readTurned, readPiece
 * or readPieces rearranges them and throws TableFault on some contradictions.
 */
#include "minigames/mini_game_balance.h"
#include "data/table_reading.h"

#include <algorithm>

#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

// For assets that are one row, kept under "0"; the games get at it with first().
const RowPlace firstRow{.under = "0", .isOneRow = true};

// Rows become a list for each of their cells.
void readTurned(const Json& rows, auto&... lists)
{
    for (size_t place = 0; const Json& row : rows)
    {
        readAt({"item", place + 1}, [&] {
            // The comma fold runs from left to right, so the first list takes the first cell and
            // so on. The rows [1, 5] and [6, 9] give the lists [1, 6] and [5, 9]. A row that is
            // too short makes at() throw.
            size_t cell = 0;
            (readCell(listOf(row).at(cell++), lists[place]), ...);
        });
        ++place;
    }
}

void readLevels(const Json& cell, s_miniGameLevel& levels)
{
    // Init is given the number of rows first, because readTurned writes by index and does not
    // lengthen the lists.
    levels.Init(listOf(cell).size());
    readTurned(cell, levels.gameMinStepCheckArr, levels.gameMaxStepCheckArr, levels.levelDifferValueArr,
               levels.stopObjLevelMaxArr);
}

void readTile(const Json& cell, s_CrossMapTileData& tile)
{
    tile.Init(listOf(cell).size());
    // Eleven lists for the eleven cells of a row. Their order here is that of the cells, so
    // swapping two of them swaps their values.
    readTurned(cell, tile.modelObjNameArr, tile.modelLeftQuaArr, tile.modelRightQuaArr, tile.modelMinMakeCountArr,
               tile.modelMaxMakeCountArr, tile.modelMinSpeedArr, tile.modelMaxSpeedArr, tile.modelPlayerYOffsetArr,
               tile.npcToLeftRotArr, tile.npcToRightRotArr, tile.cloverYOffsetArr);
}

} // namespace

// Across the road

void s_CrossMapTileVariation::columns(Columns<s_CrossMapTileVariation>& c)
{
    c.fields<&s_CrossMapTileVariation::gameMinStep, &s_CrossMapTileVariation::gameMaxStep>();
    // What follows the two steps goes into one list: 0, 10 and two names give a list of two.
    c.rest<&s_CrossMapTileVariation::tileNameArr>();
}

void s_CrossGameData::columns(Columns<s_CrossGameData>& c)
{
    using R = s_CrossGameData;
    c.fields<&R::gameTime, &R::xGridCount, &R::yGridCount, &R::cloverPercentage, &R::cloverModelName, &R::jumpTime,
             &R::jumpHeight, &R::rotInterpolTime, &R::frontColX, &R::cameraMoveSpeed, &R::cameraJumpSpeed,
             &R::cameraXMoveInterpol, &R::cameraXCheckOffset, &R::cameraXLeftLimit, &R::cameraXRightLimit,
             &R::cameraZCheckOffset, &R::cameraDeathTime, &R::cameraDeathOffset, &R::deathZoneOffset,
             &R::objRetrieveOffset, &R::tutorialMapTileList, &R::tutorialIdxList>();
    c.field<&R::crossGameLevel>(readLevels);
    c.fields<&R::groundTileList, &R::waterTileList>();
    c.field<&R::crossMapTileDataList>(forEach(readTile));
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
    // The lists of the grid begin at cell 5, so two rows are read from cells 5 and 6.
    for (int row = 0; row < rows; ++row)
        readCell(cells.at(5 + row), grid.emplace_back());
    if (std::ranges::any_of(grid, [&](const auto& row) { return int(row.size()) != columns; }))
        throw TableFault("expected rows of " + std::to_string(columns) + " cells");
    // The column is passed before the row, the other way round than in the table. The cells 3, 1,
    // 2 at the front, for piece 3 held at row 1 and column 2, become 2, 1, 0.
    piece.SetData(number(0) - 1, number(2) - 1, number(1) - 1, std::move(grid));
}

// [[step, piece, piece...], ...]
void readPieces(const Json& cell, std::map<int, std::vector<BinaryBlockType::sBinaryGrid>>& pieces)
{
    for (const Json& set : listOf(cell))
    {
        int step = 0;
        readCell(listOf(set).at(0), step);
        // try_emplace leaves an entry that is there untouched, and isNew tells a repeated step
        // before its pieces could be mixed with the earlier ones.
        const auto [place, isNew] = pieces.try_emplace(step);
        if (!isNew)
            throw TableFault("step " + std::to_string(step) + " is there twice");
        // The step is cut off and the rest read as a list of pieces. at(0) has already thrown if
        // the set is empty, so begin() + 1 stays within it.
        readCell(Json::array_t(set.begin() + 1, set.end()), place->second);
    }
}

} // namespace

void BinaryBlockType::sBinaryGrid::columns(Columns<sBinaryGrid>& c)
{
    // The whole row goes to readPiece, since its length depends on the number of rows in the
    // piece.
    c.row("piece", readPiece);
}

void s_BinaryMissionData::columns(Columns<s_BinaryMissionData>& c)
{
    using R = s_BinaryMissionData;
    c.fields<&R::minStep, &R::maxStep, &R::missionCount, &R::minCount, &R::maxCount, &R::score>();
}

void s_BinaryGameData::columns(Columns<s_BinaryGameData>& c)
{
    using R = s_BinaryGameData;
    c.fields<&R::gameTime, &R::lineScore, &R::blockLeftOffset, &R::blockMoveTime, &R::cloverBlockName,
             &R::cloverPercentage, &R::mapBlockName, &R::blockNameList, &R::itemTexNameList, &R::missionDataList>();
    c.field<&R::gridDic>(readPieces);
    c.keys<&R::tutorialNumList>(LocalizationManager::localizationData);
    c.field<&R::missionHelpIdxAmount>();
    c.pictures<&R::cloverBlockName, &R::mapBlockName>();
}
Table<s_BinaryGameData> gBinaryGameData({.asset = "1010", .place = firstRow});

// A tower of blocks

void s_TowerBlockPropertiesData::columns(Columns<s_TowerBlockPropertiesData>& c)
{
    using R = s_TowerBlockPropertiesData;
    c.fields<&R::minStep, &R::maxStep, &R::blockSpeed, &R::boomSpeed>();
}

void s_TowerBlockNormalRanData::columns(Columns<s_TowerBlockNormalRanData>& c)
{
    using R = s_TowerBlockNormalRanData;
    c.field<&R::minStep>();
    c.field<&R::normalIdxList>(forEach([](const Json& cell, int& block) {
        readCell(cell, block); // counted from 1
        // A 3 in the table becomes index 2.
        --block;
    }));
}

void s_TowerBlockTutorialData::columns(Columns<s_TowerBlockTutorialData>& c)
{
    c.fields<&s_TowerBlockTutorialData::tutoNum, &s_TowerBlockTutorialData::tutoBlock>();
}

void s_TowerBlockProbability::columns(Columns<s_TowerBlockProbability>& c)
{
    using R = s_TowerBlockProbability;
    c.fields<&R::minStep, &R::maxStep, &R::normalDice, &R::cloverDice, &R::boomDice>();
}

void s_TowerBlockJudge::columns(Columns<s_TowerBlockJudge>& c)
{
    c.fields<&s_TowerBlockJudge::percentage, &s_TowerBlockJudge::judgeNum>();
}

void s_TowerBackTex::columns(Columns<s_TowerBackTex>& c)
{
    c.fields<&s_TowerBackTex::minStep, &s_TowerBackTex::maxStep, &s_TowerBackTex::backTexName>();
}

void s_TowerGameData::columns(Columns<s_TowerGameData>& c)
{
    using R = s_TowerGameData;
    c.fields<&R::gameTime, &R::life, &R::blockPropertiesDataList, &R::blockScale, &R::blockMaxX, &R::blockNameList,
             &R::normalRanDataList, &R::tutorialDataList, &R::blockProbabilityList, &R::blockTextList,
             &R::blockJudgeImageList, &R::backTexList>();
}
Table<s_TowerGameData> gTowerGameData({.asset = "stackup", .place = firstRow});

// Pairs of cards

void s_MatchingCardData::columns(Columns<s_MatchingCardData>& c)
{
    using R = s_MatchingCardData;
    c.field<&R::Index>();
    // SpriteCardAllocation hands these numbers out as spriteID, so they have to be rows of the
    // picture table.
    c.keys<&R::CardIndex>(gMatchingCardImageDataList);
    c.fields<&R::CardIndex_Clover, &R::CardIndex_Time, &R::CardImg_back, &R::PointIcon, &R::Back_stage,
             &R::Index_balance>();
    c.pictures<&R::CardImg_back, &R::PointIcon, &R::Back_stage>();
}
// No row may have the Index 0, which CardsOfEvent takes for an event that was not found.
Table<s_MatchingCardData> gMatchingCardDataList({"Flipcard", &s_MatchingCardData::Index});

void s_MatchingCardImageData::columns(Columns<s_MatchingCardImageData>& c)
{
    c.fields<&s_MatchingCardImageData::Index, &s_MatchingCardImageData::Image, &s_MatchingCardImageData::type>();
    c.pictures<&s_MatchingCardImageData::Image>();
}
Table<s_MatchingCardImageData> gMatchingCardImageDataList({"Flipcard_image", &s_MatchingCardImageData::Index});

void s_MatchingGameSizeData::columns(Columns<s_MatchingGameSizeData>& c)
{
    // Columns come first: 4 and 3 make four columns of three cards. The product has to be even, as
    // cards are dealt in pairs.
    c.fields<&s_MatchingGameSizeData::gameSizeX, &s_MatchingGameSizeData::gameSizeY>();
}

void s_MatchingCardBalanceData::columns(Columns<s_MatchingCardBalanceData>& c)
{
    using R = s_MatchingCardBalanceData;
    // CardByRank and the two prob_ lists are read by OfStep and need at least one entry.
    c.fields<&R::Index, &R::gameTime, &R::GetPoint, &R::CardByRank, &R::prob_clovercard, &R::prob_timecard,
             &R::Opentime, &R::FlipTime, &R::SettingTime, &R::StartOpenTime, &R::ItemIdx, &R::PlusTime>();
}

void MatchingCardBalance::columns(Columns<MatchingCardBalance>& c)
{
    c.row("records", [](const Json& cells, MatchingCardBalance& balance) {
        // The twelve members that s_MatchingCardBalanceData reads. A member added there has to be
        // counted here, or the records shift against each other.
        constexpr size_t each = 12;
        // The records stand in one flat row: 24 cells give two, from cells 0 to 11 and 12 to 23.
        // std::min keeps the last slice within the row. At least one record is needed, since
        // BalanceOf falls back on the first.
        for (size_t at = 0; at < listOf(cells).size(); at += each)
            readCell(Json::array_t(cells.begin() + at, cells.begin() + std::min(at + each, cells.size())),
                     balance.gMatchingCardBalanceDataList.emplace_back());
    });
}
Table<MatchingCardBalance> matchingCardBalance({.asset = "Flipcard_balance", .place = firstRow});

} // namespace quillhaven

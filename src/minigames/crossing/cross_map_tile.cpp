/*
 * Lays a row out anew from its kind, the current level and the row behind it, which has to be laid
 * out already. The list of columns comes first, because its size gives the closed sides and the x
 * of a column. Ground rows then get obstacles, the other kinds hand over to traffic. Things that
 * stand or travel are noted in `placed` with their model's name, so that they can go back to the
 * pool they came from; the clover is held apart.
 */
#include "minigames/crossing/cross_map_tile.h"

#include <algorithm>
#include <cmath>

#include "engine/random.h"
#include "minigames/crossing/cross_map_tile_controller.h"
#include "minigames/step_rows.h"

namespace quillhaven
{

namespace
{

std::vector<int> ColumnsBetween(int first, int last) // without these two
{
    // Between -1 and 3 these are 0, 1 and 2; neighbours such as 4 and 5 have none between them.
    std::vector<int> columns;
    for (int column = first + 1; column < last; ++column)
        columns.push_back(column);
    return columns;
}

// Draws without repeating, in random order, and stops early when fewer than `count` are there.
// Asking for as many as there are therefore shuffles them.
template <class Value>
std::vector<Value> DrawSome(std::vector<Value> from, size_t count)
{
    std::vector<Value> drawn;
    while (drawn.size() < count && !from.empty())
    {
        const auto one = from.begin() + randomInt(0, int(from.size()));
        drawn.push_back(*one);
        from.erase(one);
    }
    return drawn;
}

} // namespace

const LayoutClasses crossMapTileClass{classOf<CrossMapTile>};

void CrossMapTile::describe(Class<CrossMapTile> c)
{
    c.fields<&CrossMapTile::gMapType, &CrossMapTile::ground>();
}

// The row must already stand at its place, since the depth and the mirroring of the ground are
// taken from its z.
void CrossMapTile::SetActiveBlockList(const Ref<CrossMapTileController>& mapTileController,
                                      const Ref<CrossMapTile>& behind, bool isStart)
{
    gMapTileController = mapTileController;
    object().get<Widget>()->depth = CrossMapTileController::DepthAt(Z());
    const auto type = gMapType == WATER_FOOT ? CrossMapTileBlock::WATER : CrossMapTileBlock::GROUND;
    // Replaces the whole list, so no obstacle of the row's former use stays marked.
    gMapTileBlockList.assign(size_t(gMapTileController->Balance().xGridCount), {type});
    if (type == CrossMapTileBlock::GROUND)
        for (const int side : {RightSide(), LeftSide()})
            gMapTileBlockList.at(size_t(side)).gIsHasBlockObj = true;
    // A ground row keeps this, which makes Travel return at once; SetTraffic chooses a direction
    // for the others.
    gMoveObjDir = eObjDir::NONE;
    ShowGround();
    SetObj();
    if (gMapType != GROUND_BLOCK)
        SetTraffic(behind);
    else if (isStart)
        Decorate();
    else
        SetGroundBlock(behind);
}

void CrossMapTile::ShowGround()
{
    const s_CrossGameData& balance = gMapTileController->Balance();
    const auto& tiles = gMapType == WATER_FOOT ? balance.waterTileList : balance.groundTileList;
    const std::string tile = anyOf(RowOfStep(tiles, &s_CrossMapTileVariation::gameMinStep).tileNameArr);
    for (const auto& part : ground)
    {
        part->spriteName = tile;
        // Compared with 0 and not with 1 because rows also lie at negative z: at -2 this is -1 %
        // 2, which is -1 in C++.
        part->mirrored = int(Z() / CrossMapTileController::gZOffset) % 2 != 0; // like a chessboard
    }
}

void CrossMapTile::SetObj()
{
    const s_miniGameLevel& levels = gMapTileController->Balance().crossGameLevel;
    // The last level whose first step has been reached wins, so the levels have to be in ascending
    // order.
    for (size_t level = 0; level < levels.levelDifferValueArr.size(); ++level)
        if (levels.gameMinStepCheckArr[level] <= CurrentPlayStep())
        {
            gLevelOffset = levels.levelDifferValueArr[level];
            gLevelStopObjMax = levels.stopObjLevelMaxArr[level];
        }
    const s_CrossMapTileData& models = Models();
    const auto differ = [this](int value) { return int(std::nearbyint(gLevelOffset * float(value))); };
    gPoolActiveIdx = size_t(randomInt(0, int(models.modelObjNameArr.size())));
    // An offset of 1.5 turns a least count of 2 and a most of 4 into 3 and 6. The 1 is added
    // because randomInt leaves its upper bound out. Ground rows take the result as a number of
    // obstacles, traffic as a number of groups.
    gMaxMakeObjCount = randomInt(differ(models.modelMinMakeCountArr.at(gPoolActiveIdx)),
                                 differ(models.modelMaxMakeCountArr.at(gPoolActiveIdx)) + 1);
}

void CrossMapTile::AllRetrieve()
{
    for (const auto& [model, thing] : placed)
        gMapTileController->GiveBack(model, thing);
    placed.clear();
    // These are the same things as in `placed`, already given back, so here the references are
    // just dropped.
    travellers.clear();
    CloverRetrieve();
}

const s_CrossMapTileData& CrossMapTile::Models() const
{
    return gMapTileController->Balance().crossMapTileDataList.at(size_t(gMapType));
}

int CrossMapTile::RightSide() const
{
    // With 21 columns and an offset of 5 this is 10 - 5 = 5, and LeftSide is 21 - 1 - 5 = 15,
    // which leaves columns 6 to 14 to walk on.
    return int(gMapTileBlockList.size()) / 2 - gMapTileController->Balance().deathZoneOffset;
}

float CrossMapTile::ColumnX(int column) const
{
    // Columns count against x: of 21, column 0 lies at x 20, column 10 at 0 and column 20 at -20.
    return CrossMapTileController::gXOffset * float(int(gMapTileBlockList.size()) / 2 - column);
}

int CrossMapTile::ColumnAt(float x) const
{
    // The reverse of ColumnX, rounded: of 21 columns, x 3.2 gives 10 - 2 = 8. It isn't limited to
    // the list, so a place far outside gives an index that isn't in it.
    return int(gMapTileBlockList.size()) / 2 - int(std::lround(x / CrossMapTileController::gXOffset));
}

Ref<Object> CrossMapTile::Place(const s_CrossMapTileData& models, size_t model, float x)
{
    const std::string& name = models.modelObjNameArr.at(model);
    const Ref<Object> thing = gMapTileController->Take(name, Ref<Object>(&object()));
    thing->setPosition({x, 0, 0});
    placed.push_back({name, thing});
    return thing;
}

// --- What stands in the way

void CrossMapTile::SetGroundBlock(const Ref<CrossMapTile>& behind)
{
    Decorate();
    const bool standsBehind = behind && behind->gMapType == GROUND_BLOCK;
    // After a row with obstacles the new ones have to leave a way on from its gaps; after a lane,
    // water or nothing they may stand anywhere between the sides.
    for (const int column : standsBehind ? BlockTypePrevCheck(*behind) : BlockObjMake())
    {
        const size_t model = size_t(randomInt(0, gLevelStopObjMax));
        Place(Models(), model, ColumnX(column))->get<CrossObj>()->SetModel(eObjDir::NONE, Models(), model);
        gMapTileBlockList[size_t(column)].gIsHasBlockObj = true;
    }
    // The first row of the road has none behind it and gets no clover.
    if (!behind || !CloverMakeCheck())
        return;
    std::vector<int> free = ColumnsBetween(RightSide(), LeftSide());
    std::erase_if(free, [this](int column) { return gMapTileBlockList[size_t(column)].gIsHasBlockObj; });
    MakeClover({ColumnX(anyOf(free)), 0, 0});
}

// Beside the way, where nobody walks.
void CrossMapTile::Decorate()
{
    // The decorations are the last entry of the list, which is otherwise indexed by the kind of
    // row.
    const s_CrossMapTileData& models = gMapTileController->Balance().crossMapTileDataList.back();
    const int last = int(gMapTileBlockList.size());
    for (const auto& side : {ColumnsBetween(-1, RightSide()), ColumnsBetween(LeftSide(), last)})
        for (const int column : side)
            if (randomInt(0, 2) == 0)
            {
                const size_t model = size_t(randomInt(0, int(models.modelObjNameArr.size())));
                Place(models, model, ColumnX(column))->get<CrossObj>()->SetModel(eObjDir::NONE, models, model);
            }
}

std::vector<int> CrossMapTile::BlockObjMake() const
{
    const std::vector<int> columns = ColumnsBetween(RightSide(), LeftSide());
    // One column less than there are at most, so that a free one remains to walk through and for a
    // clover.
    return DrawSome(columns, size_t(std::clamp(gMaxMakeObjCount, 0, int(columns.size()) - 1)));
}

// Wherever one can stand between two obstacles of the row behind, there is a way on.
std::vector<int> CrossMapTile::BlockTypePrevCheck(const CrossMapTile& behind) const
{
    constexpr size_t most = 5;
    std::vector<std::pair<int, int>> gaps;
    int from = RightSide();
    // The closed left side is included and ends the last gap. With closed columns 5, 9 and 15 the
    // gaps are 5 to 9 and 9 to 15.
    for (int column = from + 1; column <= LeftSide(); ++column)
        if (behind.gMapTileBlockList[size_t(column)].gIsHasBlockObj)
            gaps.emplace_back(std::exchange(from, column), column);
    std::vector<int> columns;
    // The gaps are shuffled so that the limit of five doesn't always spare the same side. A gap
    // from 5 to 9 has three columns between and gets 9 - 5 - 2 = 2 obstacles, so one stays open to
    // step straight ahead.
    for (const auto& [first, last] : DrawSome(gaps, gaps.size()))
        for (const int column : DrawSome(ColumnsBetween(first, last), size_t(std::max(last - first - 2, 0))))
            if (columns.size() < most)
                columns.push_back(column);
    return columns;
}

// --- Clovers

bool CrossMapTile::CloverMakeCheck() const
{
    // A row holds one clover at a time; on water this is asked again for each raft that sets out.
    return !gCloverObj && randomInt(0, 101) <= gMapTileController->Balance().cloverPercentage;
}

void CrossMapTile::MakeClover(vec3 place)
{
    const Ref<Object> clover =
        gMapTileController->Take(gMapTileController->Balance().cloverModelName, Ref<Object>(&object()));
    clover->setPosition(place);
    gCloverObj = clover->get<CrossClover>();
    gCloverObj->SetModel(gMapTileController->IsDoubleClover());
}

void CrossMapTile::CloverRetrieve()
{
    if (gCloverObj)
        gMapTileController->GiveBack(gMapTileController->Balance().cloverModelName, Ref<Object>(&gCloverObj->object()));
    gCloverObj = nullptr;
    // Forgotten along with the clover, so that a raft used again isn't taken for its carrier.
    cloverCarrier = nullptr;
}

} // namespace quillhaven

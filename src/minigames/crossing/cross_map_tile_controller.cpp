/*
 * Lays rows one after another at a growing z and keeps them in a deque, nearest first.
 * SetGameStart fills it; from then on RetrieveBehind adds a row in front for each one it takes
 * away. Each row is handed the one behind it, so rows have to be added in order. They draw what
 * stands on them from the same pools as the rows themselves, through Take and GiveBack.
 */
#include "minigames/crossing/cross_map_tile_controller.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "engine/random.h"

namespace quillhaven
{

namespace
{

// Indexed by eCrossMapType, so the order has to match that enum.
const std::string rowModels[] = {"GroundBlock", "GroundNPC", "WaterFoot"}; // by their kind

} // namespace

const LayoutClasses crossMapTileControllerClass{classOf<CrossMapTileController>};

void CrossMapTileController::describe(Class<CrossMapTileController> c)
{
    using T = CrossMapTileController;
    c.fields<&T::gMoveMapTileParent, &T::home, &T::gBackMakeCount, &T::gTutorialEmptyCount>();
}

void CrossMapTileController::SetGameStart(bool isDoubleClover, bool isTutorial)
{
    gIsDoubleClover = isDoubleClover;
    cameraX = 0;
    // With 4 rows these lie at z -6, -4, -2 and 0; the empty rows of the tutorial go on from
    // there.
    nextZ = -gZOffset * float(gBackMakeCount - 1);
    const int empty = gBackMakeCount + (isTutorial ? gTutorialEmptyCount : 0);
    for (int row = 0; row < empty; ++row)
        AddRow(CrossMapTile::GROUND_BLOCK, {}, true);

    const std::vector<int> usual(2, CrossMapTile::GROUND_BLOCK);
    Ref<CrossMapTile> behind;
    for (const int kind : isTutorial ? Balance().tutorialMapTileList : usual)
    {
        AddRow(kind, behind);
        behind = gMapTileActiveList.back();
    }
    while (int(gMapTileActiveList.size()) < empty + Balance().yGridCount)
        SetLastTile();
}

void CrossMapTileController::SetLastTile()
{
    std::vector<int> kinds{CrossMapTile::GROUND_BLOCK, CrossMapTile::GROUND_NPC, CrossMapTile::WATER_FOOT};
    const auto last = gMapTileActiveList.rbegin();
    const int kind = (*last)->gMapType;
    // Looks at the last three rows, so at least that many must be there. After three lanes in a
    // row, only ground and water are left to choose from.
    if (std::all_of(last, last + gDuplicateCheckCount, [&](const auto& row) { return row->gMapType == kind; }))
        std::erase(kinds, kind);
    // `*last` refers into the deque that AddRow appends to. A deque keeps such references valid on
    // push_back; a vector might not.
    AddRow(anyOf(kinds), *last);
}

void CrossMapTileController::AddRow(int kind, const Ref<CrossMapTile>& behind, bool isStart)
{
    const auto row = Take(rowModels[kind], gMoveMapTileParent)->get<CrossMapTile>();
    // The place is set before the row is laid out, because the layout reads its z.
    row->object().setPosition({0, 0, std::exchange(nextZ, nextZ + gZOffset)});
    gMapTileActiveList.push_back(row);
    row->SetActiveBlockList(this, behind, isStart);
}

void CrossMapTileController::RetrieveBehind(float z)
{
    while (!gMapTileActiveList.empty() && gMapTileActiveList.front()->Z() < z)
    {
        // Adds before it takes away, so the number of rows stays the same and SetLastTile still
        // finds the rows it compares.
        SetLastTile();
        RetrieveFirstTile();
    }
}

void CrossMapTileController::RetrieveFirstTile()
{
    // A reference of its own, as pop_front drops the one in the deque.
    const Ref<CrossMapTile> row = gMapTileActiveList.front();
    gMapTileActiveList.pop_front();
    row->AllRetrieve();
    GiveBack(rowModels[row->gMapType], Ref<Object>(&row->object()));
}

void CrossMapTileController::ExitGame()
{
    while (!gMapTileActiveList.empty())
        RetrieveFirstTile();
}

void CrossMapTileController::Travel(float time, float x)
{
    // Stored before the rows travel: they measure from it what has gone out of sight.
    cameraX = x;
    for (const auto& row : gMapTileActiveList)
        row->Travel(time);
}

Ref<CrossMapTile> CrossMapTileController::RowAt(float z) const
{
    // Rows are 2 apart, so the one at z 4 answers for places above 3 and below 5.
    for (const auto& row : gMapTileActiveList)
        if (std::abs(row->Z() - z) < gZOffset / 2)
            return row;
    return {};
}

Ref<Object> CrossMapTileController::Take(const std::string& model, const Ref<Object>& parent)
{
    // The first request for a model loads its template and makes the pool; later ones find it.
    auto pool = pools.find(model);
    if (pool == pools.end())
    {
        const auto layout =
            GameResManager::Instance()->LoadObjectAssetBundle_Sub(e_ResourceType::MINIGAME, "Cross", model);
        pool = pools.emplace(model, ObjectPool(layout, home)).first;
    }
    return pool->second.Take(parent);
}

void CrossMapTileController::GiveBack(const std::string& model, const Ref<Object>& thing)
{
    // Needs the name the thing was taken by: `at` throws for a model without a pool.
    pools.at(model).GiveBack(thing);
}

} // namespace quillhaven

/*
 * Draws shapes and kinds for one deal by weighted chance and takes what was drawn off its lists,
 * so that the pieces differ while there is a choice.
 */
#include "minigames/blockpuzzle/binary_grid_dealer.h"

#include <algorithm>
#include <numeric>

#include "engine/random.h"
#include "events/season/season_event_manager.h"

namespace quillhaven
{

namespace
{

const BinaryBlockType::sBinaryGrid singleBale{.gridDataArr = {{1}}};

} // namespace

BinaryGridDealer::BinaryGridDealer(const std::vector<int>& missionKinds)
{
    const s_BinaryGameData& game = gBinaryGameData.first();
    kinds.resize(game.blockNameList.size());
    std::iota(kinds.begin(), kinds.end(), 0);
    // With 5 kinds and 3 extra places for one mission kind, that kind holds 4 of 8 places.
    for (const int kind : missionKinds)
        kinds.insert(kinds.end(), size_t(game.missionHelpIdxAmount), kind);

    // Each step so far is as likely as the others, and so is each shape of a step. One without shapes has those of the
    // step before.
    const int steps = std::max(SeasonEventManager::Instance()->CurrentMiniGameStep, 1);
    // With groups at 1 and 3 and the player at step 4, each group counts twice. A shape in a group
    // of four gets odds of 0.25.
    for (int step = 1; step <= steps; ++step)
        if (const auto next = game.gridDic.upper_bound(step); next != game.gridDic.begin())
            for (const auto& group = std::prev(next)->second; const auto& shape : group)
                shapes.push_back({&shape, 1 / float(group.size())});
    if (shapes.empty())
        shapes = {{&singleBale, 1}};
}

const BinaryBlockType::sBinaryGrid& BinaryGridDealer::DrawShape()
{
    float dice = 0;
    for (const Shape& one : shapes)
        dice += one.odds;
    dice = randomFloat(0, dice);
    // Odds of 0.5, 0.5 and 1 with dice at 1.2 leave 0.7, 0.2 and -0.8, so the third is drawn. The
    // search leaves out the last one, which is the answer when no other matches, even after
    // rounding.
    const auto isDrawn = [&](const Shape& one) { return (dice -= one.odds) <= 0; };
    const auto drawn = std::ranges::find_if(shapes.begin(), shapes.end() - 1, isDrawn);
    const BinaryBlockType::sBinaryGrid& shape = *drawn->shape;
    auto others = shapes;
    std::erase_if(others, [&](const Shape& one) { return one.shape->idx == shape.idx; });
    // If only this shape is left it stays, so the list never runs empty.
    if (!others.empty())
        shapes = std::move(others);
    return shape;
}

int BinaryGridDealer::DrawKind()
{
    const int kind = anyOf(kinds);
    // All its places go, so there must be at least as many kinds as draws.
    std::erase(kinds, kind);
    return kind;
}

} // namespace quillhaven

// What travels along a row: carts on a lane, which come one by one, and rafts on the water, which come a few together.
#include <algorithm>

#include "engine/random.h"
#include "minigames/crossing/cross_map_tile.h"
#include "minigames/crossing/cross_map_tile_controller.h"

namespace quillhaven
{

void CrossMapTile::SetTraffic(const Ref<CrossMapTile>& behind)
{
    const s_CrossMapTileData& models = Models();
    gMoveObjSpeed = gLevelOffset *
                    randomFloat(models.modelMinSpeedArr.at(gPoolActiveIdx), models.modelMaxSpeedArr.at(gPoolActiveIdx));
    // Three or four rafts to a group, as the upper bound is left out.
    gEachChunkObjCount = gMapType == WATER_FOOT ? randomInt(3, 5) : 1;
    gChunkObjCheckNum = 0;
    untilFirst = randomFloat(0, 2);
    SetMoveDirAndCol(behind);

    constexpr float step = 0.2f, before = 20; // the first player finds it busy
    // Plays about a hundred steps ahead, so that things are already spread along the row when it
    // comes into sight. Speed, group size and direction must be set by now, since Travel uses them
    // all.
    for (float time = 0; time < before; time += step)
        Travel(step);
}

// Neighbouring rows travel in opposite directions.
void CrossMapTile::SetMoveDirAndCol(const Ref<CrossMapTile>& behind)
{
    constexpr int gMoveMakeOffset = 4, gMoveCheckOffset = 1, gMoveMiddleOffset = 10;
    if (behind && behind->gMoveObjDir != eObjDir::NONE)
        gMoveObjDir = behind->gMoveObjDir == eObjDir::LEFT ? eObjDir::RIGHT : eObjDir::LEFT;
    else
        gMoveObjDir = randomInt(0, 2) == 0 ? eObjDir::LEFT : eObjDir::RIGHT;
    const int middle = int(gMapTileBlockList.size()) / 2;
    // With 31 columns the middle is 15, so this draws 4, 5 or 6 and `makeWay` is 8, 10 or 12.
    // `checkWay` is drawn below it, so by the time the last of a group reaches `makeWay`, the
    // whole group has passed `checkWay`.
    const int make = randomInt(gMoveMakeOffset, middle - gMoveMiddleOffset + 2);
    makeWay = CrossMapTileController::gXOffset * float(make);
    checkWay = CrossMapTileController::gXOffset * float(randomInt(gMoveCheckOffset, make));
}

float CrossMapTile::Start() const
{
    // Column 0 has the greatest x, so what travels left, towards smaller x, begins there.
    return ColumnX(gMoveObjDir == eObjDir::LEFT ? 0 : int(gMapTileBlockList.size()) - 1);
}

void CrossMapTile::Travel(float time)
{
    if (gMoveObjDir == eObjDir::NONE)
        return;
    // Once the wait has run out the first condition fails, so this starts the traffic a single
    // time.
    if (untilFirst > 0 && (untilFirst -= time) <= 0)
        MakeMoveObj();
    const float seen =
        CrossMapTileController::gXOffset * float(gMapTileController->Balance().objRetrieveOffset); // to either side
    // A copy, because taking one away or sending new ones out changes `travellers` during the
    // loop.
    const std::vector<Ref<CrossMoveObjParent>> all = travellers;
    for (const auto& one : all)
    {
        const float before = one->way;
        Move(*one, before + one->gMoveSpeed * time);
        // True in the one step that crosses the place: going from 7.9 to 8.1 passes 8, and the
        // next step begins beyond it.
        const auto passes = [&](float place) { return before <= place && one->way > place; };
        if (passes(checkWay))
            --gChunkObjCheckNum;
        // Measured in the direction of travel, so what is still on its way towards the camera
        // counts as negative and isn't taken away at the start.
        const bool isGone = Heading() * (one->object().position().x - gMapTileController->CameraX()) > seen;
        if (isGone)
            RetrieveObj(one);
        // A thing that leaves makes room under the limit, so this tries again even if nobody
        // passes `makeWay`.
        if (isGone || passes(makeWay))
            MakeMoveObj();
    }
}

void CrossMapTile::Move(CrossMoveObjParent& one, float way)
{
    one.way = way;
    vec3 place(Start() + Heading() * way, 0, 0);
    if (const auto board = dynamic_cast<CrossWaterFootBoard*>(&one))
        place.y = board->Height();
    one.object().setPosition(place);
    if (gCloverObj && cloverCarrier.get() == &one)
        gCloverObj->object().setPosition(place + vec3(0, Models().cloverYOffsetArr.at(gPoolActiveIdx), 0));
}

// The next ones, once the last ones are out of their way.
void CrossMapTile::MakeMoveObj()
{
    // Counts whole groups: with a limit of 3 groups of 4, a new one may come while 8 are
    // travelling, but with 9 it would make 13 and has to wait.
    const int all = int(travellers.size()) + gEachChunkObjCount;
    if (gChunkObjCheckNum > 0 || all > gMaxMakeObjCount * gEachChunkObjCount)
        return;
    // The rafts of a group line up behind the start at 0, -2, -4 and so on, one column apart.
    for (int i = 0; i < gEachChunkObjCount; ++i)
        Spawn(-CrossMapTileController::gXOffset * float(i));
}

void CrossMapTile::Spawn(float way)
{
    const auto one = Place(Models(), gPoolActiveIdx, 0)->get<CrossMoveObjParent>();
    one->SetMoveObj(gMoveObjDir, gMoveObjSpeed, Models(), gPoolActiveIdx);
    if (const auto cart = one->object().get<CrossNPCObj>())
        cart->SetMoveRotAttribute(gMoveObjDir, Models(), gPoolActiveIdx);
    travellers.push_back(one);
    ++gChunkObjCheckNum;
    if (const auto board = one->object().get<CrossWaterFootBoard>())
    {
        board->gYOffset = Models().modelPlayerYOffsetArr.at(gPoolActiveIdx);
        FootBoardCloverMake(one);
    }
    // Comes after the clover is made, so that raft and clover are both put in their place at once.
    Move(*one, way);
}

void CrossMapTile::FootBoardCloverMake(const Ref<CrossMoveObjParent>& board)
{
    if (!CloverMakeCheck())
        return;
    MakeClover(vec3(0));
    cloverCarrier = board;
}

void CrossMapTile::RetrieveObj(const Ref<CrossMoveObjParent>& one)
{
    // The clover rides on this one and has to go back with it.
    if (cloverCarrier == one)
        CloverRetrieve();
    // `one` must not refer to an element of `travellers` itself, since erasing shifts them and it
    // is still needed below. Travel passes one from its copy.
    std::erase(travellers, one);
    // Place has noted everything that travels, so this finds it and the result is used without a
    // check.
    const auto found =
        std::ranges::find_if(placed, [&](const Placed& thing) { return thing.thing.get() == &one->object(); });
    gMapTileController->GiveBack(found->model, found->thing);
    placed.erase(found);
}

Ref<CrossWaterFootBoard> CrossMapTile::BoardAt(float x, float reach) const
{
    Ref<CrossWaterFootBoard> nearest;
    for (const auto& one : travellers)
    {
        const float away = std::abs(one->object().position().x - x);
        if (away < reach)
        {
            // The reach shrinks to the best so far: with rafts 1.2 and 0.4 away and a reach of
            // 1.5, the second one replaces the first.
            reach = away;
            nearest = one->object().get<CrossWaterFootBoard>();
        }
    }
    return nearest;
}

} // namespace quillhaven

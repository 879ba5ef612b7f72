/*
 * Builds a piece from its shape table and moves it between its slot and the finger. A press sets
 * gIsPressing, a drag renews the finger's place, and PressAction reads both each frame; a release
 * asks the board to take the piece. The controller is known only after GridSpawn, so a piece has
 * to be dealt before it can be carried.
 */
#include "minigames/blockpuzzle/binary_grid.h"

#include <algorithm>

#include "engine/random.h"
#include "engine/world.h"
#include "minigames/blockpuzzle/binary_controller.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr float gStayScaleOffset = 0.47f; // in its slot

} // namespace

const LayoutClasses binaryGridClass{classOf<BinaryGrid>};

void BinaryGrid::GridSpawn(const BinaryBlockType::sBinaryGrid& shape, int kind, BinaryController& board)
{
    gController = &board;
    const auto& rows = shape.gridDataArr;
    const glm::ivec2 pivot{shape.horizontalPivot, shape.verticalPivot};
    // The pivot goes in first, whatever the table says at its place, so a piece has at least one
    // block.
    gBlockList = {{{0, 0}, {}}};
    for (int row = 0; row < int(rows.size()); ++row)
        for (int column = 0; column < int(rows[size_t(row)].size()); ++column)
            if (const glm::ivec2 cell{column, row}; rows[size_t(row)][size_t(column)] == 1 && cell != pivot)
                gBlockList.push_back({cell - pivot, {}});

    const float pitch = board.CellPitch();
    // A single row of three with its pivot at column 0 and a pitch of 104 puts the pivot at x =
    // -104.
    gPivotPos =
        pitch * vec3(float(pivot.x) - float(rows[0].size() - 1) / 2, float(rows.size() - 1) / 2 - float(pivot.y), 0);
    const bool hasClover = randomInt(0, 101) <= gBinaryGameData.first().cloverPercentage;
    // At most one block gets the clover; -1 matches no number.
    const int clover = hasClover ? randomInt(0, int(gBlockList.size())) : -1;
    for (int number = 0; Part & part : gBlockList)
    {
        part.block = board.gBlockPool.PoolCheck(number++ == clover ? BinaryBlock::gCloverNum : kind, &object());
        part.block->object().setPosition(gPivotPos + pitch * vec3(part.offset.x, -part.offset.y, 0));
    }
    object().setPosition(vec3(0));
    object().setScale(vec3(0));
    restart(motion, PressAction()); // it grows into its slot
}

void BinaryGrid::on_press(bool pressed)
{
    constexpr int rustle = 16;
    if (!pressed)
        return Drop();
    // A piece not yet dealt or already laid stops at the empty list, before the controller is
    // needed.
    if (gBlockList.empty() || !gController->IsReadyFor(*this))
        return;
    HVSoundManager::Instance()->StartSound(rustle);
    finger = touchEvents().current().at;
    gIsPressing = true;
    restart(motion, PressAction());
}

void BinaryGrid::on_drag(vec2)
{
    finger = touchEvents().current().at;
}

void BinaryGrid::Drop()
{
    constexpr int gGridSetSoundNum = 5, gGridReturnSoundNum = 448;
    // A release can also come when the piece was refused or taken away by GameOver; then there is
    // nothing to lay.
    if (!std::exchange(gIsPressing, false))
        return;
    finger = touchEvents().current().at;
    gController->CanSetDataCheck(nullptr, {});
    // The way back starts before the piece is laid, because laying the last one deals anew, and
    // the motion that GridSpawn starts must stand.
    restart(motion, PressAction());
    const bool isPlaced = gController->DataArrCheck(*this, CellBelow());
    HVSoundManager::Instance()->StartSound(isPlaced ? gGridSetSoundNum : gGridReturnSoundNum);
}

void BinaryGrid::GameOver()
{
    if (std::exchange(gIsPressing, false))
        restart(motion, PressAction());
}

vec2 BinaryGrid::FingerOn(const Object& plane) const
{
    return pixelToObject(finger, plane) - vec2(gBinaryGameData.first().blockLeftOffset * gController->CellPitch(), 0);
}

glm::ivec2 BinaryGrid::CellBelow() const
{
    // The middle of the piece belongs at the finger, so the pivot's distance from it is added at
    // full size, whatever the scale is just now.
    return gController->CellAt(FingerOn(gController->object()) + vec2(gPivotPos));
}

// To the finger while it is held, else to its slot.
Sequence BinaryGrid::PressAction()
{
    const vec3 from = object().position(), size = object().scale();
    const double moveTime = gBinaryGameData.first().blockMoveTime;
    // While held it goes on past moveTime with way at 1, so the piece sticks to the finger.
    // Halfway through a pick-up from the slot the scale is 0.735.
    for (double time = Time::frame; gIsPressing || time < moveTime; time += Time::frame)
    {
        const float way = float(std::min(time / moveTime, 1.));
        object().setPosition(glm::mix(from, gIsPressing ? vec3(FingerOn(*object().parent()), 0) : vec3(0), way));
        object().setScale(glm::mix(size, vec3(gIsPressing ? 1 : gStayScaleOffset), way));
        if (gIsPressing)
            gController->CanSetDataCheck(this, CellBelow());
        co_await nextFrame();
    }
    object().setPosition(vec3(0));
    object().setScale(vec3(gStayScaleOffset));
}

} // namespace quillhaven

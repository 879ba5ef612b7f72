#include "minigames/tower/tower_block.h"

#include <algorithm>

#include "engine/random.h"
#include "engine/ui/tween.h"
#include "engine/world.h"
#include "minigames/mini_game_balance.h"
#include "minigames/object_pool.h"
#include "minigames/step_rows.h"
#include "minigames/tower/tower_controller.h"

namespace quillhaven
{

namespace
{

using Kind = TowerBlock::eBlockStateType;

Kind KindOfStep()
{
    const s_TowerBlockProbability odds = RowOfStep(gTowerGameData.first().blockProbabilityList);
    std::vector<Kind> dice(size_t(odds.normalDice), Kind::NORMAL);
    dice.insert(dice.end(), size_t(odds.cloverDice), Kind::CLOVER);
    dice.insert(dice.end(), size_t(odds.boomDice), Kind::BOOM);
    return anyOf(dice);
}

// More and more widths are possible from step to step.
std::vector<int> NormalRandomIdx()
{
    std::vector<int> widths;
    for (const s_TowerBlockNormalRanData& row : gTowerGameData.first().normalRanDataList)
        if (row.minStep <= CurrentPlayStep())
            for (const int width : row.normalIdxList)
                if (std::ranges::find(widths, width) == widths.end())
                    widths.push_back(width);
    return widths;
}

} // namespace

const LayoutClasses towerBlockClass{classOf<TowerBlock>};

void TowerBlock::Retrieve()
{
    gIsMovingBlock = false;
    object().setAngles(vec3(0));
    gOriginalPool->GiveBack(&object());
}

// --- Looks and widths

void TowerBlock::SetBlockSizePos(const Object& looks, size_t shown)
{
    constexpr float gBlockDefaultSize = 4;
    for (size_t i = 0; i < looks.childCount(); ++i)
        looks.child(i)->setActive(i == shown);
    const auto picture = looks.child(shown)->get<Sprite>();
    gBlockSizeX = float(picture->width) * picture->object().scale().x;
    gMaxRight = gTowerGameData.first().blockMaxX + (gBlockDefaultSize - gBlockSizeX) / 2;
}

void TowerBlock::SetStartBlockSize()
{
    SetBlockSizePos(object(), size_t(anyOf(NormalRandomIdx())));
}

void TowerBlock::ShowSelectBlock()
{
    for (size_t kind = 0; kind < COUNT; ++kind)
        object().child(kind)->setActive(kind == size_t(gBlockStateType));
    const bool isDouble = gBlockStateType == CLOVER && gTowerController->IsDoubleClover();
    SetBlockSizePos(Looks(), gBlockStateType == NORMAL ? size_t(anyOf(NormalRandomIdx())) : size_t(isDouble));
    if (gBlockStateType == BOOM)
        Looks().child(0)->child(0)->setActive(true);
    ScaleTween::begin(Looks(), 0.1, vec3(1));
}

void TowerBlock::BoomEffectDestroy()
{
    object().child(BOOM)->child(0)->child(0)->setActive(false);
}

// --- It slides

void TowerBlock::SpawnBlock(eBlockDirType dir, const Ref<TowerController>& controller)
{
    Spawn(dir, controller, KindOfStep(), RowOfStep(gTowerGameData.first().blockPropertiesDataList));
}

void TowerBlock::SpawnTutorialBlock(eBlockDirType dir, const Ref<TowerController>& controller, size_t tutorialIdx)
{
    const s_TowerGameData& table = gTowerGameData.first();
    Spawn(dir, controller, Kind(table.tutorialDataList.at(tutorialIdx).tutoBlock), table.blockPropertiesDataList.at(0));
}

void TowerBlock::Spawn(eBlockDirType dir, const Ref<TowerController>& controller, eBlockStateType kind,
                       const s_TowerBlockPropertiesData& speeds)
{
    gTowerController = controller;
    gBlockDirType = dir;
    gBlockStateType = kind;
    gSpeed = kind == BOOM ? speeds.boomSpeed : speeds.blockSpeed;
    gIsMovingBlock = true;
    ShowSelectBlock();
    object().setScale(vec3(gTowerGameData.first().blockScale));
    object().setPosition({dir == RIGHT ? -gMaxRight : gMaxRight, 0, 0});
    start(CoMove());
}

Sequence TowerBlock::CoMove()
{
    while (true)
    {
        co_await nextFrame();
        const float way = gSpeed * gTowerGameData.first().blockScale * float(Time::frame);
        const float x = object().position().x + (gBlockDirType == RIGHT ? way : -way);
        object().setPosition({std::clamp(x, -gMaxRight, gMaxRight), 0, 0});
        if (std::abs(x) >= gMaxRight)
            gBlockDirType = x > 0 ? LEFT : RIGHT;
    }
}

void TowerBlock::Duck()
{
    ScaleTween::begin(Looks(), 0.05, {1.04, 0.84, 1});
}

// --- It is dropped

void TowerBlock::SetBlock()
{
    stopSequences();
    gIsMovingBlock = false;
    Looks().setScale({1.1, 0.74, 1});
    ScaleTween::begin(Looks(), 0.2, vec3(1));
}

void TowerBlock::FallBlock(bool isRight)
{
    stopSequences();
    gIsMovingBlock = false;
    ScaleTween::begin(Looks(), 0.1, vec3(1));
    start(CoFallBlock(isRight ? -1 : 1));
}

Sequence TowerBlock::CoFallBlock(float side)
{
    constexpr double length = 5, turning = 0.35;
    for (double time = 0; time < length; time += Time::frame)
    {
        const vec3 way(0, gSpeed / 5 * float(Time::frame), 0);
        object().setWorldPosition(object().worldPosition() - way);
        object().setAngles({0, 0, 90 * side * std::min(float(time / turning), 1.f)});
        co_await nextFrame();
    }
    gTowerController->DelFallBlock(this);
}

} // namespace quillhaven

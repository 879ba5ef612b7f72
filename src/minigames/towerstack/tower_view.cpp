#include "minigames/towerstack/tower_view.h"

#include <algorithm>
#include <cmath>

#include "core/game_res_manager.h"
#include "engine/random.h"
#include "engine/ui/tween.h"
#include "engine/world.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

void ShowBlockEffect(const std::string& name, const Ref<Object>& at, float x, float y)
{
    constexpr double longest = 1;
    const auto effect =
        instantiate(GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, name), at);
    effect->setWorldPosition(at->parent()->toWorld({x, y, 0}));
    effect->destroyAfter(longest);
}

} // namespace

const LayoutClasses towerViewClasses{classOf<TowerView>, classOf<HVTowerCameraController>};

// --- The camera

void HVTowerCameraController::describe(Class<HVTowerCameraController> c)
{
    using T = HVTowerCameraController;
    c.fields<&T::upSpeed, &T::movementYOffset>();
}

void HVTowerCameraController::ReturnToStart(float speed)
{
    downSpeed = speed;
    shouldResetPosition = true;
}

void HVTowerCameraController::TowerGameReplay()
{
    shouldResetPosition = false;
    setEnabled(false);
    const vec3 place = object().position();
    PositionTween::begin(object(), 1, {place.x, std::min(initialPosition.y, -followed->position().y), place.z})
        .onFinish = {callOf(this, &HVTowerCameraController::CamReplayMoveEnd)};
}

void HVTowerCameraController::on_update()
{
    vec3 place = object().position();
    if (shouldResetPosition)
    {
        place.y = std::min(place.y + float(Time::frame) * downSpeed, initialPosition.y);
        shouldResetPosition = place.y < initialPosition.y;
    }
    else if (followed)
    {
        const float sunk = place.y - float(Time::frame) * upSpeed;
        if (-sunk > followed->position().y - movementYOffset)
            return;
        place.y = sunk;
    }
    object().setPosition(place);
}

// --- The tower

void TowerView::describe(Class<TowerView> c)
{
    using T = TowerView;
    c.fields<&T::blockBase, &T::blockPrefabPrimary, &T::blockPrefabSecondary, &T::blockSnapOffset, &T::blockParent,
             &T::dust, &T::sparks, &T::backImg>();
    c.field<&T::towerCam>("scene");
}

void TowerView::on_update()
{
    constexpr float highest = 100;
    constexpr Color byDay{0.64f, 0.85f, 0.94f, 1}, amongStars{0.14f, 0.16f, 0.38f, 1};
    const float height = -towerCam->object().position().y;
    backImg->color = blend(byDay, amongStars, std::clamp(height / highest, 0.f, 1.f));
}

void TowerView::GameReadyAction(PlayType type, int blockCount)
{
    constexpr float atOnce = 100;
    const bool goesOn = type == Continued && blockCount > 0;
    TearDown(goesOn ? blockCount : 1);
    isGameOver = false;
    createNewBlock();
    if (!goesOn)
        return towerCam->ReturnToStart(atOnce);
    towerCam->TowerGameReplay();
    ScoreValue(totalScore());
}

void TowerView::TearDown(int floorsToKeep)
{
    if (floors.empty())
        floors.push_back(blockBase);
    if (activeBlock && activeBlock != floors.back())
        activeBlock->object().destroy();
    while (totalScore() > floorsToKeep)
    {
        floors.back()->object().destroy();
        floors.pop_back();
    }
}

Ref<HVBlockProperties> TowerView::MakeBlock(int floor)
{
    const auto block = instantiate(floor % 2 == 1 ? blockPrefabPrimary : blockPrefabSecondary, blockParent);
    return block->get<HVBlockProperties>();
}

void TowerView::createNewBlock()
{
    activeBlock = MakeBlock(totalScore());
    activeBlock->LookLike(Top());
    Object& block = activeBlock->object();
    const auto movement = block.get<HVBlockMovement>();
    movement->maxMovementRight += activeBlock->getOriginalSize() - activeBlock->getWidth();
    movement->speed = blockSpeed;
    movement->direction = randomInt(0, 2) == 0 ? -1 : 1;
    movement->shouldMove = true;
    block.setPosition(
        {movement->direction < 0 ? movement->maxMovementLeft : movement->maxMovementRight, float(totalScore()), 0});
    towerCam->followed = block;
    if (blockAlphaSpeed > 0)
        AlphaTween::begin(block, blockAlphaSpeed, 0).repeat = Tween::Repeat::PingPong;
}

void TowerView::PlayTouchTowerGame()
{
    if (isGameOver)
        return;
    activeBlock->object().get<HVBlockMovement>()->shouldMove = false;
    if (blockAlphaSpeed > 0)
        AlphaTween::begin(activeBlock->object(), 0.1, 1);
    if (activeBlock->Left() > Top().Right() || activeBlock->Right() < Top().Left())
        return OnGameOverAction(false);
    Land();
    ScoreValue(totalScore()); // may end the game
    if (!floorOver)
        createNewBlock();
}

void TowerView::Land()
{
    constexpr int wood = 123;
    constexpr float perfectPitch = 1.5f;
    const HVBlockProperties& below = Top();
    const float left = activeBlock->Left(), right = activeBlock->Right();
    const float middle = (below.Left() + below.Right()) / 2, height = float(totalScore());
    const bool isPerfect = std::abs(left - below.Left()) <= blockSnapOffset;
    HVSoundManager::Instance()->StartSound(wood, isPerfect ? perfectPitch : 1);
    if (isPerfect)
    {
        activeBlock->object().setPosition({below.Left(), height, 0});
        ShowBlockEffect("Eff_Damaged", sparks, middle, height + 0.5f);
    }
    else
    {
        if (left < below.Left())
            CutOff(left, below.Left());
        if (right > below.Right())
            CutOff(below.Right(), right);
        activeBlock->Keep(std::max(left, below.Left()), std::min(right, below.Right()));
    }
    ShowBlockEffect("Eff_DownDust", dust, middle, height);
    floors.push_back(activeBlock);
}

void TowerView::CutOff(float from, float to)
{
    const auto piece = MakeBlock(totalScore());
    piece->LookLike(*activeBlock);
    piece->object().setPosition(activeBlock->object().position());
    piece->Keep(from, to);
    piece->Fall();
}

void TowerView::OnGameOverAction(bool overFloor)
{
    constexpr float comfortable = 6;
    isGameOver = true;
    if (!overFloor)
        activeBlock->Fall();
    towerCam->ReturnToStart(comfortable);
    TowerGameEnd(overFloor);
}

} // namespace quillhaven

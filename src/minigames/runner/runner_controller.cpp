#include "minigames/runner/runner_controller.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "engine/random.h"
#include "engine/ui/keys.h"
#include "engine/world.h"
#include "minigames/mini_game_balance.h"
#include "minigames/runner/runner_mini_game.h"
#include "minigames/runner/runner_sky_box.h"

namespace quillhaven
{

namespace
{

constexpr float groundSize = 8;

ObjectPool PoolOf(const std::string& name, const Ref<Object>& home)
{
    return {GameResManager::Instance()->LoadObjectAssetBundle_Sub(e_ResourceType::MINIGAME, "Runner", name), home};
}

} // namespace

const LayoutClasses runnerControllerClass{classOf<RunnerController>};

void RunnerController::describe(Class<RunnerController> c)
{
    using T = RunnerController;
    c.fields<&T::gRunnerPlayer, &T::gSkyBox, &T::scenery, &T::gMoveGroupTrf, &T::gPoolTrf>();
}

void RunnerController::Init(RunnerMiniGame& game)
{
    constexpr int gInitMakeCount = 7;
    if (!gRunnerMiniGame)
    {
        const s_RunnerGameData names;
        gGroundPool = PoolOf(names.groundNameList.front(), gPoolTrf);
        gObstaclePool = PoolOf(names.obstacleNameList.front(), gPoolTrf);
    }
    gRunnerMiniGame = &game;
    MoveTo(0);
    gSkyBox->Begin();
    gRunnerPlayer->MakeChar();
    for (int i = 0; i < gInitMakeCount; ++i)
        SetGround();
}

void RunnerController::ExitBtnClick()
{
    stopSequences();
    gRunnerPlayer->ExitBtnClick();
    while (!gActiveGroundList.empty())
        RetrieveGround();
}

// --- The strip

void RunnerController::MoveTo(float way)
{
    moved = way;
    gMoveGroupTrf->setPosition({-moved, 0, 0});
    for (const auto& layer : scenery)
        layer->Pass(moved);
}

void RunnerController::SetGround()
{
    const vec3 place = gActiveGroundList.empty() ? vec3(-groundSize, 0, 0) // behind the runner
                                                 : gActiveGroundList.back().ground->position() + vec3(groundSize, 0, 0);
    Ground& piece = gActiveGroundList.emplace_back();
    piece.ground = gGroundPool.Take(gMoveGroupTrf);
    piece.ground->setPosition(place);
    if (place.x > groundSize && randomInt(0, 2) == 1)
        SetObstacle(piece);
}

void RunnerController::SetObstacle(Ground& piece)
{
    piece.obstacle = gObstaclePool.Take(piece.ground);
    piece.obstacle->setPosition({randomFloat(-groundSize / 2, groundSize / 2), 0, 0});
}

void RunnerController::RetrieveGround()
{
    const auto& [ground, obstacle] = gActiveGroundList.front();
    if (obstacle)
        gObstaclePool.GiveBack(obstacle);
    gGroundPool.GiveBack(ground);
    gActiveGroundList.pop_front();
}

// --- The run

void RunnerController::StartGame()
{
    gRunnerPlayer->ChangePlayerState(RunnerPlayer::RUN);
    start(Move());
}

Sequence RunnerController::Move()
{
    constexpr float runs = 5, drifts = 1, eachSecond = 0.05f; // units a second, and how that grows
    for (;;)
    {
        const float speed = gRunnerPlayer->IsSlow() ? drifts : runs + eachSecond * gRunnerMiniGame->PlayedTime();
        const float before = moved;
        MoveTo(moved + speed * float(Time::frame));
        if (int(moved / groundSize) > int(before / groundSize))
            gRunnerMiniGame->GameScore(1);
        if (FromRunner(*gActiveGroundList.front().ground) < -2 * groundSize)
        {
            RetrieveGround();
            SetGround();
        }
        if (IsHit())
        {
            gRunnerMiniGame->Stumble();
            co_return;
        }
        co_await nextFrame();
    }
}

float RunnerController::FromRunner(const Object& thing) const
{
    return gMoveGroupTrf->parent()->toLocal(thing.worldPosition()).x;
}

bool RunnerController::IsHit() const
{
    constexpr vec3 size{0.5f, 0.8f, 1}; // slimmer than it looks
    return std::ranges::any_of(gActiveGroundList, [&](const Ground& piece) {
        return piece.obstacle && Overlap(gRunnerPlayer->Body(), {{FromRunner(*piece.obstacle), size.y / 2, 0}, size});
    });
}

void RunnerController::GameOver()
{
    stopSequences();
    gRunnerPlayer->stopSequences();
}

// --- What the player does

void RunnerController::on_press(bool pressed)
{
    if (!gRunnerPlayer->IsRunning())
        return;
    if (pressed)
    {
        gRunnerPlayer->Duck();
        restart(rest, Rest());
        return;
    }
    const bool wasTap = rest.lasts();
    rest.stop();
    gRunnerPlayer->ChangePlayerState(wasTap ? RunnerPlayer::JUMP : RunnerPlayer::RUN);
}

Sequence RunnerController::Rest()
{
    co_await seconds(0.2);
    gRunnerPlayer->ChangePlayerState(RunnerPlayer::DRIFT);
}

void RunnerController::on_update()
{
    if (!gRunnerPlayer->IsRunning())
        return;
    if (keyPressed('q'))
        gRunnerPlayer->ChangePlayerState(RunnerPlayer::JUMP);
    if (keyPressed('w'))
        gRunnerPlayer->ChangePlayerState(RunnerPlayer::DRIFT);
    if (keyReleased('w'))
        gRunnerPlayer->ChangePlayerState(RunnerPlayer::RUN);
    if (keyPressed('z') || keyPressed('x'))
        gSkyBox->ChangeNextCube();
}

} // namespace quillhaven

// The strip that the runner runs on: ground pieces with something in the way on some of them. It moves, not the runner,
// and what lies behind comes back ahead.
#pragma once

#include <deque>

#include "engine/ui/touch_events.h"
#include "minigames/object_pool.h"
#include "minigames/runner/runner_player.h"

namespace quillhaven
{

class RunnerMiniGame;
class RunnerScenery;
class RunnerSkyBox;

class RunnerController : public Touchable
{
public:
    Ref<RunnerPlayer> gRunnerPlayer;

    void Init(RunnerMiniGame&);
    void StartGame();
    void GameOver();
    void ExitBtnClick();

    void on_press(bool) override;
    void on_update() override; // keys

    static void describe(Class<RunnerController>);

private:
    struct Ground
    {
        Ref<Object> ground, obstacle; // none on some
    };

    void MoveTo(float way);
    void SetGround();
    void RetrieveGround();
    void SetObstacle(Ground&);
    bool IsHit() const;
    float FromRunner(const Object&) const;
    Sequence Move();
    Sequence Rest();

    Ref<RunnerMiniGame> gRunnerMiniGame;
    Ref<RunnerSkyBox> gSkyBox;
    std::vector<Ref<RunnerScenery>> scenery;
    Ref<Object> gMoveGroupTrf, gPoolTrf;
    ObjectPool gGroundPool, gObstaclePool;
    std::deque<Ground> gActiveGroundList; // from the left
    float moved = 0;
    Running rest; // a finger rests
};

} // namespace quillhaven

// A run through the country: each piece of ground is a point, and whoever stumbles has run enough.
#pragma once

#include "minigames/minute_play.h"
#include "minigames/runner/runner_controller.h"

namespace quillhaven
{

class UIPanelRunnerMiniGame : public MinutePlay
{
public:
    static void describe(Class<UIPanelRunnerMiniGame>);
};

class RunnerMiniGame : public MiniGameBase
{
public:
    Ref<RunnerController> gRunnerController;

    void StartUI() override;
    void StartGame() override { gRunnerController->StartGame(); }
    void GameScore(int points) override { Screen()->UpdateScore(points); }
    void EndGame() override { gRunnerController->GameOver(); }
    void ExitBtnClick() override;

    void Stumble();
    float PlayedTime() const { return Screen()->PlayedTime(); }

    static void describe(Class<RunnerMiniGame>);

private:
    Ref<UIPanelRunnerMiniGame> Screen() const { return object().getAbove<UIPanelRunnerMiniGame>(); }
};

} // namespace quillhaven

// The sandwich stand: as many right sandwiches as a minute allows.
#pragma once

#include "minigames/minute_play.h"
#include "minigames/sandwich/sandwich_controller.h"

namespace quillhaven
{

class UIPanelSandwichMiniGame : public MinutePlay
{
public:
    static void describe(Class<UIPanelSandwichMiniGame>);
};

class SandwichMiniGame : public MiniGameBase
{
public:
    Ref<SandwichController> gSandwichController;

    void StartUI() override;
    void StartGame() override { gSandwichController->Open(true); }
    void GameScore(int points) override;
    void EndGame() override;
    void ExitBtnClick() override;

    static void describe(Class<SandwichMiniGame>);
};

} // namespace quillhaven

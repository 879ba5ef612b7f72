// The chosen heroes run across the screen. Their stage begins once they are through and the server knows of them.
#pragma once

#include <optional>
#include <vector>

#include "dungeon/dungeon_requests.h"
#include "engine/classes.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelDGStartStageAniScript : public HVUIPanelInterface
{
public:
    void StartUIPanelDGStageStartAni(std::vector<int> heroes, const std::string& ground, Pending<EnteredStage>);
    void EnterFailed();   // the server hasn't let them in
    void BlockObjClick(); // the player has seen enough

    void AndroidBackBtnClick() override { BlockObjClick(); }
    void SystemCloseCall() override { EnterFailed(); }
    void on_hidden() override { Arrive(); }

    static void describe(Class<UIPanelDGStartStageAniScript>);

private:
    Sequence StartStage(std::vector<int> heroes, Pending<EnteredStage>);
    void Arrive();
    Sequence Run(std::vector<int> heroes);
    Sequence Stumble();
    Sequence SweepBanner();
    void Gather(const std::vector<int>& heroes);

    bool isSkipped = false;
    std::optional<EnteredStage> awaited; // the server has let them in, and they still run
    Ref<Object> blockSprite, startGroup, dungeonStartLabel;
    Ref<Sprite> backSprite;                           // the ground on which they run
    Ref<Object> stageStartCharGroup, charActionGroup; // the heroes, and the last of many: that one stumbles
    Running show, run;
};

} // namespace quillhaven

// What a play of a mini-game has brought: its clovers and points, a new best perhaps, and how far they lead to the next
// prize.
#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace engine
{
class ScaleTween;
}

namespace quillhaven
{

class StepPrizeBoard;

class UIPanelMiniGameResultAll : public HVUIPanelInterface
{
public:
    std::function<void()> gConfirmDelegate; // called once, when the player has seen it all

    // `extraScore`: for missions; `bestScore`: before this play.
    void StartUI(int clover, int score, int extraScore, int bestScore);

    bool IsSeen() const { return gIsAniEnd; } // the player may go on

    void ExitBtnClick() override { ConfirmBtnClick(); }
    void SystemCloseCall() override { ExitUI(); }

    static void describe(Class<UIPanelMiniGameResultAll>);

private:
    struct sResultLabelGroup // a row: what it counts, and how much
    {
        Ref<Object> obj;
        Ref<Label> numberLabel, localLabel;

        static void describe(Class<sResultLabelGroup>);
    };

    void ShowRows();
    void ShowEventState(bool isOn);
    void MakeAvatar(const std::string& animation);
    Sequence Play(int clover, int score, int extraScore, int bestScore);
    Sequence Count(Ref<Label> label, int target);
    Sequence CoBestScoreRenew();
    Sequence CoProgressBar(int total);
    void ConfirmBtnClick();
    void ExitUI();

    float gAniTime = 1, gProgressAnitime = 0.5; // seconds
    std::string gDefaultAniName, gNewRecordAniName;
    int gScoreAniSoundNum = 0, gNewRecordSoundNum = 0;

    std::vector<sResultLabelGroup> gResultLabelGroupList;
    Ref<Label> gTotalScoreLabel;
    Ref<Button> gConfirmBtn;
    Ref<Object> gCharParentTrf, gEventEndCheckObj;
    Ref<ScaleTween> gNewRecordObj;
    Ref<StepPrizeBoard> prizes; // while the event runs
    Ref<Object> gCustomCharObj, gBestParticleObj;
    bool gIsAniEnd = true;
};

} // namespace quillhaven

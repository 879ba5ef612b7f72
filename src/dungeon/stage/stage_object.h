// A stage as the player sees it: its scene, what is told beside it, and what a touch does. The record of its slot says
// how it stands, and the stage shows that; nothing is kept twice. Each board has its own kind of stages, see
// board_stages.h, and the place in the town where heroes fight is one, too.
#pragma once

#include <functional>

#include "dungeon/stage/stage_scene.h"

namespace quillhaven
{

class UIPanelHVCashPopupScript;
enum class eCouponItem;

constexpr int trailIsOver = 71084; // tells why nobody sets out any more

class StageObject : public Component
{
public:
    int boardIndex = 0, slotIndex = 0;
    e_StagePlay stageNowPlayType = e_StagePlay::None; // what is shown; None: the slot has held no stage yet
    Ref<StageScene> scene;
    std::function<void(e_StagePlay)> PlayChanged; // the board's shortcut to the stage follows it

    const s_UserDungeonStageData& UserStageData() const; // of its slot
    const s_DungeonStageData& StageData() const;

    void StageUpdate();                                   // shows how the stage stands now
    void StageStartMove();                                // the party walks in; then StageUpdate
    void AccidentPlayUpdate(int accident);                // one has begun; -1: it is over
    void ServerAccidentCallBack(const s_RewardItemData&); // what the player's help has brought; None: nothing
    void HideMonsters() { scene->HideMonsters(); }        // until the boss has entered
    virtual void HideInfo() {}                            // heroes are about to set out: nothing is told of the stage

    void StageClick();                        // the player touches it: does what the stage waits for
    void CompleteBtnClick();                  // asks for cash to end the way at once
    void CouponBtnClickCallback(eCouponItem); // ends it so
    void CashPopupCheck();                    // a question for cash has come to nothing
    int CompletePrice() const;                // of the rest of the way, in cash

    void on_update() override;

    static void describe(Class<StageObject>);

protected:
    // What the kinds do in their own way. Scenes, times, accidents and payments are the same for all.
    virtual int StageTypeIndex() const { return StageData().stageTypeIndex; } // which scene it has
    virtual void ShowPlace(const std::string& /*stageMainPrefab*/) {}         // what the scene stands on
    virtual void ShowPlay() {}                                                // what is told beside the scene
    virtual void ShowTime(int /*secondsLeft*/) {}                             // of the way, or of the delay
    virtual void ShowChest(const s_UserDungeonStageData&) {}                  // with its rates. Unless it stands there
    virtual void HideChest() {}

    virtual bool ComesToFront() { return true; } // false: a touch only brought it there
    virtual void ReadyClick() {}                 // boards have a button to enter a stage
    virtual void PlayingClick() {}
    virtual void SucceededClick() {} // a chest on a board is touched itself
    virtual void FailedClick() {}
    virtual void HelpParty();

    bool TakesTouch();                // and sounds so
    void EnterStage(int requirement); // the player chooses who goes

private:
    e_StagePlay PlayNow() const;
    void StageAniPlayByType(e_StagePlay);
    Sequence EnableOnclick();
    Sequence CharMoveEnd(double way);
    Sequence AccActionAniEnd();
    void AskForCash(bool isDelay);
    void CashPopupDungeonStageCallBack(bool isDelay);
    void CashPopupCloseCallBack() { cashPopup = nullptr; }

    bool clickCheck = false; // touches are taken
    bool startAni = false;   // the party walks in
    Running steps;           // what it does until then
    int shownTime = -1;
    Ref<UIPanelHVCashPopupScript> cashPopup; // while it asks for this stage
};

} // namespace quillhaven

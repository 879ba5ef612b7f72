// The stages on the four kinds of boards. A board's screen makes one for each of its slots:
//
//     const auto stage = addChild(stageGroup, HVDGStagePrefabNew::prefab)->get<HVDGStagePrefabNew>();
//     stage->StartHV_DGStagePrefab(nowBoardIndex, slot);
//     stage->StageUpdate();
#pragma once

#include "dungeon/stage/hv_dg_stage_info_prefab.h"
#include "dungeon/stage/stage_object.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class StageRewardBoxAniScript;

class BoardStage : public StageObject
{
public:
    Ref<HVDGStageInfoPrefab> infoPrefab;

    void StartHV_DGStagePrefab(int board, int slot); // an empty place, until StageUpdate
    void HideInfo() override;
    void PlaySound() const; // of how it stands: music stops for whoever needs help

    static void describe(Class<BoardStage>);

protected:
    struct Kind
    {
        int guide = 0;        // the board from which the user guide leads on
        int lesson = 0;       // the kind of tutorial that waits for the end of an expedition there
        bool isHeard = false; // when it is in front
    };
    explicit BoardStage(Kind kind) : kind(kind) {}

    void ShowPlace(const std::string& stageMainPrefab) override;
    void ShowPlay() override;
    void ShowTime(int secondsLeft) override;
    void ShowChest(const s_UserDungeonStageData&) override;
    void HideChest() override;
    bool ComesToFront() override;
    void PlayingClick() override;
    void SucceededClick() override;
    void FailedClick() override;

    virtual void SetPlace(const std::string& name, const std::string& folder);
    virtual void GoOn();                                                     // after the party has failed
    virtual int Requirement() const { return UserStageData().requireIndex; } // of who may go
    void OfferToEnd(bool shown);                                             // the way, at once

    Ref<Object> mainModelGroup, rewardBoxPosition;
    Ref<StageRewardBoxAniScript> rewardBoxAniPanel;

private:
    void ReadyBtnClick();
    void InfoCompleteClick();

    const Kind kind;
    std::string place; // what the scene stands on
};

// One beside the other, in a list that brings one of them to the front
class HVDGStagePrefabNew : public BoardStage
{
public:
    static constexpr const char* prefab = "Prefabs/Q_UI_Prefabs/UI_NewDungeon/HVDGStagePrefabNew";

    HVDGStagePrefabNew() : BoardStage({.guide = 1, .isHeard = true}) {}

    static void describe(Class<HVDGStagePrefabNew>);

private:
    void PlayingClick() override;
};

// Three at a time
class HVDGStageThreePrefabNew : public BoardStage
{
public:
    static constexpr const char* prefab = "Prefabs/Q_UI_Prefabs/UI_NewDungeon/HVDGStageThreePrefabNew";

    HVDGStageThreePrefabNew() : BoardStage({.guide = 3, .lesson = 63}) {}

    static void describe(Class<HVDGStageThreePrefabNew>);
};

class HVDGStageMagicPrefabNew : public HVDGStageThreePrefabNew
{
public:
    static constexpr const char* prefab = "Prefabs/Q_UI_Prefabs/UI_NewDungeon/HVDGStageMagicPrefabNew";

    static void describe(Class<HVDGStageMagicPrefabNew>);
};

// Floor by floor: the slot is the floor. Who has failed there may go on for cash.
class HVDGStageFourPrefabNew : public BoardStage
{
public:
    static constexpr const char* prefab = "Prefabs/Q_UI_Prefabs/UI_NewDungeon/HVDGStageFourPrefabNew";

    std::function<void()> StageSuccessRewardEnd; // its rewards are taken: the board moves on to the next floor

    HVDGStageFourPrefabNew() : BoardStage({.isHeard = true}) {}

    static void describe(Class<HVDGStageFourPrefabNew>);

private:
    void ShowPlay() override;
    void ShowChest(const s_UserDungeonStageData&) override;
    void SetPlace(const std::string& name, const std::string& folder) override;
    void GoOn() override { ContinuPopup(); }
    int Requirement() const override { return 0; }
    void ContinuPopup();
    void ContinuPopupOk();
    void ContinuPopupCancel();

    Ref<TextureView> mainBackTexture;
    bool needsHelp = false;
};

} // namespace quillhaven

// The four kinds of boards that have a screen.
#pragma once

#include <map>

#include "dungeon/screens/board_panel.h"

namespace engine
{
class ScrollView;
}

namespace quillhaven
{

class DgBoardStageShotcutScript;

// A row of stages: one is in the middle, the others are a swipe or a touch away.
class UIPanelDungeonBordMainScript : public BoardPanel
{
public:
    UIPanelDungeonBordMainScript();

    bool StageTouched(StageObject&) override;
    bool IsInView(const StageObject&) const override;
    void BoardStageShotcutClick(int slot);

    void StartStageMoveUpdate(int slot) override;
    void on_create() override;

    static void describe(Class<UIPanelDungeonBordMainScript>);

private:
    void ShowStages(bool isOther) override;
    int SlotInFront() const override;
    void MakeStages();
    void MakeShortcuts(int count);
    void IntoCountLabelUpdate();
    void CenterOn(Object& stage);
    void CenterOnChildFinished(Object& stage);
    void LeftArrowClick() { BoardStageShotcutClick(SlotInFront() - 1); }
    void RightArrowClick() { BoardStageShotcutClick(SlotInFront() + 1); }

    Ref<ScrollView> scrollView;
    Ref<Object> stageGroup, stageShotcutGroup, leftArrowBtn, rightArrowBtn;
    Ref<Label> stageIntoCountLabel, bottomLabel;
    std::map<int, Ref<Object>> rows; // of stages, by board: they are kept
    std::vector<Ref<DgBoardStageShotcutScript>> shortcuts;
    Ref<BoardStage> centerStageObj;
};

// Three stages at places of a map.
class UIPanelDungeonBoardTypeThree : public BoardPanel
{
public:
    UIPanelDungeonBoardTypeThree();

    static void describe(Class<UIPanelDungeonBoardTypeThree>);

protected:
    explicit UIPanelDungeonBoardTypeThree(Kind kind) : BoardPanel(kind) {}

private:
    void ShowStages(bool isOther) override;
    void MakeStages();

    std::vector<Ref<Object>> stageParent; // their places
};

class UIPanelDungeonBoardTypeMagic : public UIPanelDungeonBoardTypeThree
{
public:
    UIPanelDungeonBoardTypeMagic();

    static void describe(Class<UIPanelDungeonBoardTypeMagic>);
};

// Five floors, one at a time: the next one comes into sight when the rewards of the last are taken.
class UIPanelDungeonBoardTypeFour : public BoardPanel
{
public:
    UIPanelDungeonBoardTypeFour();

    void on_hidden() override;

    static void describe(Class<UIPanelDungeonBoardTypeFour>);

private:
    void ShowStages(bool isOther) override;
    int SlotInFront() const override; // the floor that is shown
    bool MayLeave() const override;
    Ref<BoardStage> MakeFloor(int floor);
    void FloorSpriteUpdate();
    void StageDownChange();
    Sequence StageMove();
    void EndStageMove();

    Ref<Object> stageGroup, stageMoveEff;
    std::vector<Ref<Sprite>> floorSprite;
};

} // namespace quillhaven

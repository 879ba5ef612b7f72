// Follow the leader: who is met joins the line, which must run into nothing. When all have joined, others come and more
// stands in the way.
#pragma once

#include "engine/layout.h"
#include "minigames/mini_game_base.h"

namespace quillhaven
{

class UITailCatch;

class TailCatch : public MiniGameBase
{
public:
    enum Direction
    {
        Up,
        Down,
        Left,
        Right,
    };
    using Cell = glm::ivec2; // column and row, from the lower left

    // Somebody or something on the field.
    struct s_GroundCharInfo
    {
        Cell blockIdx{0};
        vec2 at{0}; // where it is just now
        Ref<Object> charObj, figure;
        Ref<Object> markerEff = {};          // over whoever can be caught
        int groundCharIndex = 0, objIdx = 0; // its row in the tables of people or of things
    };

    static constexpr int areaResolutionX = 10, areaResolutionY = 8;

    void SetUI(UITailCatch&);
    void Reset() override;
    void StartTailCatch(); // the field is ready, and everybody waits
    void StartGame() override;
    void EndGame() override;
    void ExitBtnClick() override;
    void TailCut(); // half of the line leaves

    void Turn(Direction);
    Direction Heading() const { return snakeDirection; }
    bool CanStepTo(Cell) const;
    bool IsNear() const; // to the cell that the leader goes to: a turn is meant for the next one
    bool IsRunning() const { return gameStarted && !gameOver; }
    bool IsOver() const { return gameOver; }
    const std::vector<Cell>& Snake() const { return snakeCoordinates; } // from the leader on
    const std::vector<s_GroundCharInfo>& Standing() const { return groundCharInfoList; }
    vec3 LeaderPlace() const { return tailCharList.front().charObj->worldPosition(); }

    void on_update() override;

    static vec2 WayOf(Direction);
    static Direction DirectionOf(vec2 way); // the nearest one
    static void describe(Class<TailCatch>);

private:
    void Gather();
    void InitializeSnake();
    Direction FindDirect() const;
    static void Face(const s_GroundCharInfo&, Direction);
    void TouchDrag();
    void StepOn();
    void MoveAll();
    void ApplyMaterials(); // what the leader has come to
    void Join(size_t standing);
    Sequence CoTimeRun();
    Sequence TailCutEnd(size_t remaining);
    Sequence CoGameOver();
    void NextTutorial(bool tailAdd);

    // What stands on the field, see tail_catch_ground.cpp
    Sequence GroundCharObjSet();
    std::vector<Cell> CellsWhere(bool (TailCatch::*)(Cell) const) const;
    bool CreatePos(Cell) const;
    bool CreateObjPos(Cell) const;
    void CreateChar(Cell);
    void CreateObj(Cell);
    static LayoutPtr ModelOf(const std::string& name);
    s_GroundCharInfo Stand(Cell) const;
    s_GroundCharInfo PutPerson(int character, Cell) const;
    void Place(const s_GroundCharInfo&) const;
    void ShowEffect(const std::string& name, vec2 at) const;
    static Ref<Object> AddEffect(const std::string& name, const Ref<Object>& person);
    void Clear(std::vector<s_GroundCharInfo>&);

    Ref<UITailCatch> tailCatchUI;
    Ref<Object> groundRoot;
    vec2 cellSize{0}; // on the screen
    std::string tailAddEff, tailCutEff, groundCharEff, groundCharActiveEff;
    std::string groundCharAniType1, groundCharAniType2, groundCharAniType4; // by the size of who waits
    std::string gameOverAni, timeOutGameOverAni;

    std::vector<Cell> snakeCoordinates, subSnakeCoordinates; // where the line goes, and went before the last step
    std::vector<s_GroundCharInfo> tailCharList;              // the leader first
    std::vector<s_GroundCharInfo> groundCharInfoList, groundObjInfoList;
    int cloverPos = -1; // its place among these; once for each wave
    bool hadClover = false;

    Direction snakeDirection = Right;
    vec2 firstFingerPosition{0};
    float gRunTime = 0, timeTmp = 0; // left, and since the way was blocked
    bool gameStarted = false, gameOver = true, timeOver = false;
    Running wave, time;
};

} // namespace quillhaven

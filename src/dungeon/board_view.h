// Who shows a board: its screen, or the place in the town where its heroes fight. The dungeon manager tells it what
// happens there.
#pragma once

namespace quillhaven
{

struct s_RewardItemData;

enum class e_BoardGauge
{
    Boss = 1,
    Daily,
};

class BoardView
{
public:
    virtual void StartStageMoveUpdate(int slot) = 0; // heroes set out: they walk in
    virtual void BoardStageUpdate(int slot) = 0;     // shows how the stage stands now
    virtual void StartBossStageUpdate(int slot) = 0; // the same, but the monsters hide until the boss has entered
    virtual void AccidentUpdate(int slot, int accident) = 0;                    // one has begun; -1: it is over
    virtual void ServerAccidentCallBack(int slot, const s_RewardItemData&) = 0; // what help has brought; None: nothing
    virtual void CloseCashPopup(int slot) = 0; // what it asked for has come about by itself

    virtual void StageBalloonDisable(int /*slot*/) {}
    virtual void GageEffMove(int /*slot*/, e_BoardGauge) {} // a result flies to its gauge
    virtual void UiGageCheck() {}                           // the gauges have changed

protected:
    ~BoardView() = default;
};

} // namespace quillhaven

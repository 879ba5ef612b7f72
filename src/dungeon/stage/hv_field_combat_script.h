// A stage in the town itself: heroes and monsters fight around its place, for all to see.
#pragma once

#include "dungeon/board_view.h"
#include "dungeon/stage/stage_object.h"

namespace quillhaven
{

class FieldCombatHud;
class FieldCombatRewardBox;

class HVFieldCombatScript : public StageObject, public BoardView
{
public:
    void StartHV_DGStagePrefab(int board);
    void OnClickFieldCombatZone(); // a touch of its place, or of what floats over it
    bool IsOfASeason() const;

    void StartStageMoveUpdate(int) override { StageStartMove(); }
    void BoardStageUpdate(int) override { StageUpdate(); }
    void StartBossStageUpdate(int) override { StageUpdate(); }
    void AccidentUpdate(int, int accident) override { AccidentPlayUpdate(accident); }
    void ServerAccidentCallBack(int, const s_RewardItemData& reward) override
    {
        StageObject::ServerAccidentCallBack(reward);
    }
    void CloseCashPopup(int) override { CashPopupCheck(); }

    void on_update() override;

    static void describe(Class<HVFieldCombatScript>);

protected:
    int StageTypeIndex() const override;
    void HideInfo() override;
    void ShowPlay() override;
    void ShowTime(int secondsLeft) override;
    void ShowChest(const s_UserDungeonStageData&) override;
    void HideChest() override;
    void ReadyClick() override { EnterStage(0); }
    void PlayingClick() override;
    void SucceededClick() override;
    void FailedClick() override;
    void HelpParty() override;

private:
    Ref<Object> uiHudPosition, rewardBoxPosition;
    Ref<FieldCombatHud> hudPrefabObj;
    Ref<FieldCombatRewardBox> rewardBoxPrefab;
    bool isTrailOver = false; // as its HUD tells
};

} // namespace quillhaven

// A board of expeditions, on a screen of its own: what the player has of gold, cash and stamina, what explains it all,
// and the way out. Its stages stand as its kind will have them, see board_panels.h.
#pragma once

#include <vector>

#include "dungeon/board_view.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class BoardGauges;
class BoardStage;
class StageObject;
enum class e_RewardType;

class BoardPanel : public GuidedScreen, public BoardView
{
public:
    int nowBoardIndex = 0; // the board that is shown; 0: none yet

    void DungeonBoardPanelStartServer(int board); // asks the server for it
    void DungeonBoardPanelStart(int board);       // shows what it has told

    // --- Its stages ask it

    virtual bool StageTouched(StageObject&); // false: it wasn't in view, and comes there instead
    virtual bool IsInView(const StageObject&) const { return true; }
    void HideToolTip(const StageObject* touched = nullptr); // the others no longer offer to end their way

    // --- For rewards, which fly to its counters

    void LabelUpdate();
    Ref<Object> RewardUiItemEndPosition(e_RewardType) const; // none: the HUD counts it
    void DgBoardItemEff(e_RewardType);                       // one has arrived

    void ExitBtnClick() override;
    void SystemCloseCall() override;

    void StartStageMoveUpdate(int slot) override;
    void BoardStageUpdate(int slot) override;
    void StartBossStageUpdate(int slot) override;
    void AccidentUpdate(int slot, int accident) override;
    void ServerAccidentCallBack(int slot, const s_RewardItemData&) override;
    void StageBalloonDisable(int slot) override;
    void CloseCashPopup(int slot) override;
    void GageEffMove(int slot, e_BoardGauge) override;
    void UiGageCheck() override;

    void on_shown() override;
    void on_hidden() override;

    static void describe(Class<BoardPanel>);

protected:
    struct Kind
    {
        const char* stage;       // the template of its stages
        int greeting;            // a sound
        int guide, guideToEnded; // what explains a stage, and one from which the heroes are back
    };
    explicit BoardPanel(Kind kind) : kind(kind) {}

    virtual void ShowStages(bool isOther) = 0; // `isOther`: another board was shown until now, or none
    virtual int SlotInFront() const { return 0; }
    virtual bool MayLeave() const;
    void StageGroupAllUpdate(); // any of its stages may have changed

    Ref<BoardStage> MakeStage(const Ref<Object>& place, int slot);
    Ref<BoardStage> StageOf(int slot) const; // of the board that is shown; none: nobody has made it

    std::vector<Ref<BoardStage>> stagePrefabList; // all that it has made
    Ref<BoardGauges> gauges;                      // none where floors are climbed

private:
    Sequence UpdateOneByOne();
    void HealthGageUpdate(int now, int max);
    bool MayOpenMore();
    void GoldStoreClick();
    void CashStoreClick();
    void HealthStoreClick();
    void GuideBtnClick();
    void itemInfoBtnClick();
    void BlessBtnClick();
    void BackObjClick();
    void Close() override;

    const Kind kind;
    Running updates;
    Ref<Sprite> backTexture;
    Ref<Label> titleLabel, goldLabel, cashLabel, healthLabel, HealthTimeLabel, HealthTimeMaxLabel, gBlessLabel;
    Ref<Object> healthObj, goldIcon, cashIcon, healthIcon, gBlessBtn;
};

Ref<BoardPanel> FindOpenBoard();

} // namespace quillhaven

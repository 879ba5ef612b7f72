// The map of the continent: one world at a time with its stages, in the order in which they are played. After a stage
// the next one takes a while to open.
#pragma once

#include "adventures/continent/ctnt_stage_item.h"
#include "adventures/zoo/animal_widgets.h"
#include "engine/ui/button.h"
#include "engine/ui/sprite.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class UIPanelAdventureMap : public GuidedScreen
{
public:
    void StartUI();

    void StageIconClick(const CtntStageItem&);
    void StageIconClickLink(const CtntStageItem&); // the same without a sound, also in a lesson

    void on_shown() override;
    void on_hidden() override;

    static void describe(Class<UIPanelAdventureMap>);

private:
    Sequence ShowProgress();
    void Close() override;
    void Hide(); // its music goes on
    void ShowWorld(const s_ContWorldData&);
    Sequence UpdateTime();

    bool CanPlay(int stage) const;       // of the world that is shown
    std::string WhyNot(int stage) const; // if the player can't
    void ShowStart();                    // of the chosen one
    void ShowReward(const s_RewardItemData&);
    void GoldClick() { OpenGoldStore(); }
    void CashClick() { OpenCashStore(); }
    void StageDescExit();
    void StageStart();
    void WorldLeftMove() { Move(-1); }
    void WorldRightMove() { Move(1); }
    void Move(int pages);

    int worldDataCenter = 0; // the one that is shown, by its index
    int worldPage = 0;       // of the one where the player is
    int selectStageIndex = 0;
    Running waiting;
    Ref<Object> sea; // behind the islands

    std::vector<Ref<CtntStageItem>> stageTrans;
    Ref<Label> goldLabel, cashLabel, worldName;
    Ref<Button> worldLeftBtn, worldRightBtn, stageStartBtn;
    Ref<Sprite> mainBackTexture;

    // The chosen stage
    Ref<Object> stageDescObj, npcRank;
    Ref<Label> stageName, stageDesc, rewardName, rewardAmount, startNote;
    Ref<TextureView> rewardIcon;
};

} // namespace quillhaven

// A stage of the continent: the island, the materials of use there, and what the player gets for having cleared it.
#pragma once

#include "adventures/continent/continent_adventure.h"
#include "adventures/continent/ctnt_materials.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class UIPanelContinentAdventure : public GuidedScreen
{
public:
    void StartUI(const s_ContStageData&);
    int StageIndex() const { return stageIndex; }

    void StageClear();
    void RefreshMtrlAmount(); // after some were spent or bought
    void RewardItemUiEvent(const s_RewardItemData&); // it flies to where it is kept
    void ItemClick(const CtntUseItemSet&);
    void ItemBuyEnd(bool playBuy); // the shop has sold what the player asked for, or what stands in their way takes

    void ExitBtnClick() override;
    void SystemCloseCall() override;

    static void describe(Class<UIPanelContinentAdventure>);

private:
    void Close() override;
    void ClearBtnClick();
    void GuideBtnClick();
    void DropCurveSingleEnd(const s_RewardItemData&);

    int stageIndex = 0;
    s_RewardItemData clearReward; // until the player has left with it

    Ref<ContinentAdventure> caGame;
    std::vector<Ref<CtntUseRewardItem>> useItemGroup;
    std::vector<Ref<CtntUseItemSet>> caMtrlItemGroup;
    Ref<Label> stageName;

    // The end
    Ref<Object> successObj, npcRank;
    Ref<Label> stageTitle, rewardLabel, rewardName, rewardAmount;
    Ref<TextureView> rewardIcon;
};

} // namespace quillhaven

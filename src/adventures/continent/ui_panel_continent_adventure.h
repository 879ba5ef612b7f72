// A stage of the continent: the island, the materials of use there, and what the player gets for having cleared it.
#pragma once

#include "adventures/continent/continent_adventure.h"
#include "adventures/continent/ctnt_materials.h"
#include "engine/json_types.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class UIPanelContinentAdventure : public GuidedScreen
{
public:
    void StartUI(const s_ContStageData&);
    OrderedJson StageValues() const; // what analytics know of each event here
    void HideTownHud();              // a talk or a popup has brought it back

    void StageClear(int reward);                     // that of the goal
    void RefreshMtrlAmount();                        // after some were spent or bought
    void RewardItemUiEvent(const s_RewardItemData&); // it flies to where it is kept
    void FlyToShopCell(const s_RewardItemData&, vec3 from);
    void ItemClick(const CtntUseItemSet&);
    void ItemBuyEnd(bool playBuy, int needCash); // the second: it was missing for what stands in the player's way

    Ref<Object> GetTutoObj(CtntAdvPoint); // a tile, from 1
    void TutorialFingerOnTile(const std::string& place);

    void ExitBtnClick() override;
    void SystemCloseCall() override;
    void on_hidden() override;

    static void describe(Class<UIPanelContinentAdventure>);

private:
    void Close() override;
    void FadeTownHud(float alpha);
    void ClearBtnClick();
    void GuideBtnClick();
    void FlyMaterial(const s_RewardItemData&, vec3 from, vec3 to, bool isToCell);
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

// The popup of rewards, where the player takes one of several: a building, a look for the town or a hero.
#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "events/season/season_events.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"

namespace quillhaven
{

class MovingMessage;

class RewardChoice : public Component
{
public:
    std::function<void()> onTaken;

    void Offer(e_DGRewardPopupType, const s_EventStep_RewardData&, int chosen);
    void SelectEventRewardItem(int selBoxIndex); // from 1 on

    static void describe(Class<RewardChoice>);

private:
    std::vector<Ref<DGRewardItemInfo>> Slots() const; // one for each thing on offer, as far as there is room
    void MarkChosen();
    const s_RewardItemData* Take();

    void BuildRewardBuilding();
    void StoreRewardBuilding();
    void SelectiveRewardOneBtnClick();
    void TakeHero(const s_RewardItemData&);
    void MsgAction();

    Ref<Label> EventRewardLabel;
    Ref<Object> EventItemGroup, EventRewardButtonGroup, TownSkinButtonGroup;
    Ref<Button> builtBtn, invenBtn, townSkinBtn;
    Ref<MovingMessage> moveMsg;

    e_DGRewardPopupType uiType = e_DGRewardPopupType::EVENT_REWARD_BUILD;
    s_EventStep_RewardData eventStep_RewardData;
    int slotIndex = 0;               // the chosen box
    bool isEventRewardClick = false; // it is taken
};

} // namespace quillhaven

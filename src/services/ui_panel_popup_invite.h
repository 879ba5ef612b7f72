// Friends whom the player has invited, what that brings, and a field for the code of a friend who invited the player.
#pragma once

#include "data/reward_item.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

// The reward for so many friends.
class InviteRewardItem : public Component
{
public:
    void SetRewardItem(int step);
    void ClickRewardBtn();

    static void describe(Class<InviteRewardItem>);

private:
    int SlotIndex = 0;
    s_RewardItemData StepRewardItem;
    Ref<Label> reward_cnt, reward_item_cnt;
    Ref<TextureView> reward_img;
    Ref<Object> rewrad_comp_obj;
    Ref<Button> rewardButton;
};

class UIPanelPopupInvite : public HVUIPanelInterface
{
public:
    void StartPopupInvite();
    void UpdateInviteInfo();

    void TakeReward(int step) { start(RewardUpdateStep(step)); } // from 1

    void OKBtnClick();
    void PasteBtnClick();

    static void describe(Class<UIPanelPopupInvite>);

private:
    Sequence CallBackAddCode(std::string code);
    Sequence RewardUpdateStep(int step);
    void ShowCodeField();
    void ShowSteps();

    Ref<Button> okBtn;
    Ref<InputField> input;
    Ref<TouchArea> inputCollider;
    Ref<Label> tot_invite, max_invite;
    std::vector<Ref<Label>> step_invite; // each on its marker
    Ref<Object> step_reward_TM;
    Ref<Slider> reward_guage;
};

} // namespace quillhaven

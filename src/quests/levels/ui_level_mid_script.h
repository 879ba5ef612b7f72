// A reward on the way to the next level: the level's bar with its marks, and what the one just reached brings.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class RewardPopupItem;
struct s_RewardItemData;

class MidLevelMark : public Component
{
public:
    enum State
    {
        Paid,
        Reached,
        Ahead, // a surprise
    };
    void Show(const s_RewardItemData&, State);

    static void describe(Class<MidLevelMark>);

private:
    Ref<TextureView> icon;
    Ref<Label> amount;
    Ref<Object> highlight, check, surprise;
};

class UILevelMidScript : public HVUIPanelInterface
{
public:
    float barLength = 530;

    void ShowLevelMidReward(const s_RewardItemData& reached);
    Ref<RewardPopupItem> Reward() const { return Reward_Item; }
    bool HideLevelUp(); // false: it is on its way out, or has just come

    void ExitBtnClick() override;

    static void describe(Class<UILevelMidScript>);

private:
    void ShowMidReward();
    Sequence CoRewardAni();

    Ref<Label> ui_UserLv;
    Ref<Object> CloseBtn;
    Ref<RewardPopupItem> Reward_Item;
    Ref<Sprite> User_ExpBar;
    std::vector<Ref<MidLevelMark>> Mid_Group;
    double opened = 0;
    Running opening;
    bool isLeaving = false;
};

} // namespace quillhaven

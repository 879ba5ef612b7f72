/*
 * Fills and closes the popup for a reward on the way through a level. ShowLevelMidReward sets the
 * level, the bar with its marks and the reward just reached, then starts CoRewardAni, which lets
 * the reward spring up and holds the close button back. The button only reports to LevelUpManager;
 * HideLevelUp does the closing and succeeds once per showing.
 */
#include "quests/levels/ui_level_mid_script.h"

#include "engine/text.h"
#include "engine/ui/tween.h"
#include "quests/levels/level_up_manager.h"
#include "quests/levels/reward_popup_item.h"
#include "rewards/reward_icons.h"
#include "ui/popups/popup_motion.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UILevelMidScript> levelMidScreen{e_UiPanel_LevelMid, "UIPanelLevelMid"};
const LayoutClasses midLevelMarkClass{classOf<MidLevelMark>};

void MidLevelMark::describe(Class<MidLevelMark> c)
{
    using T = MidLevelMark;
    c.fields<&T::icon, &T::amount, &T::highlight, &T::check, &T::surprise>();
}

void MidLevelMark::Show(const s_RewardItemData& reward, State state)
{
    IconTextureSetByRewardDate(icon, reward);
    amount->text = "X " + toText(reward.reward_amount);
    icon->object().setActive(state != Ahead);
    amount->object().setActive(state != Ahead);
    surprise->setActive(state == Ahead);
    check->setActive(state == Paid);
    highlight->setActive(state == Reached);
}

void UILevelMidScript::describe(Class<UILevelMidScript> c)
{
    using T = UILevelMidScript;
    c.fields<&T::barLength, &T::ui_UserLv, &T::CloseBtn, &T::Reward_Item, &T::User_ExpBar>();
    c.field<&T::Mid_Group>("Mid_Group", 4);
    c.click("CloseBtn", &T::ExitBtnClick);
}

void UILevelMidScript::ShowLevelMidReward(const s_RewardItemData& reached)
{
    ui_UserLv->text = std::to_string(UserDataManager::Instance()->UserLevel());
    ShowMidReward();
    Reward_Item->Show(reached);
    isLeaving = false;
    opened = Time::game;
    restart(opening, CoRewardAni());
}

void UILevelMidScript::ShowMidReward()
{
    const auto user = UserDataManager::Instance();
    const auto& steps = LevelUpManager::Instance()->GetLevelUp_DataByLevel(user->UserLevel()).mid_reward_list;
    // Turns experience into a place on the bar: with a length of 530, 50 of 200 gives 132.5. A
    // level that asks for nothing gives 0 instead of a division by zero, and more than a full
    // level stays at the bar's end.
    const auto along = [&](int64_t exp) {
        const float share = user->GetExpMax() > 0 ? float(exp) / float(user->GetExpMax()) : 0;
        return barLength * std::min(share, 1.f);
    };
    // This count must not yet include the reward being shown. With 1 paid, mark 0 is Paid, mark 1
    // is Reached and the rest are Ahead.
    const int paid = user->UserLevelupMid();
    User_ExpBar->width = int(along(user->GetExp()));
    for (int i = 0; i < int(Mid_Group.size()); ++i)
    {
        // The marks are fixed in number, so those without a step, or whose step has no reward, are
        // hidden.
        const bool isThere = i < int(steps.size()) && steps[size_t(i)].midlevel_rewardKind != e_RewardType::None;
        Mid_Group[size_t(i)]->object().setActive(isThere);
        if (!isThere)
            continue;
        const s_Midlevel_Reward_Info& step = steps[size_t(i)];
        const auto state = i < paid ? MidLevelMark::Paid : i == paid ? MidLevelMark::Reached : MidLevelMark::Ahead;
        Mid_Group[size_t(i)]->object().setPosition({along(step.midlevel_xp), 0, 0});
        Mid_Group[size_t(i)]->Show({step.midlevel_rewardKind, step.midlevel_rewardValue, step.midlevel_rewardAmount},
                                   state);
    }
}

Sequence UILevelMidScript::CoRewardAni()
{
    constexpr int reward = 135;
    CloseBtn->setActive(false);
    // Hidden by its scale, not switched off, until the tween replays; the button follows 3.5
    // seconds after the start.
    Reward_Item->object().setScale(vec3(0));
    co_await seconds(0.8);
    HVSoundManager::Instance()->StartSound(reward);
    Reward_Item->object().get<ScaleTween>()->replay();
    co_await seconds(2.7);
    CloseBtn->setActive(true);
}

void UILevelMidScript::ExitBtnClick()
{
    PlayClick();
    LevelUpManager::Instance()->CloseMidRewardUI();
}

bool UILevelMidScript::HideLevelUp()
{
    constexpr double least = 1; // second
    // The time is tested first, so a call within the first second leaves isLeaving alone and a
    // later one can still close the popup.
    if (Time::game < opened + least || std::exchange(isLeaving, true))
        return false;
    object().get<PopupMotion>()->Close();
    return true;
}

} // namespace quillhaven

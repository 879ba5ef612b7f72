/*
 * Lists what each step of the current mini-game brings, with a last row for the repeated prize.
 * StartMiniGameStepReward hands the event data to the scroll list, which keeps its own copy, and
 * itemCustom fills single rows from that copy. The copy must therefore be set before ShowRows is
 * called.
 */
#include "minigames/ui_panel_step_reward.h"

#include "events/season/season_event_manager.h"
#include "social/mail/post_reward_item.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelStepReward> stepRewardScreen{e_UiPanel_EventMiniGameReward, "UIPanelStepReward"};
const LayoutClasses stepRewardClasses{classOf<MiniGameStepPrize>, classOf<MiniGameStepRewardWrapContent>};

void MiniGameStepPrize::describe(Class<MiniGameStepPrize> c)
{
    using T = MiniGameStepPrize;
    c.fields<&T::stepLabel, &T::pointLabel>();
    c.field<&T::goods>("goods", 3);
}

void MiniGameStepPrize::Show(int step, const std::string& points, const std::vector<s_RewardItemData>& rewards)
{
    stepLabel->text = std::to_string(step);
    pointLabel->text = points;
    ShowGoods(goods, rewards);
}

// One row more than there are steps: what comes after them
void MiniGameStepRewardWrapContent::ShowSteps(const s_MiniGameEventData& shown)
{
    event = shown;
    // An event index of 0 gives no rows at all, not even the repeated one. Five steps give six
    // rows.
    ShowRows(event.index != 0 ? int(event.rewardItemData.size()) + 1 : 0);
}

void MiniGameStepRewardWrapContent::itemCustom(Object& row, int realIndex)
{
    constexpr int reached = 67018, repeated = 67019;
    // Row indices run downwards from zero: index -2 is step 2, shown to the player as 3.
    const int step = -realIndex;
    const auto rewards = event.rewardItemData.find(step);
    const auto prize = row.get<MiniGameStepPrize>();
    // A step needs both rewards and a point threshold, otherwise the row shows the repeated prize.
    // The size check also guards the indexing in the other branch.
    if (rewards == event.rewardItemData.end() || size_t(step) >= event.stepPointList.size())
        prize->Show(step + 1, Text(repeated, event.repeatPoint), event.repeatRewardItemList);
    else
        prize->Show(step + 1, Text(reached, event.stepPointList[size_t(step)]), rewards->second);
}

void UIPanelStepReward::describe(Class<UIPanelStepReward> c)
{
    c.field<&UIPanelStepReward::rewardScroll>();
    c.click("exitBtn", &UIPanelStepReward::ExitBtnClick);
}

void UIPanelStepReward::StartMiniGameStepReward()
{
    rewardScroll->ShowSteps(SeasonEventManager::Instance()->CurrentMiniGameData);
}

} // namespace quillhaven

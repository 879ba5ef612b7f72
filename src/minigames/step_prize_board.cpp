#include "minigames/step_prize_board.h"

#include "engine/text.h"
#include "events/season/event_picture.h"
#include "minigames/step_progress.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_icons.h"
#include "ui/localization_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses stepPrizeClasses{classOf<MiniGameStepRewardItem>, classOf<StepPrizeBoard>};

void MiniGameStepRewardItem::describe(Class<MiniGameStepRewardItem> c)
{
    using T = MiniGameStepRewardItem;
    c.fields<&T::itemTexture, &T::itemLabel>();
    c.field<&T::textureTooltipScript>("itemTexture");
}

void MiniGameStepRewardItem::SetStepRewardItemForMain(const s_RewardItemData& reward)
{
    constexpr int side = 76, buildingSide = 100;
    const bool isBuilding = reward.reward_kind == e_RewardType::Building;
    const int size = isBuilding ? buildingSide : side;
    FitInto(*IconTextureSetByRewardDate(itemTexture, reward), size, size);
    itemLabel->text = isBuilding ? "" : "X" + toText(reward.reward_amount);
    textureTooltipScript->SetReward(reward);
}

void StepPrizeBoard::describe(Class<StepPrizeBoard> c)
{
    using T = StepPrizeBoard;
    c.fields<&T::rankingIcon, &T::pointLabel, &T::stepLabel, &T::progressBar, &T::repeatMark>();
    c.field<&T::rewardItems>(3);
}

void StepPrizeBoard::Show(const s_MiniGameEventData& shown, int points)
{
    const StepProgress progress = ProgressAt(shown, points);
    const bool isOther = event != shown.index || step != progress.won;
    if (!isOther && shownPoints == points)
        return;
    event = shown.index;
    step = progress.won;
    shownPoints = points;
    pointLabel->text = formatText("{0}/{1}", progress.points, progress.size);
    progressBar->setValue(shareOf(progress.points, progress.size));
    if (isOther)
        ShowPrize(shown);
}

void StepPrizeBoard::ShowPrize(const s_MiniGameEventData& shown)
{
    constexpr int firstStep = 1373, laterSteps = 1378;
    constexpr float distance = 125;
    const auto prize = shown.rewardItemData.find(step);
    const bool isRepeated = prize == shown.rewardItemData.end();
    const auto& rewards = isRepeated ? shown.repeatRewardItemList : prize->second;
    std::vector<Ref<Object>> icons;
    for (size_t i = 0; i < rewardItems.size(); ++i)
    {
        icons.push_back(rewardItems[i]->object());
        icons.back()->setActive(i < rewards.size());
        if (i < rewards.size())
            rewardItems[i]->SetStepRewardItemForMain(rewards[i]);
    }
    LineUp(icons, distance);
    repeatMark->setActive(isRepeated);
    stepLabel->text = Text(std::min(firstStep + step, laterSteps));
    rankingIcon->texture = EventPicture(shown.ranking_icon, shown.folder);
}

} // namespace quillhaven

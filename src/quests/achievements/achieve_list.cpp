#include "quests/achievements/achieve_list.h"

#include <algorithm>

#include "core/analytics.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "quests/achievements/ui_panel_achieve_hv.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses achieveListClasses{classOf<AchieveList>, classOf<AchieveListPrefab>};

// --- One step

void AchieveListPrefab::describe(Class<AchieveListPrefab> c)
{
    using T = AchieveListPrefab;
    c.fields<&T::itemButton, &T::archivName, &T::archivSubject, &T::archivValue, &T::archivImg, &T::slider,
             &T::completeSprite>();
    c.field<&T::rankStar>("rankStar", 3).field<&T::itemTexture>("itemTexture", 3);
    c.field<&T::rewardValue>("rewardValue", 3);
    c.click("itemButton", &T::ItemBtnClick);
}

void AchieveListPrefab::StartAchieveListPrefab(const s_UserAchieveData& step, int place)
{
    constexpr int taken = 244;
    userArchiveData = step;
    arrayIndex = place;
    const s_AchieveData& goal = step.achieveDBData;
    const bool isTaken = step.achieveRewardComplete == 1, isReached = step.progress >= goal.archiv_value;
    archivImg->spriteName = goal.archiv_icon;
    archivName->text = goal.archiv_title;
    archivSubject->text = goal.archiv_subject;
    archivValue->text = isTaken ? Text(taken) : std::to_string(step.progress) + "/" + std::to_string(goal.archiv_value);
    slider->setValue(isTaken || isReached ? 1 : float(step.progress) / float(goal.archiv_value));
    completeSprite->setActive(isTaken);
    itemButton->object().setActive(isReached && !isTaken);
    ShowRewards();
    ShowStars();
}

void AchieveListPrefab::ShowRewards()
{
    const auto& rewards = userArchiveData.rewardDataList;
    for (size_t i = 0; i < itemTexture.size(); ++i)
    {
        Show(itemTexture[i]->object(), i < rewards.size());
        Show(rewardValue[i]->object(), i < rewards.size());
        if (i >= rewards.size())
            continue;
        IconTextureSetByRewardDate(itemTexture[i], rewards[i]);
        rewardValue[i]->text = toText(rewards[i].reward_amount);
    }
}

// One for each step that was rewarded.
void AchieveListPrefab::ShowStars()
{
    const int stars = userArchiveData.achieveSubIndex - (userArchiveData.achieveRewardComplete == 1 ? 0 : 1);
    for (int i = 0; i < int(rankStar.size()); ++i)
        rankStar[size_t(i)]->setActive(i < stars);
}

void AchieveListPrefab::ItemBtnClick()
{
    doGuided("ArchiveRewardBtnClick"_lesson + std::to_string(arrayIndex + 1), [this] {
        const int index = userArchiveData.achieveIndex, step = userArchiveData.achieveSubIndex;
        PlayClick();
        FlyRewards();
        const auto quests = QuestManager::Instance();
        quests->ArchiveComplete(index, step);
        quests->ActiveArchiveDataChange(index, step);
        object().getAbove<UIPanelAchieveHV>()->Refresh();
    });
}

void AchieveListPrefab::FlyRewards() const
{
    const auto& rewards = userArchiveData.rewardDataList;
    for (size_t i = 0; i < std::min(rewards.size(), itemTexture.size()); ++i)
    {
        SendAnalyticsCustomEventGetCurrency(rewards[i].reward_kind, "업적", 0, arrayIndex, rewards[i].reward_amount);
        if (FliesToHud(rewards[i].reward_kind))
            FlyReward(itemTexture[i]->object(), rewards[i], true);
    }
}

// --- All of them

void AchieveList::describe(Class<AchieveList> c)
{
    c.base<VKScroll>();
}

void AchieveList::ShowSteps(std::vector<s_UserAchieveData> steps)
{
    const auto isReached = [](const s_UserAchieveData& step) {
        return step.progress >= step.achieveDBData.archiv_value;
    };
    const auto others = std::stable_partition(steps.begin(), steps.end(), isReached);
    std::reverse(steps.begin(), others);
    nowList = std::move(steps);
    ShowRows(int(nowList.size()));
}

void AchieveList::itemCustom(Object& row, int index)
{
    const auto place = size_t(std::abs(index));
    if (place < nowList.size())
        row.get<AchieveListPrefab>()->StartAchieveListPrefab(nowList[place], int(place));
}

} // namespace quillhaven

#include "adventures/night_action/night_action_end_screen.h"

#include "engine/text.h"
#include "engine/ui/tween.h"
#include "production/storehouse/inventory.h"
#include "rewards/reward_flights.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void NightActionEndScreen::describe(Class<NightActionEndScreen> c)
{
    using T = NightActionEndScreen;
    c.fields<&T::goldGroup, &T::ribbonTitleLabel, &T::noMonsterLabel, &T::goldLabel, &T::goldTexture,
             &T::completedSprite, &T::bottomLabel>();
    c.click("backBg", &T::BackBgClick);
}

void NightActionEndScreen::Begin(const s_NightActionData& action, int gold)
{
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    isShown = false;
    endUiRewardEventData = {.reward_kind = e_RewardType::Gold, .reward_amount = gold};
    AddInvenItem(endUiRewardEventData, {.IsUpdateServer = true,
                                        .IsNetLock = true,
                                        .saveType = e_SaveActivityType::NIGHTACTION,
                                        .saveList = {action.night_action_index}});
    ribbonTitleLabel->text = action.night_action_title;
    noMonsterLabel->text = action.reward_fail_ment;
    goldGroup->setActive(true);
    for (const auto& later : {Ref<Object>(noMonsterLabel->object()), completedSprite, bottomLabel})
        later->setActive(false);
}

Sequence NightActionEndScreen::TotalGoldLabelAin()
{
    constexpr int step = 7, most = 90;
    for (int number = step;; number = number + step > most ? 1 : number + step)
    {
        goldLabel->text = toText(number);
        co_await nextFrame();
    }
}

void NightActionEndScreen::Stamp()
{
    completedSprite->setActive(true);
    completedSprite->setScale(vec3(3));
    ScaleTween::begin(*completedSprite, 0.25, vec3(1));
}

void NightActionEndScreen::EndAniSkip()
{
    const int gold = endUiRewardEventData.reward_amount;
    stopSequences();
    isShown = true;
    if (!completedSprite->activeSelf())
        Stamp();
    goldGroup->setActive(gold > 0);
    noMonsterLabel->object().setActive(gold <= 0);
    goldLabel->text = toText(gold);
    bottomLabel->setActive(true);
}

void NightActionEndScreen::BackBgClick()
{
    if (!isShown)
        return EndAniSkip();
    RewardItemUiEvent();
    ExitBtnClick();
}

void NightActionEndScreen::RewardItemUiEvent()
{
    const vec3 counter = GetBezierCurveEndWorldPosition(e_RewardType::Gold);
    if (endUiRewardEventData.reward_amount > 0 && counter != vec3(0))
        FlyReward(goldTexture, endUiRewardEventData, true, counter);
}

void NightActionEndScreen::ExitBtnClick()
{
    HVUIPanelInterface::ExitBtnClick();
    if (const auto tell = std::exchange(PanelCloseCallback, nullptr))
        tell();
}

} // namespace quillhaven

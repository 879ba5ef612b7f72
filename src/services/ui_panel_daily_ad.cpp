#include "services/ui_panel_daily_ad.h"

#include "core/game_time_manager.h"
#include "engine/layout.h"
#include "rewards/reward_icons.h"
#include "services/ad_manager.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/screen_list.h"
#include "ui/time_texts.h"

namespace quillhaven
{

// --- A gift

const LayoutClasses dailyAdItemClass{classOf<DailyAdItem>};

void DailyAdItem::describe(Class<DailyAdItem> c)
{
    using T = DailyAdItem;
    c.fields<&T::backSprite, &T::lockSprite, &T::lockObj, &T::completeObj, &T::highlightObj, &T::rewardTexture,
             &T::amountLabel>();
    c.field<&T::completeTween>("completeObj");
}

void DailyAdItem::SetItemInfo(int place, const s_RewardItemData& reward)
{
    constexpr float distance = 216, first = -324;
    const auto ads = AdManager::Instance();
    const int next = ads->DailyAdRewardIndex, last = int(ads->dailyAdRewardList.size()) - 1;
    lockObj->setActive(next < place);
    completeObj->setActive(place < next);
    highlightObj->setActive(place == next);
    IconTextureSetByRewardDate(rewardTexture, reward);
    amountLabel->text = CountText(reward.reward_amount);
    backSprite->spriteName = place == 0 ? "bingobg_a1" : place == last ? "bingobg_a3" : "bingobg_a2";
    lockSprite->spriteName = backSprite->spriteName;
    object().setPosition({float(place) * distance + first, 0, 0});
}

void DailyAdItem::UpdateRewardItemInfo()
{
    completeObj->setActive(true);
    completeTween->replay();
}

// --- All of them

const GameScreen<UIPanelDailyAd> dailyAdScreen{e_UiPanel_DailyAd, "UIPanelDailyAd"};

void UIPanelDailyAd::describe(Class<UIPanelDailyAd> c)
{
    using T = UIPanelDailyAd;
    c.fields<&T::titleLabel, &T::resetTimeLabel, &T::resetTimeObj, &T::delayObj, &T::adObj, &T::itemParent,
             &T::adBtn>();
    c.field<&T::resetTime>("resetTimeLabel");
    c.field<&T::delayTime>("delayTimeLabel");
    c.click("adBtn", &T::AdBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelDailyAd::StartDailyAd()
{
    constexpr int title = 1591;
    AdManager::Instance()->DailyAdFirstPopupState = false;
    titleLabel->text = Text(title);
    UpdateDailyAdState(-1);
}

void UIPanelDailyAd::UpdateDailyAdState(int place)
{
    const auto items = itemParent->getBelow<DailyAdItem>(true);
    if (place < 0)
        ShowGifts();
    else if (size_t(place) < items.size())
        items[size_t(place)]->UpdateRewardItemInfo();

    const auto ads = AdManager::Instance();
    ShowDelay(!HasCome(ads->dailyAdDelayTime));
    delayTime->CountTo(ads->dailyAdDelayTime, IntSecondToTwoDigitTimeString);
    delayTime->onEnd = {callOf(this, &UIPanelDailyAd::OfferVideo)};

    blinking.stop();
    resetTimeObj->setActive(true);
    resetTimeLabel->color = {122 / 255.f, 53 / 255.f, 23 / 255.f, 1};
    resetTime->CountTo(ads->GetDailyAdResetTime(), IntSecondToTimeStringForLab);
    resetTime->onEnd = {callOf(this, &UIPanelDailyAd::ShowEndOfDay)};
}

void UIPanelDailyAd::ShowGifts()
{
    itemParent->destroyChildren();
    int place = 0;
    for (const s_RewardItemData& gift : AdManager::Instance()->dailyAdRewardList)
        addChild(itemParent, "Prefabs/Q_UI_Prefabs/DailyAdItemPrefab")->get<DailyAdItem>()->SetItemInfo(place++, gift);
}

void UIPanelDailyAd::AdBtnClick()
{
    const auto ads = AdManager::Instance();
    if (!isDelay && !ads->IsDailyAdRewradState && !ads->IsExceededLimit())
        ads->ShowRewardBasedVideo(e_AdRewardType::DailyAd);
}

void UIPanelDailyAd::ShowDelay(bool waits)
{
    isDelay = waits;
    adBtn->setNormalSprite(waits ? "common_button_disable" : "btn_common_middle_normal");
    delayObj->setActive(waits);
    adObj->setActive(!waits);
}

// New gifts come as soon as the player has closed these.
Sequence UIPanelDailyAd::Blink()
{
    constexpr double time = 0.3;
    resetTimeLabel->color = {1, 0, 0, 1};
    for (;;)
    {
        co_await seconds(time);
        resetTimeObj->setActive(!resetTimeObj->activeSelf());
    }
}

} // namespace quillhaven

// The day's gifts, side by side. Each is for one video, and they come one after the other.
#pragma once

#include "data/reward_item.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/tween.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

class DailyAdItem : public Component
{
public:
    void SetItemInfo(int place, const s_RewardItemData&);
    void UpdateRewardItemInfo(); // the player has just got it

    static void describe(Class<DailyAdItem>);

private:
    Ref<Sprite> backSprite, lockSprite;
    Ref<Object> lockObj, completeObj, highlightObj;
    Ref<ScaleTween> completeTween;
    Ref<TextureView> rewardTexture;
    Ref<Label> amountLabel;
};

class UIPanelDailyAd : public HVUIPanelInterface
{
public:
    void StartDailyAd();
    void UpdateDailyAdState(int place); // which has just been given; -1: all anew
    void ExitPanel() { Close(); }

    void AdBtnClick();
    void SystemCloseCall() override { ExitPanel(); }

    static void describe(Class<UIPanelDailyAd>);

private:
    void ShowGifts();
    void ShowDelay(bool);
    void OfferVideo() { ShowDelay(false); }
    void ShowEndOfDay() { restart(blinking, Blink()); }
    Sequence Blink();

    Ref<Label> titleLabel, resetTimeLabel;
    Ref<Countdown> resetTime, delayTime;
    Ref<Object> resetTimeObj, delayObj, adObj, itemParent;
    Ref<Button> adBtn;
    bool isDelay = false; // the next video is still to come
    Running blinking;
};

} // namespace quillhaven

// The town's HUD: what the player owns, and the ways to everything else.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class LevelBuildInfo;
enum class e_RewardType;
struct s_ConditionalPeriodData;

class UIMain : public Component
{
public:
    // An icon flies there: the label counts up when it lands, and not before.
    bool goldLateUpdate = false, cashLateUpdate = false, spLateUpdate = false;

    void SetGold() {}
    void SetCash() {}
    void SetCube() {}
    void SetSocialPoint() {}
    void SetHappyPoint() {}
    void SetCustomMileage() {}
    void SetGachaMileage() {}
    void SetMiniGameChip() {}
    void SetPopulation() {}
    void SetExp() {}
    void SetExpTemp(int /*exp*/, int /*max*/) {}
    void SetLevel() {}
    void SetLevel(int) {}
    void GoldLabelUpdate() {}
    void CashLabelUpdate() {}
    void ExpLabelUpdate() {}
    void LabelEffUpdate(e_RewardType) {} // the same, with a pulse
    void BuildTweenAction() {}           // a building has landed in the shop
    void LeftIconSort() {}

    Ref<LevelBuildInfo> levelBuildInfo;
    // One place for the time sale and for packages, above the guild's mission
    Ref<Object> gTimeSaleTrf, periodPackageTr, periodPackageAniObj, guildMissionObj;
    Ref<Label> gTimeSaleLabel, periodPackageLabel;

    Ref<Object> mailboxGObj;
    Ref<TextureView> userTexture, friendTexture;
    Ref<Object> healthGage, postNewTag, gTimeSaleObj, notiSocialMarket;
    Ref<Object> noticeIconCheck, noticeWhaleShopCheck, noticeElephantShopCheck; // an order can be delivered

    void SetUIMain() {} // for the town that is shown: the player's or a friend's
    void MyHome() {}    // back from a friend's town
    void UiPanelAlpha(float /*alpha*/, bool /*withoutMoneyAndExp*/) {}
    void UIGoldCashEffect(bool) {} // gold and cash sparkle
    void HappyHide() {}
    void TodayMissionPosStop() {}

    void SetActiveLevelUpContentReward(bool) {}
    void SetShotcutFBInterBtnState(bool) {}
    void ShowShotcutPeriodPackage(bool) {}
    void ShowShotcutStarterPackage(bool) {}
    void SetShortcutStarterPackage() {}
    void SetShotcutPeriodPackage(const std::vector<const s_ConditionalPeriodData*>& /*packages*/) {}
    void SetLevelPassButton(bool) {}
    void SetPopupNoticeOnOff(bool) {}
    void ShowHappyPoint() {}
    void CheckShowInviteFriend() {}
    void CheckOptionNewTag() {}
    void StartSwapNickNameAlarm() {}
    void StartToastPopupCastleSkinEnd() {}
};

} // namespace quillhaven

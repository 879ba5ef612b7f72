#include "shops/ui_popup_package_buy.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "data/game_data_manager.h"
#include "engine/ui/tween.h"
#include "rewards/dg_reward_item_info.h"
#include "rewards/hv_item_info_tooltip.h"
#include "rewards/reward_flights.h"
#include "shops/fixed_charge_requests.h"
#include "town/people/citizen_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int take = 1445, get = 448;

std::vector<s_RewardItemData> WithFreeCash(std::vector<s_RewardItemData> rewards, int freeCash)
{
    for (s_RewardItemData& reward : rewards)
        if (reward.reward_kind == e_RewardType::Cash)
            reward.reward_amount += freeCash;
    return rewards;
}

std::string AlertOf(int package)
{
    for (const s_FixedChargeLocalData& look : My<Subscriptions>().gFixedChargePackge.fixedChargeLocalList)
        if (look.idx == package)
            return look.alertMent;
    return "";
}

} // namespace

const GameScreen<UIPopupPackageBuy> popupPackageBuyScreen{
    e_UiPanel_PopupPackageBuy, "UIPanelPopupPackageBuyOk", {.z = -4500}};

void UIPopupPackageBuy::describe(Class<UIPopupPackageBuy> c)
{
    using T = UIPopupPackageBuy;
    c.fields<&T::bottomBtn, &T::bottomLabel, &T::titleLabel, &T::gFixedChargeDescLabel, &T::postMentObj,
             &T::gFixedChargeDescObj, &T::bgAlpha, &T::bgEffectAlpha>();
    c.field<&T::packageItemList>(6);
    c.click("bottomBtn", &T::ExitBtnClick);
}

void UIPopupPackageBuy::StartPackageBuyReward(const std::vector<s_RewardItemData>& rewards, const std::string& title,
                                              int freeCash)
{
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_FixedChargeBuyPopup);
    Show(Package, WithFreeCash(rewards, freeCash), {.title = title, .button = take});
}

void UIPopupPackageBuy::StartFixedChargeReward(const std::vector<s_RewardItemData>& rewards, const std::string& title,
                                               const s_FixedChargeData& subscription)
{
    gFixedChargeData = subscription;
    Show(FixedCharge, rewards, {.title = title, .description = AlertOf(subscription.packageIdx), .button = take});
}

void UIPopupPackageBuy::StartNoAds(const s_NoAdsPackageData& package)
{
    gNoAdsPackageData = package;
    Show(NoAds, package.rewardItemList,
         {.title = package.package_name, .description = package.alert_ment, .button = take, .hasBurst = false});
}

void UIPopupPackageBuy::StartTimeAttackMissionReward(const std::vector<s_RewardItemData>& rewards, int freeCash)
{
    constexpr int won = 1394;
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_FixedChargeBuyPopup);
    Show(TimeAttack, WithFreeCash(rewards, freeCash), {.title = Text(won), .button = get});
}

void UIPopupPackageBuy::Show(Kind shown, std::vector<s_RewardItemData> rewards, const Look& look)
{
    constexpr int opens = 35;
    constexpr float between = 400;
    kind = shown;
    rewardItemList = std::move(rewards);
    rewardItemList.resize(std::min(rewardItemList.size(), packageItemList.size()));
    titleLabel->text = look.title;
    bottomLabel->text = Text(look.button);
    gFixedChargeDescLabel->text = look.description;
    gFixedChargeDescObj->setActive(!look.description.empty());
    postMentObj->setActive(kind == Package || kind == FixedCharge);
    if (look.hasBurst && !rewardEff)
        rewardEff = instantiate(
            GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, "Eff_Boom_DG"), Ref(&object()));
    HVSoundManager::Instance()->StartSound(opens);
    exitBtnEnable = false;
    bottomBtn->setEnabled(false);
    const float first = between / 2 * (1 - float(rewardItemList.size()));
    for (size_t i = 0; i < packageItemList.size(); ++i)
    {
        packageItemList[i]->object().setActive(false);
        if (i >= rewardItemList.size())
            continue;
        packageItemList[i]->object().setPosition({first + between * float(i), 0, 0});
        packageItemList[i]->SetDGRewardItemInfo(rewardItemList[i], TooltipOfReward(rewardItemList[i].reward_kind));
    }
    restart(showing, CoRewardAni());
}

Sequence UIPopupPackageBuy::CoRewardAni()
{
    constexpr int appears = 140;
    bgAlpha->replay();
    bgEffectAlpha->replay();
    for (size_t i = 0; i < rewardItemList.size(); ++i)
    {
        co_await seconds(0.3);
        HVSoundManager::Instance()->StartSound(appears);
        packageItemList[i]->object().setActive(true);
        packageItemList[i]->StartRewardAni();
    }
    co_await seconds(0.6);
    exitBtnEnable = true;
    bottomBtn->setEnabled(true);
}

void UIPopupPackageBuy::ExitBtnClick()
{
    if (!exitBtnEnable)
        return;
    exitBtnEnable = false;
    if (rewardEff)
        rewardEff->destroy();
    HVUIPanelInterface::ExitBtnClick();
    HandOn();
}

void UIPopupPackageBuy::HandOn()
{
    const auto citizens = CitizenManager::Instance();
    switch (kind)
    {
    case Package:
        return PackageItemInsert(rewardItemList);
    case TimeAttack:
        return TimeAttackItemInsert(rewardItemList);
    case FixedCharge:
        return citizens->MakeDirectCitizen(e_CitizenType::CitizenType5, gFixedChargeData.fieldCharIdx,
                                           gFixedChargeData.uniqueIdx, true, 0);
    case NoAds:
        citizens->MakeDirectCitizen(e_CitizenType::CitizenType6, gNoAdsPackageData.package_character, -1, true,
                                    gNoAdsPackageData.index);
        return FlyFromNoAds();
    }
}

// They have no letter: all of it goes to the HUD.
void UIPopupPackageBuy::FlyFromNoAds()
{
    for (const s_RewardItemData& reward : rewardItemList)
        if (reward.reward_kind != e_RewardType::NoAds)
            GetItemEffect(UiManager::Instance()->GetUiMain(), reward);
}

} // namespace quillhaven

#include "services/ui_panel_reward_bridge.h"

#include "services/ad_manager.h"
#include "services/reward_bridge_aes.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelRewardBridge> rewardBridgeScreen{e_UiPanel_RewardBridge, "UIPanelPopup_RewardBridge"};

void UIPanelRewardBridge::describe(Class<UIPanelRewardBridge> c)
{
    using T = UIPanelRewardBridge;
    c.fields<&T::guideObj, &T::infoObj, &T::memberLabel, &T::dragonLabel, &T::adBtnLabel>();
    c.click("loginBtn", &T::LoginBtnClick).click("adBtn", &T::ADBtnClick).click("appBtn", &T::APPBtnClick);
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelRewardBridge::Open(bool guide)
{
    guideObj->setActive(guide);
    infoObj->setActive(!guide);
}

void UIPanelRewardBridge::StartPopupGuideRewardBridge()
{
    Open(true);
}

void UIPanelRewardBridge::StartPopupRewardBridge()
{
    const auto bridge = RewardBridgeAES::Instance();
    Open(false);
    memberLabel->text = std::to_string(bridge->GetRB_SN());
    dragonLabel->text = bridge->GetDragonText();
    UpdateInfo();
}

void UIPanelRewardBridge::UpdateInfo()
{
    adBtnLabel->text = RewardBridgeAES::Instance()->GetADBtnText();
}

void UIPanelRewardBridge::LoginBtnClick()
{
    ExitBtnClick();
    RewardBridgeAES::Instance()->RBMakeAccout();
}

void UIPanelRewardBridge::ADBtnClick()
{
    const auto bridge = RewardBridgeAES::Instance();
    PlayClick();
    if (bridge->conncet_state == RewardBridgeAES::Connected && bridge->CanWatchingAD())
        AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::RewardBridge);
}

void UIPanelRewardBridge::RewardBridgeCallBack()
{
    RewardBridgeAES::Instance()->GetRewardBridgePoint(RewardBridgeAES::Video);
}

void UIPanelRewardBridge::APPBtnClick()
{
    PlayClick();
    RewardBridgeAES::Instance()->excuteApp();
}

} // namespace quillhaven

#include "account/link_reward_popup.h"

#include "account/account_requests.h"
#include "core/analytics.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "engine/services.h"
#include "engine/text.h"
#include "rewards/reward_icons.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/screen_list.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupFacebook> popupFacebookScreen{e_UiPanel_FBInterWorking, "UIPanelPopupFacebook"};

void UIPanelPopupFacebook::describe(Class<UIPanelPopupFacebook> c)
{
    using T = UIPanelPopupFacebook;
    c.fields<&T::titleLabel, &T::rewardTexture, &T::rewardLabel, &T::buttonGroup, &T::doNotLookObj, &T::doNotLookLabel,
             &T::interworkingLabel>();
    c.click("exitBtn", &T::ExitBtnClick).click("doNotLookBtn", &T::DoNotLookBtnClick);
    c.click("interworkingBtn", &T::InterworkingBntClick);
}

// New players can't refuse for good yet.
void UIPanelPopupFacebook::StartPopupFacebookReward()
{
    const auto user = UserDataManager::Instance();
    DBSend_FacebookInterwork(OpenOffer);
    titleLabel->text = Text(1399);
    IconTextureSetByRewardDate(rewardTexture, {e_RewardType::Cash, 0, user->FBInterRewardAmount});
    rewardLabel->text = CountText(user->FBInterRewardAmount);
    doNotLookLabel->text = Text(1400);
    interworkingLabel->text = Text(448);
    const bool canRefuse = user->UserLevel() >= GameDataManager::fbInterworkingLevel;
    buttonGroup->setPosition({canRefuse ? 0 : -168, 0, 0});
    doNotLookObj->setActive(canRefuse);
}

void UIPanelPopupFacebook::DoNotLookBtnClick()
{
    DBSend_FacebookInterwork(RefuseOffer);
    ExitBtnClick();
}

void UIPanelPopupFacebook::InterworkingBntClick()
{
    SendAllAnalyticsCustomEvent("Account_Connect_FB_PopupYesBtn", UserValues(), false);
    AuthManager::Instance()->SignIn(e_SocialPlatformType::Facebook);
    ExitBtnClick();
}

} // namespace quillhaven

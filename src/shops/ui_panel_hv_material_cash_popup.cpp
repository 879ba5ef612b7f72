#include "shops/ui_panel_hv_material_cash_popup.h"

#include "data/cash_prices.h"
#include "engine/text.h"
#include "shops/cash_swaps.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/popup_motion.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void UIPanelHVMaterialCashPopup::describe(Class<UIPanelHVMaterialCashPopup> c)
{
    using T = UIPanelHVMaterialCashPopup;
    c.field("socialPointAmount", &T::socialPointAmount).field("okBtnLabel", &T::okBtnLabel);
    c.click("okBtn", &T::OkBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelHVMaterialCashPopup::StartSocialpointCashPopup(int missing)
{
    needSocialpoint = missing;
    needCash = TransNeedSocialpointCash(missing);
    socialPointAmount->text = formatText("X {0}", missing);
    okBtnLabel->text = toText(needCash);
    object().get<PopupMotion>()->Open();
}

void UIPanelHVMaterialCashPopup::OkBtnClick()
{
    const auto tutorial = TutorialManager::Instance();
    const int bought = std::exchange(needSocialpoint, 0); // a second press buys nothing
    if (bought == 0 || !tutorial->TutorialPassByValue("PopupOk"))
        return;
    ExitBtnClick();
    if (UserDataManager::Instance()->GetCash() < needCash)
        return OpenScreen<UIPopupLackGoldCash>(e_UiPanel_PopupLackGoldCash)->UIPopupLackCash();
    DBSend_GetSwapCashForSp(e_ServerPHPType::User, bought, {}, "");
    tutorial->TutorialNextStep("PopupOk");
}

void UIPanelHVMaterialCashPopup::ExitBtnClick()
{
    constexpr int click = 2;
    HVSoundManager::Instance()->StartSound(click);
    object().get<PopupMotion>()->Close();
}

} // namespace quillhaven

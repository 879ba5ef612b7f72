#include "account/withdrawal_popup.h"

#include "account/account_requests.h"
#include "engine/text.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupWithdrawal> popupWithdrawalScreen{e_UiPanel_PopupWithdrawal, "UIPanelPopupWithdrawal"};

void UIPanelPopupWithdrawal::describe(Class<UIPanelPopupWithdrawal> c)
{
    using T = UIPanelPopupWithdrawal;
    c.field<&T::background>("Window");
    c.fields<&T::titleLabel, &T::descLabel, &T::nickNameInput, &T::continueBtnLabel, &T::withdrawalBtnLabel,
             &T::withdrawalBtn, &T::upperEdge, &T::lowerEdge>();
    c.click("continueBtn", &T::ContinueBtnClick).click("withdrawalBtn", &T::WithdrawalBtnClick);
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelPopupWithdrawal::on_create()
{
    nickNameInput->onChange = {callOf(this, &UIPanelPopupWithdrawal::CheckWithdrawalBtnState)};
}

void UIPanelPopupWithdrawal::StartPopupWithdrawal()
{
    constexpr int aroundDescription = 404;

    const std::string& nickName = UserDataManager::Instance()->NickName();
    nickNameInput->keyboard = {};
    nickNameInput->select(false);
    nickNameInput->hint = nickName;
    nickNameInput->setValue("");
    CheckWithdrawalBtnState();
    titleLabel->text = Text(1491);
    continueBtnLabel->text = Text(1494);
    withdrawalBtnLabel->text = Text(1495);
    descLabel->text = Text(1493, nickName);
    const int height = int(descLabel->size().y) + aroundDescription;
    background->height = height;
    upperEdge->setPosition({0, height / 2, 0});
    lowerEdge->setPosition({0, -height / 2, 0});
}

void UIPanelPopupWithdrawal::CheckWithdrawalBtnState()
{
    inputState = nickNameInput->value() == UserDataManager::Instance()->NickName();
    withdrawalBtn->setNormalSprite(inputState ? "btn_common_middle_normal" : "common_button_disable");
}

void UIPanelPopupWithdrawal::WithdrawalBtnClick()
{
    PlayClick();
    if (!inputState)
        return;
    DBSend_DeleteAccount();
    Leave(withdrawalBtnCallback);
}

void UIPanelPopupWithdrawal::ContinueBtnClick()
{
    PlayClick();
    Leave(continueBtnCallback);
}

void UIPanelPopupWithdrawal::ExitBtnClick()
{
    PlayClick();
    Leave(exitBtnCallback);
}

void UIPanelPopupWithdrawal::Leave(const std::function<void()>& told)
{
    if (told)
        told();
    Close();
}

} // namespace quillhaven

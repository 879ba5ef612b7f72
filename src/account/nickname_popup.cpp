#include "account/nickname_popup.h"

#include "core/state_manager.h"
#include "custom/custom_requests.h"
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "rewards/text_hud.h"
#include "shops/ui_cash_store.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/typed_text.h"
#include "ui/word_filter_tables.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr size_t shortestName = 2;

bool IsFree()
{
    return UserDataManager::Instance()->IsNicknameChangeable;
}

} // namespace

const GameScreen<UIPanelPopupNickName> popupNickNameScreen{
    e_UiPanel_PopupNickName, "UIPanelPopupNickName", {.z = -500}};

void UIPanelPopupNickName::describe(Class<UIPanelPopupNickName> c)
{
    using T = UIPanelPopupNickName;
    c.fields<&T::nickNameInput, &T::okBtn, &T::cashBtn, &T::cashLabel, &T::descObj, &T::descLabel, &T::noticePlace>();
    c.click("okBtn", &T::NickNameChangeBtnClick).click("cashBtn", &T::NickNameChangeBtnClick);
    c.click("background", &T::ExitBtnClick);
}

void UIPanelPopupNickName::on_create()
{
    nickNameInput->onChange.push_back(callOf(this, &UIPanelPopupNickName::NickNameOnChange));
}

const Ref<Button>& UIPanelPopupNickName::ChangeBtn() const
{
    return IsFree() ? okBtn : cashBtn;
}

void UIPanelPopupNickName::StartChangeNickNamePopup()
{
    okBtn->object().setActive(IsFree());
    cashBtn->object().setActive(!IsFree());
    cashLabel->text = formatText("{0}{1}", My<CashPrices>().gNickSwapCash, Text(1791));
    nickNameInput->keyboard = {};
    nickNameInput->setValue("");
    ChangeBtn()->setEnabled(false);
    SetDescLabel("", false);
    if (!StateManager::Instance()->isLoadNickNameWord)
        Thread_GetWordFilterTableForNickName();
}

void UIPanelPopupNickName::NickNameOnChange()
{
    nickNameInput->setValue(CheckInputTextNickName(nickNameInput->value()));
    ChangeBtn()->setEnabled(!nickNameInput->value().empty());
}

void UIPanelPopupNickName::NickNameChangeBtnClick()
{
    PlayClick();
    if (!IsFree() && UserDataManager::Instance()->GetCash() < My<CashPrices>().gNickSwapCash)
    {
        const auto lack = OpenScreen<UIPopupLackGoldCash>();
        lack->UIPopupLackCash();
        lack->gConfirmDel = callOf(this, &UIPanelPopupNickName::LackGoldCashInvoke);
        return;
    }
    SetDescLabel("", false);
    gNickName = nickNameInput->value();
    nickNameInput->setValue("");
    Ask({.text = formatText("{0}\n\n\n{1}", gNickName, Text(1637)), .no = Text(517)})
        .then(callOf(this, &UIPanelPopupNickName::NickNameChangeOK));
}

void UIPanelPopupNickName::LackGoldCashInvoke()
{
    OpenScreen<UICashStore>()->StartUICashStore(true);
}

void UIPanelPopupNickName::NickNameChangeOK()
{
    if (textLength(gNickName) < shortestName)
        return UiTextHudDepthWaitTime(noticePlace, Text(889), 0);
    if (WordFilteringNickName(gNickName))
    {
        start(ChangeNickName());
        return;
    }
    ShowMessage(Text(979));
    nickNameInput->setValue("");
    ChangeBtn()->setEnabled(false);
}

Sequence UIPanelPopupNickName::ChangeNickName()
{
    const Answer answer = co_await DBSend_SwapNickName(gNickName, !IsFree());
    constexpr int taken = 11, forbidden = 35;
    const int code = Number(answer["retcd"]);
    if (code == taken || code == forbidden)
        SetDescLabel(code);
    if (code == 0)
        Close();
}

void UIPanelPopupNickName::SetDescLabel(const std::string& text, bool isShown)
{
    descLabel->text = text;
    descObj->setActive(isShown);
}

void UIPanelPopupNickName::SetDescLabel(int returnCode)
{
    constexpr int cantBeUsed = 142;
    SetDescLabel(Text(cantBeUsed), returnCode != 0);
}

void UIPanelPopupNickName::Close()
{
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

} // namespace quillhaven

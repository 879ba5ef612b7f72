// What its buttons do. The questions are in hv_cash_popup_questions.cpp.
#include "shops/hv_cash_popup.h"

#include "core/lessons.h"
#include "core/session.h"
#include "production/slot_requests.h"
#include "shops/cash_swaps.h"
#include "shops/ui_cash_store.h"
#include "shops/ui_time_sale.h"
#include "town/units/material_requests.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/popup_motion.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelHVCashPopupScript> hvCashPopupScreen{e_UiPanel_HVCash, "UIPanelHVCashPopup", {.z = -4500}};

void UIPanelHVCashPopupScript::describe(Class<UIPanelHVCashPopupScript> c)
{
    using T = UIPanelHVCashPopupScript;
    c.fields<&T::itemGroup, &T::lineSpriteObj, &T::freeLabelObj, &T::gTimeSaleTrans, &T::okBtn, &T::packageBtn,
             &T::confirmBtn, &T::exitBtn, &T::okBtnLabel, &T::confirmBtnLabel, &T::packageBtnLabel, &T::singleItemLabel,
             &T::subLabel, &T::titleLabel, &T::okBtnCashSprite, &T::singleItemSprite>();
    c.field<&T::mainBackSprite>("Window").field<&T::shadow>("Shadow");
    c.field<&T::mtrlTexture>();
    c.click("okBtn", &T::OkBtnClick).click("exitBtn", &T::ExitBtnClick).click("confirmBtn", &T::ConfirmBtnClick);
    c.click("packageBtn", &T::PackageBtnClick).lesson().click("Cover", &T::BlockObjClick);
}

void UIPanelHVCashPopupScript::OkBtnClick()
{
    const auto tutorial = TutorialManager::Instance();
    const auto user = UserDataManager::Instance();
    if (!isAsking || buying.lasts() || !tutorial->TutorialPassByValue("PopupOk"_lesson))
        return;
    if (needCash > 0 && !tutorial->TutorialState() && user->GetCash() < needCash)
        return RefuseForLackOf(false);
    if (popupType != Verifydungeon)
        tutorial->TutorialNextStep("PopupOk"_lesson);

    switch (popupType)
    {
    case BuymtrlbyGold:
        if (user->GetGold() < needGold)
            return RefuseForLackOf(true);
        return Buy();
    case Buymtrl:
    case Unlockslot:
    case LackGold:
        return Buy();
    case UnlockFogArea:
        if (!UseConfirmBtn)
            return Answer();
        okBtn->object().setActive(false);
        return confirmBtn->object().setActive(true);
    default:
        Answer();
    }
}

void UIPanelHVCashPopupScript::RefuseForLackOf(bool gold)
{
    ExitBtnClick(true);
    const auto popup = OpenScreen<UIPopupLackGoldCash>();
    gold ? popup->UIPopupLackGold() : popup->UIPopupLackCash();
}

void UIPanelHVCashPopupScript::Buy()
{
    const bool inGold = popupType == BuymtrlbyGold;
    std::vector<PendingAnswer> agreements;
    if (popupType == Unlockslot)
        agreements.push_back(DBSend_Set_UnlockSlot(unit_guid, std::any_cast<int>(returnValue)));
    if (!inGold && needGold > 0)
        agreements.push_back(DBSend_GetSwapCashForGold(needGold));
    if (Get_Mtrl_List_Count() > 0)
        agreements.push_back(DBSend_Get_BuyMtrl(1, inGold ? MaterialPrice::InGold : MaterialPrice::InCash));
    CloseTimeSale(gTimeSale);
    buying = WithSession().start(LeadOn(this, std::move(agreements), TakePurchase()));
}

// What is done once the server has agreed. Neither the price nor who asked for it may change until then.
std::function<void()> UIPanelHVCashPopupScript::TakePurchase()
{
    const auto [gold, cash] = popupType == LackGold ? std::pair(needGold, needCash) : std::pair(0, 0);
    return [call = std::exchange(OkBtnClickCallback, nullptr), value = returnValue, gold = gold, cash = cash] {
        if (gold > 0)
        {
            UserDataManager::Instance()->AddGold(gold);
            UserDataManager::Instance()->SpendCash(cash);
        }
        if (call)
            call(value);
    };
}

// Also once the popup has closed, as when the town is left.
Sequence UIPanelHVCashPopupScript::LeadOn(Ref<UIPanelHVCashPopupScript> popup, std::vector<PendingAnswer> agreements,
                                          std::function<void()> bought)
{
    const int answered = popup->questions;
    for (const PendingAnswer& agreement : agreements)
        co_await agreement;
    popup->buying = {};
    if (popup->questions == answered)
        popup->CancelBtnClickCallback = nullptr;
    bought();
    if (popup->questions == answered)
        popup->ExitBtnClick(true);
}

// Who is answered may ask the next question right here: then the popup stays.
void UIPanelHVCashPopupScript::Answer()
{
    const int answered = questions;
    if (const auto call = std::exchange(OkBtnClickCallback, nullptr))
        call(returnValue);
    if (questions == answered)
        ExitBtnClick(true);
}

void UIPanelHVCashPopupScript::ConfirmBtnClick()
{
    if (isAsking && popupType == UnlockFogArea)
        Answer();
    else
        ExitBtnClick(true);
}

void UIPanelHVCashPopupScript::PackageBtnClick()
{
    if (!isAsking)
        return;
    OpenScreen<UICashStore>()->StartUIPackageStore(packageIndex);
    ExitBtnClick(true);
}

void UIPanelHVCashPopupScript::Leave(const char* action)
{
    if (isAsking && !buying.lasts())
        doGuided(action, [this] { ExitBtnClick(true); });
}

void UIPanelHVCashPopupScript::ExitBtnClick(bool sound)
{
    if (!isAsking || buying.lasts())
        return;
    isAsking = false;
    if (sound)
        PlayClick();
    OkBtnClickCallback = nullptr;
    needCash = 0;
    Clear_Mtrl_list();
    start(ClosePanel());
    if (!IsOpen(e_UiPanel_CookBookPopup) && !IsOpen(e_UiPanel_Upgrade) && !IsOpen(e_UiPanel_CastleUpgrade))
        CloseTimeSale(gTimeSale);
}

// Whoever has it closed right after its opening still sets the callback.
Sequence UIPanelHVCashPopupScript::ClosePanel()
{
    const int closed = questions;
    co_await nextFrame();
    if (questions == closed)
        TellClosed();
    if (questions != closed)
        co_return; // it asks again
    object().get<PopupMotion>()->Close();
    UiManager::Instance()->ShowChat();
}

void UIPanelHVCashPopupScript::TellClosed()
{
    if (const auto call = std::exchange(CancelBtnClickCallback, nullptr))
        call(returnValue);
}

// Also when the town is left: nobody is asked any more.
void UIPanelHVCashPopupScript::on_hidden()
{
    isAsking = false;
    popupType = None;
    OkBtnClickCallback = CancelBtnClickCallback = nullptr;
}

} // namespace quillhaven

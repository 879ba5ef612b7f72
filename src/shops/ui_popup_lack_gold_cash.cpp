#include "ui/popups/ui_popup_lack_gold_cash.h"

#include "shops/ui_cash_store.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

void OpenStore(UIPopupLackGoldCash::LACK_KIND lack)
{
    const auto enter = [lack](const Ref<Object>& panel) {
        const auto store = panel->get<UICashStore>();
        if (lack == UIPopupLackGoldCash::LACK_CASH)
            store->StartUICashStore(false);
        else
            store->StartUIGoldStore(false);
        const auto screens = UiManager::Instance();
        const auto adventure = screens->GetUiPanelArr(e_UiPanel_ContinentAdventure);
        if (!adventure || !adventure->active())
            screens->AllPanelCloseNotSelf(e_UiPanel_CashStore);
    };
    UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_CashStore, enter, {.loadingUI = true});
}

} // namespace

const GameScreen<UIPopupLackGoldCash> popupLackGoldCashScreen{
    e_UiPanel_PopupLackGoldCash, "UIPanelPopupLackGoldCash", {.rise = 5100, .z = -4500}};

void UIPopupLackGoldCash::describe(Class<UIPopupLackGoldCash> c)
{
    c.field<&UIPopupLackGoldCash::contLabel>();
    c.click("okBtn", &UIPopupLackGoldCash::PopupConfirm).lesson();
    c.click("closeBtn", &UIPopupLackGoldCash::ExitBtnClick);
}

void UIPopupLackGoldCash::Show(LACK_KIND lack)
{
    object().setPosition({0, 0, -5500});
    lackKind = lack;
    contLabel->text = Text(lack == LACK_GOLD ? 1027 : 1028);
}

void UIPopupLackGoldCash::PopupConfirm()
{
    const auto confirm = gConfirmDel;
    ExitBtnClick();
    if (confirm)
        confirm();
    else
        OpenStore(lackKind);
}

void UIPopupLackGoldCash::ExitBtnClick()
{
    if (!object().active())
        return; // closed already
    PlayClick();
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

} // namespace quillhaven

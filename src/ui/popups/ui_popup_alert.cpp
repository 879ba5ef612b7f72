/*
 * Shows the text that fits the login alert held by StateManager, and moves the login to its next
 * state once the player confirms. The text is chosen anew at each LoginPopupAlert, which also
 * makes the object visible.
 */
#include "ui/popups/ui_popup_alert.h"

#include "core/state_manager.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

// Gives a number in the text table; an alert without a case of its own gets 143.
int AlertText(POPUP_ALERT alert)
{
    switch (alert)
    {
    case POPUP_ALERT_CAN_NOT_SAVE_NEWID:
        return 835;
    case POPUP_ALERT_OFFLINE_SERVER:
        return 836;
    default:
        return 143;
    }
}

} // namespace

const GameScreen<UIPopupAlert> popupAlertScreen{e_UiPanel_PopupAlert, "UIPanelPopupAlert"};

void UIPopupAlert::describe(Class<UIPopupAlert> c)
{
    c.field<&UIPopupAlert::ContLabel>();
    c.click("okBtn", &UIPopupAlert::PopupConfirm);
}

void UIPopupAlert::LoginPopupAlert()
{
    const int text = AlertText(StateManager::Instance()->GetLogin_Alert_Type());
    ContLabel->text = Text(text);
    object().setActive(true);
}

void UIPopupAlert::PopupConfirm()
{
    StateManager::Instance()->ChangeNextLoginState();
    UiManager::Instance()->CloseUiPanelGameObj(object());
    object().setActive(false); // the start scene shows it without opening it as a screen
}

} // namespace quillhaven

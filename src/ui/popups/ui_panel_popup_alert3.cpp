/*
 * Shows three texts looked up by their numbers and waits for one button. The callbacks are
 * optional; the click gives gBoolDel the value from StartUI, then calls gVoidDel, and closes the
 * popup only if both calls of IsOverAfterTelling return true.
 */
#include "ui/popups/ui_panel_popup_alert3.h"

#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupAlert3> popupAlert3Screen{e_UiPanel_PopupAlert3, "UIPanelPopupAlert3"};

void UIPanelPopupAlert3::describe(Class<UIPanelPopupAlert3> c)
{
    using T = UIPanelPopupAlert3;
    c.fields<&T::gTitleLabel, &T::gMainLabel, &T::gButtonLabel>();
    c.click("gOkBtn", &T::OKBtnClick);
}

Ref<UIPanelPopupAlert3> UIPanelPopupAlert3::Get()
{
    return OpenScreen<UIPanelPopupAlert3>();
}

Ref<UIPanelPopupAlert3> UIPanelPopupAlert3::NAGet()
{
    return ScreenOf<UIPanelPopupAlert3>(UiManager::Instance()->GetUIPanelGameObject(e_UiPanel_PopupAlert3));
}

void UIPanelPopupAlert3::StartUI(int titleNum, int mainNum, int btnNum, bool isBoolValue)
{
    BeginQuestion();
    object().setPosition({0, 0, -5000});
    gTitleLabel->text = Text(titleNum);
    gMainLabel->text = Text(mainNum);
    gButtonLabel->text = Text(btnNum);
    gBoolValue = isBoolValue;
}

void UIPanelPopupAlert3::OKBtnClick()
{
    PlayClick();
    // Both members are emptied before either callback runs, so a callback that sets them anew does
    // not have its work wiped here.
    const auto plain = std::exchange(gVoidDel, nullptr);
    const bool isLast = IsOverAfterTelling(std::exchange(gBoolDel, nullptr), gBoolValue);
    // The plain callback stands first in the condition, so it gets its turn even if isLast is
    // false.
    if (IsOverAfterTelling(plain) && isLast)
        ExitUI();
}

void UIPanelPopupAlert3::ExitUI()
{
    gBoolDel = nullptr;
    gVoidDel = nullptr;
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

} // namespace quillhaven

/*
 * Opens one shared popup screen, by its number, for either a message with one button or a question
 * with two, and wraps the caller's functions to drop the text that the popup passes along.
 */
#include "ui/popups/error_popup.h"

#include "ui/open_screen.h"
#include "ui/popups/popup_new.h"

namespace quillhaven
{

void ShowErrorPopup(const std::string& button, const std::string& message, std::function<void()> closed)
{
    const auto popup = OpenScreen<UIPanelHVPopupNewScript>(e_UiPanel_HVPopupError);
    popup->StartHVPopupNewScriptOneBtnLocal(button, message);
    // Cancelling counts as closing too. The function is called unchecked, so it must not be empty.
    popup->OkBtnRetutn = popup->CancelBtnRetutn = [closed = std::move(closed)](const std::string&) { closed(); };
}

bool IsErrorPopupOpen()
{
    return bool(FindOpenScreen<UIPanelHVPopupNewScript>(e_UiPanel_HVPopupError));
}

void ShowQuestionPopup(const std::string& yesButton, const std::string& noButton, const std::string& message,
                       std::function<void()> yes, std::function<void()> no)
{
    const auto popup = OpenScreen<UIPanelHVPopupNewScript>(e_UiPanel_HVPopupError);
    popup->StartHVPopupNewScriptTwoBtn(yesButton, noButton, message);
    // Both answers need a function; calling an empty one throws.
    popup->OkBtnRetutn = [yes = std::move(yes)](const std::string&) { yes(); };
    popup->CancelBtnRetutn = [no = std::move(no)](const std::string&) { no(); };
}

} // namespace quillhaven

// The general popup: tells the player something, or asks. `HVPopupNew` is made anew for every message; `HVPopupError`
// is kept and covers every other screen. Fill it through one `Start...`, then set the callbacks.
#pragma once

#include <functional>
#include <string>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "ui/popups/asking_popup.h"

namespace quillhaven
{

class UIPanelHVPopupNewScript : public AskingPopup
{
public:
    using VoidDelegateMethod = std::function<void(const std::string& returnValue)>;

    // Called with the return value before the popup closes, and forgotten when it has closed. The back key cancels.
    VoidDelegateMethod OkBtnRetutn, CancelBtnRetutn;

    void StartHVPopupNewScriptOneBtn(const std::string& ok, const std::string& message, std::string returnValue = "");
    void StartHVPopupNewScriptOneBtnLocal(const std::string& ok, const std::string& message,
                                          std::string returnValue = ""); // closes silently
    void StartHVPopupNewScriptTwoBtn(const std::string& ok, const std::string& cancel, const std::string& message,
                                     std::string returnValue = "", bool sound = true);
    void StartPopupSDKTwoBtnLocal(const std::string& ok, const std::string& cancel, const std::string& message,
                                  std::string returnValue = "", bool sound = true); // the text brings its own colours
    void StartHVPopupNewScriptFacebook(const std::string& ok, const std::string& cancel, const std::string& message,
                                       const std::string& nickName, int level, std::string returnValue = "");

    void OkBtnClick() { Answer(OkBtnRetutn); }
    void CancelBtnClick() { Answer(CancelBtnRetutn); }
    void PopupExit();
    void ExitBtnClick() override { CancelBtnClick(); }

    void on_hidden() override { OkBtnRetutn = CancelBtnRetutn = nullptr; }

    static void describe(Class<UIPanelHVPopupNewScript>);

private:
    void Fill(const std::string& ok, const std::string& message, std::string value);
    void Answer(const VoidDelegateMethod& asker);

    Ref<Object> defaultGroup, FBGroup;
    Ref<Button> okBtn, cancelBtn;
    Ref<Label> okBtnLabel, cancelBtnLabel, textLabel;
    Ref<Label> FBNickName, FBTextLabel, FBOkBtnLabel, FBCancelBtnLabel;
    std::string returnValue;
    bool sound_state = true; // closing can be heard
};

} // namespace quillhaven

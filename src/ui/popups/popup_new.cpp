/*
 * Fills one popup in several shapes: with one button, with two, or with a second group of widgets
 * that also names a player. Each starting method passes through Fill, which sets up the shape with
 * one button, and then changes what differs. The buttons of both groups lead to the same two
 * handlers, whose Answer passes returnValue to the callback and closes through PopupExit. Hiding
 * the panel drops the callbacks.
 */
#include "ui/popups/popup_new.h"

#include "ui/number_texts.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

constexpr float buttonHeight = -186, buttonDistance = 160; // from the centre

} // namespace

// Two screens run on this one class, so a change to it affects both.
const GameScreen<UIPanelHVPopupNewScript> hvPopupNewScreen{
    e_UiPanel_HVPopupNew, "UIPanelHVPopupNew", {.isFresh = true}};
const GameScreen<UIPanelHVPopupNewScript> popupErrorScreen{
    e_UiPanel_HVPopupError, "UIPanelHVPopupError", {.rise = 6100, .z = -6000}};

void UIPanelHVPopupNewScript::describe(Class<UIPanelHVPopupNewScript> c)
{
    using T = UIPanelHVPopupNewScript;
    c.fields<&T::defaultGroup, &T::okBtn, &T::cancelBtn, &T::okBtnLabel, &T::cancelBtnLabel, &T::textLabel>();
    c.click("okBtn", &T::OkBtnClick).click("cancelBtn", &T::CancelBtnClick);

    c.fields<&T::FBGroup, &T::FBNickName, &T::FBTextLabel, &T::FBOkBtnLabel, &T::FBCancelBtnLabel>();
    c.click("FBOkBtn", &T::OkBtnClick).click("FBCancelBtn", &T::CancelBtnClick);
}

// Undoes what an earlier message may have left behind: the second group, the cancel button and an
// OK button moved to the side.
void UIPanelHVPopupNewScript::Fill(const std::string& ok, const std::string& message, std::string value)
{
    BeginQuestion();
    defaultGroup->setActive(true);
    FBGroup->setActive(false);
    cancelBtn->object().setActive(false);
    okBtn->object().setPosition({0, buttonHeight, 0});
    okBtnLabel->text = ok;
    textLabel->text = message;
    returnValue = std::move(value);
}

void UIPanelHVPopupNewScript::StartHVPopupNewScriptOneBtn(const std::string& ok, const std::string& message,
                                                          std::string value)
{
    Fill(ok, message, std::move(value));
}

void UIPanelHVPopupNewScript::StartHVPopupNewScriptOneBtnLocal(const std::string& ok, const std::string& message,
                                                               std::string value)
{
    Fill(ok, message, std::move(value));
    sound_state = false;
}

void UIPanelHVPopupNewScript::StartHVPopupNewScriptTwoBtn(const std::string& ok, const std::string& cancel,
                                                          const std::string& message, std::string value, bool sound)
{
    Fill(ok, message, std::move(value));
    cancelBtn->object().setActive(true);
    // The buttons stand on either side of the centre, OK at 160 and cancel at -160, both at the
    // height of -186.
    okBtn->object().setPosition({buttonDistance, buttonHeight, 0});
    cancelBtn->object().setPosition({-buttonDistance, buttonHeight, 0});
    cancelBtnLabel->text = cancel;
    sound_state = sound;
}

void UIPanelHVPopupNewScript::StartPopupSDKTwoBtnLocal(const std::string& ok, const std::string& cancel,
                                                       const std::string& message, std::string value, bool sound)
{
    StartHVPopupNewScriptTwoBtn(ok, cancel, message, std::move(value), sound);
}

void UIPanelHVPopupNewScript::StartHVPopupNewScriptFacebook(const std::string& ok, const std::string& cancel,
                                                            const std::string& message, const std::string& nickName,
                                                            int level, std::string value)
{
    Fill(ok, message, std::move(value));
    // Fill has just switched the default group on, so the groups are swapped after it. The second
    // group has labels of its own, which is why the texts are written once more.
    defaultGroup->setActive(false);
    FBGroup->setActive(true);
    FBOkBtnLabel->text = ok;
    FBCancelBtnLabel->text = cancel;
    FBTextLabel->text = message;
    FBNickName->text = LevelText(level) + " " + nickName;
    sound_state = false;
}

// If IsOverAfterTelling returns false, the popup stays open and PopupExit is not reached.
void UIPanelHVPopupNewScript::Answer(const VoidDelegateMethod& asker)
{
    if (IsOverAfterTelling(asker, returnValue))
        PopupExit();
}

// Calls neither callback, so closing the popup this way gives no answer. The click sound belongs
// to the closing and not to the buttons.
void UIPanelHVPopupNewScript::PopupExit()
{
    if (sound_state)
        PlayClick();
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven

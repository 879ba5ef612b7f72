/*
 * Serves many small questions and notices with one popup. The public setters choose text, button
 * size and whether cancelling is offered, then share one method that lays everything out. A click
 * goes through the lesson guide to the opener's callback, after which the popup forgets its
 * callbacks, closes and brings back the chat.
 */
#include "ui/popups/hv_popup.h"

#include "core/lessons.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr int okText = 89, deletePhotoText = 1265;
constexpr int wideLabel = 42, shortLabel = 50; // font sizes of the OK button

} // namespace

const GameScreen<UIPanelHVPopupScript> hvPopupScreen{
    e_UiPanel_HVPopup, "UIPanelHVPopup", {.isFresh = true, .z = -6000}};

void UIPanelHVPopupScript::describe(Class<UIPanelHVPopupScript> c)
{
    using T = UIPanelHVPopupScript;
    c.fields<&T::okBtn, &T::cancelBtn, &T::okBtnLabel, &T::textLabel, &T::subLabel, &T::textSoloPosition,
             &T::textMultiPosition>();
    c.click("okBtn", &T::OkBtnClick).click("cancelBtn", &T::CancelBtnClick);
}

// Sets position, extra label, font size and cancel button every time, so nothing is left over from
// the message before. Changes for a special case must follow this call.
void UIPanelHVPopupScript::Show(const std::string& message, const std::string& ok, int fontSize, bool canCancel)
{
    textLabel->text = message;
    textLabel->object().setPosition(textSoloPosition);
    subLabel->setActive(false);
    okBtnLabel->text = ok;
    okBtnLabel->fontSize = fontSize;
    cancelBtn->object().setActive(canCancel);
    object().setActive(true);
}

void UIPanelHVPopupScript::HVPopupSetting(const std::string& message)
{
    Show(message, Text(okText), shortLabel, false);
}

void UIPanelHVPopupScript::HVPopupSettingNoLocalize(const std::string& message, bool sound)
{
    // Takes the button's word from LocalizationManager's own message instead of looking it up by
    // number as the other setters do.
    Show(message, LocalizationManager::Instance()->GetNowLanguageMessage_Confirm(), shortLabel, false);
    m_isSound = sound;
}

void UIPanelHVPopupScript::PopupCoupon(eCouponResultType result)
{
    const std::map<eCouponResultType, int> messages = {
        {eCouponResultType::WRONG_NUMBER, 1645}, {eCouponResultType::ALREADY_USE, 1646},
        {eCouponResultType::EXPIRED, 1647},      {eCouponResultType::DUPLICATE_ACCOUNT, 1648},
        {eCouponResultType::SAME_GROUP, 1651},
    };
    const auto message = messages.find(result);
    // A result without an entry still opens the popup, with an empty message.
    Show(message != messages.end() ? Text(message->second) : "", Text(okText), wideLabel, false);
}

void UIPanelHVPopupScript::HVPopupSetMainAndBtnText(const std::string& message, const std::string& ok)
{
    Show(message, ok, wideLabel, true);
}

void UIPanelHVPopupScript::HVPopupDgStart(const std::string& message)
{
    Show(message, Text(okText), shortLabel, true);
}

void UIPanelHVPopupScript::PopupPost(const std::string& message)
{
    Show(message, Text(okText), wideLabel, true);
}

void UIPanelHVPopupScript::PopupUserInfoPhotoDel()
{
    Show(Text(deletePhotoText), Text(okText), shortLabel, true);
    // After Show, which has just put the text in its solo place and hidden the second label.
    textLabel->object().setPosition(textMultiPosition);
    subLabel->setActive(true);
}

void UIPanelHVPopupScript::OkBtnClick()
{
    doGuided("PopupOk"_lesson, [this] {
        // Read before either branch runs, so the value returned to the guide still tells which way
        // was taken.
        const bool isAnswered = !wareMoveState; // else the storehouse tells the guide once it is open
        isAnswered ? Answer(OkBtnCallback) : WareMove();
        return isAnswered;
    });
}

void UIPanelHVPopupScript::CancelBtnClick()
{
    doGuided("ExitButton"_lesson, [this] { Answer(CancelBtnCallback); });
}

// Takes the function by value: the callback members may be cleared while it runs, and the copy
// keeps it alive. An empty one just closes the popup.
void UIPanelHVPopupScript::Answer(std::function<void()> asker)
{
    if (asker)
        asker();
    ExitPopup();
}

void UIPanelHVPopupScript::ExitPopup()
{
    if (m_isSound)
        PlayClick();
    // Cleared before closing, so the next opening can't call an old answer. Since this follows the
    // asker, callbacks that it sets on this popup are lost.
    OkBtnCallback = CancelBtnCallback = nullptr;
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
    UiManager::Instance()->ShowChat();
}

} // namespace quillhaven

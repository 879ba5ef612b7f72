// A message that asks for a yes, also for the few cases that need more: a full storehouse, a photo, a coupon.
#pragma once

#include <functional>
#include <string>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

enum class eCouponResultType
{
    SUCCESS,
    WRONG_NUMBER,
    ALREADY_USE,
    EXPIRED,
    DUPLICATE_ACCOUNT,
    SAME_GROUP,
};

class UIPanelHVPopupScript : public HVUIPanelInterface
{
public:
    std::function<void()> OkBtnCallback, CancelBtnCallback;

    // With an OK alone
    void HVPopupSetting(const std::string& message);
    void HVPopupSettingNoLocalize(const std::string& message, bool sound); // before there is a table of texts
    void PopupCoupon(eCouponResultType);

    // With a way to say no
    void HVPopupSetMainAndBtnText(const std::string& message, const std::string& ok);
    void HVPopupDgStart(const std::string& message);
    void PopupPost(const std::string& message);
    void PopupUserInfoPhotoDel();
    void PopupWareVolume(const std::string& message); // leads to a larger storehouse, if there is one, and into it

    void OkBtnClick();
    void CancelBtnClick();
    void ExitPopup();
    void AndroidBackBtnClick() override { CancelBtnClick(); }
    void SystemCloseCall() override { ExitPopup(); }

    static void describe(Class<UIPanelHVPopupScript>);

private:
    void Show(const std::string& message, const std::string& ok, int fontSize, bool canCancel);
    void WareMove();
    void Answer(std::function<void()> asker);

    Ref<Button> okBtn, cancelBtn;
    Ref<Label> okBtnLabel, textLabel;
    Ref<Object> subLabel;
    vec3 textSoloPosition{0, 50, 0}, textMultiPosition{0, 90, 0}; // of the message, without and with the text below it
    bool m_isSound = true;
    bool wareMoveState = false; // OK leads into the storehouse
};

} // namespace quillhaven

// Offers something for cash, with a button for yes and one for no. What the answer leads to, also whether the player
// has the cash, is the business of whoever asks. Start it, then set the callbacks.
#pragma once

#include <any>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "ui/popups/asking_popup.h"

namespace quillhaven
{

class WidgetRowLayout;

class UIPanelHVCashPopupTwo : public AskingPopup
{
public:
    using ObjectDelegate = std::function<void(const std::any& cashCount)>;

    ObjectDelegate OkBtnClickCallback, CancelBtnClickCallback; // one of them is called, once

    void StartUIPanelHVCashPopupTwo(const std::string& title, const std::string& text, int cashCount,
                                    const std::string& okLabel, const std::string& cancelLabel, bool exitBtnEnable);

    void OkBtnClick() { Answer(OkBtnClickCallback); }
    void CancelBtnClick() { Answer(CancelBtnClickCallback); }
    void ExitBtnClick() override { Answer(nullptr); }
    void AndroidBackBtnClick() override {} // one of the buttons has to be pressed

    static void describe(Class<UIPanelHVCashPopupTwo>);

private:
    void Answer(ObjectDelegate asker);

    Ref<Button> okBtn, cancelBtn, exitBtn;
    Ref<Label> okBtnLabel, cancelBtnLabel, cashLabel, titleLabel, textLabel;
    Ref<WidgetRowLayout> childReposition; // the price
    std::any returnValue;
};

} // namespace quillhaven

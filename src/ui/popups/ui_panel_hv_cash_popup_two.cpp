/*
 * Shows an offer with its price and tells the asker which button was pressed. A start clears both
 * callbacks, so they must be set after it. Both buttons and the exit button meet in Answer, but
 * the exit button brings no callback.
 */
#include "ui/popups/ui_panel_hv_cash_popup_two.h"

#include "engine/text.h"
#include "ui/screen_list.h"
#include "ui/ui_manager.h"
#include "ui/widgets/widget_row_layout.h"

namespace quillhaven
{

const GameScreen<UIPanelHVCashPopupTwo> hvCashPopupTwoScreen{
    e_UiPanel_HVCashTwo, "UIPanelHVCashPopupTwo", {.z = -4500}};

void UIPanelHVCashPopupTwo::describe(Class<UIPanelHVCashPopupTwo> c)
{
    using T = UIPanelHVCashPopupTwo;
    c.fields<&T::okBtn, &T::cancelBtn, &T::exitBtn, &T::okBtnLabel, &T::cancelBtnLabel, &T::cashLabel, &T::titleLabel,
             &T::textLabel, &T::childReposition>();
    c.click("okBtn", &T::OkBtnClick).click("cancelBtn", &T::CancelBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelHVCashPopupTwo::StartUIPanelHVCashPopupTwo(const std::string& title, const std::string& text, int cashCount,
                                                       const std::string& okLabel, const std::string& cancelLabel,
                                                       bool exitBtnEnable)
{
    BeginQuestion();
    OkBtnClickCallback = CancelBtnClickCallback = nullptr;
    // The std::any holds an int, so a callback has to take it out as int; std::any_cast to another
    // type, such as long, throws.
    returnValue = cashCount;
    titleLabel->text = title;
    textLabel->text = text;
    cashLabel->text = toText(cashCount);
    okBtnLabel->text = okLabel;
    cancelBtnLabel->text = cancelLabel;
    exitBtn->object().setActive(exitBtnEnable);
    childReposition->SetChildCenterPosition(true);
}

// The callback is taken by value, so it survives the clearing of the members. A second click then
// finds them empty.
void UIPanelHVCashPopupTwo::Answer(ObjectDelegate asker)
{
    OkBtnClickCallback = CancelBtnClickCallback = nullptr;
    if (IsOverAfterTelling(std::move(asker), returnValue))
        UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

} // namespace quillhaven

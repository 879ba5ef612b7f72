/*
 * Ties a button to one of four counting methods of the popup and repeats the call from a sequence
 * for as long as the button is held.
 */
#include "production/mtrl_btn_press.h"

#include "production/ui_popup_ware.h"
#include "tutorial/tutorial_manager.h"

namespace quillhaven
{

void MtrlBtnPress::SetMtrlBtnPress(e_WareCountBtnType btnType, Ref<UIPopupWare> popup)
{
    // In the order of e_WareCountBtnType, whose value is the index here.
    constexpr void (UIPopupWare::*steps[])(int) = {
        &UIPopupWare::SellMtrlCountPlus,
        &UIPopupWare::SellMtrlCountMinus,
        &UIPopupWare::SellPriceCountPlus,
        &UIPopupWare::SellPriceCountMinus,
    };
    CoMtrlBtnPressCount.stop();
    onStep = callOf(popup, steps[size_t(btnType)]);
}

void MtrlBtnPress::on_press(bool pressed)
{
    CoMtrlBtnPressCount.stop();
    if (pressed && !TutorialManager::Instance()->TutorialState())
        CoMtrlBtnPressCount = start(Count());
}

Sequence MtrlBtnPress::Count()
{
    const double since = Time::game;
    onStep(1);
    co_await seconds(DELAY_TIME);
    while (true)
    {
        // Whole seconds are the step: 1 after half a second, 3 after 3.7.
        onStep(std::max(1, int(Time::game - since)));
        co_await nextFrame();
    }
}

} // namespace quillhaven

/*
 * Lets the credits rise from below until they have left the screen at the top, then closes the
 * panel just as its cancel button does.
 */
#include "services/options/ui_panel_credit.h"

#include "engine/device.h"
#include "engine/ui/tween.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelCredit> creditScreen{e_UiPanel_Credit, "UIPanelCredit"};

void UIPanelCredit::describe(Class<UIPanelCredit> c)
{
    c.field<&UIPanelCredit::creditText>();
    c.click("cancelBtn", &UIPanelCredit::ExitBtnClick);
}

void UIPanelCredit::StartPanelCredit()
{
    constexpr float start = -600, beyond = 50, unitsPerSecond = 110;
    // A text 2000 high on a screen 1280 high ends at 3330: 3930 units from the start, or about 36
    // seconds.
    const float end = creditText->size().y + float(device().screen.y) + beyond;
    creditText->object().setPosition({0, start, 0});
    PositionTween::begin(creditText->object(), (end - start) / unitsPerSecond, {0, end, 0}).onFinish = {
        callOf(this, &UIPanelCredit::ExitBtnClick)};
}

} // namespace quillhaven

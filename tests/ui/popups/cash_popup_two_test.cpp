/*
 * Opens the offer once for each of its buttons and notes what its callbacks are told. Yes and no
 * both pass on the price, while the exit closes the popup without telling anybody.
 */
#include "ui/popups/ui_panel_hv_cash_popup_two.h"

#include "tests/ui/screens.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

TEST_F(Screens, AnOfferForCashTellsItsAnswerOnce)
{
    const struct
    {
        const char* button;
        const char* heard;
    } cases[] = {{"okBtn", "yes 10"}, {"cancelBtn", "no 10"}, {"exitBtn", ""}};
    for (const auto& [button, expected] : cases)
    {
        SCOPED_TRACE(button);
        std::string heard;
        const auto popup = OpenScreen<UIPanelHVCashPopupTwo>();
        popup->StartUIPanelHVCashPopupTwo("Mine", "Go on?", 10, "Yes", "No", true);
        popup->OkBtnClickCallback = [&](const std::any& cash) {
            // The cast throws if the price comes as anything but an int.
            heard += "yes " + std::to_string(std::any_cast<int>(cash));
        };
        popup->CancelBtnClickCallback = [&](const std::any& cash) {
            heard += "no " + std::to_string(std::any_cast<int>(cash));
        };
        EXPECT_TRUE(player.sees("10"));
        player.tap(button);
        // A second press after the popup has closed must stay unheard, or the text would become
        // "yes 10yes 10".
        popup->OkBtnClick();
        EXPECT_EQ(heard, expected);
        EXPECT_FALSE(isOpen(e_UiPanel_HVCashTwo));
    }
}

} // namespace

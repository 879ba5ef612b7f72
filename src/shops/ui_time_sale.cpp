#include "shops/ui_time_sale.h"

#include "ui/open_screen.h"
#include "ui/popups/hv_cash_popup.h"

namespace quillhaven
{

void UITimeSale::SystemCloseCall()
{
    if (const auto popup = FindOpenScreen<UIPanelHVCashPopupScript>(e_UiPanel_HVCash))
        popup->ExitBtnClick(true);
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven

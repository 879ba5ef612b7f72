#include "shops/ui_time_sale.h"

#include "shops/package_tables.h"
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

Ref<Object> ShowTimeSale(UITimeSale::eSaleType type, int package, const Ref<Object>& place)
{
    const auto banner = OpenScreen<UITimeSale>(e_UiPanel_TimeSale);
    banner->IsSameType(type);
    banner->ShowSaleType(type, cashShopPackageList.find(package), place);
    return banner->object();
}

void CloseTimeSale(Ref<Object>& banner)
{
    if (const auto open = std::exchange(banner, nullptr); open && open->active())
        UiManager::Instance()->CloseUiPanelGameObj(open);
}

} // namespace quillhaven

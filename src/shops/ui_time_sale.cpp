#include "shops/ui_time_sale.h"

#include "shops/hv_cash_popup.h"
#include "shops/package_tables.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UITimeSale> timeSaleScreen{e_UiPanel_TimeSale, "UITimeSale"};
const GameScreen<UIPanelTimeSale> timeSalePackageScreen{e_UiPanel_TimeSalePackage, "UIPanelTimeSale"};

void UITimeSale::ExitBtnClick()
{
    if (const auto popup = FindOpenScreen<UIPanelHVCashPopupScript>())
        popup->ExitBtnClick(true);
    Close();
}

Ref<Object> ShowTimeSale(UITimeSale::eSaleType type, int package, const Ref<Object>& place)
{
    const auto banner = OpenScreen<UITimeSale>();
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

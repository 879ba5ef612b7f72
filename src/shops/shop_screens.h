// The screens of shops, packages and orders.
#pragma once

#include "shops/elf_exchange.h"
#include "shops/ui_cash_store.h"
#include "shops/ui_elephant_shop.h"
#include "shops/ui_notice.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "shops/ui_panel_piggy_bank.h"
#include "shops/ui_time_sale.h"
#include "shops/ui_whale_shop.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow shopScreens[] = {
    {e_UiPanel_SellNotice, "UIPanelNotice", classOf<UINotice>},
    {e_UiPanel_TresureBoxReward, "UIPanelTresureBoxReward"},
    {e_UiPanel_WhaleShop, "UIPanelWhaleShop", classOf<UIWhaleShop>},
    {e_UiPanel_WhaleShopReward, "UIPanelWhaleShopCharacterReward"},
    {e_UiPanel_WhaleShopDeliveryPop, "UIPanelWhaleShopDeliveryPop"},
    {e_UiPanel_ElephantShop, "UIPanelElephantshop", classOf<UIElephantShop>},
    {e_UiPanel_CashStore,
     "UIPanelCashStore",
     classOf<UICashStore>,
     {.rise = 5100, .z = -4500, .coversAdventure = true}},
    {e_UiPanel_HVMaterialCashPopup,
     "UIPanelHVMaterialCashPopup",
     classOf<UIPanelHVMaterialCashPopup>,
     {.z = -4500, .coversAdventure = true}},
    {e_UiPanel_PackagePopup, "UIPanelCashStorePopup", nullptr, {.z = -4500}},
    {e_UiPanel_CashStoreBuyPopup, "UIPanelCashStoreBuyPopup"},
    {e_UiPanel_PopupPackageBuy, "UIPanelPopupPackageBuyOk", nullptr, {.z = -4500}},
    {e_UiPanel_PeriodPackage, "UIPanelPackage"},
    {e_UiPanel_ProbabilityDisclosure, "UIPanelPopupProbabilityDisclosure"},
    {e_UiPanel_FixedChargeAlert, "UIPanelMonthlyPopup"},
    {e_UiPanel_FixedChargeBuyPopup, "UIPanelCashStoreBuyPopup2"},
    {e_UiPanel_ElfExchange, "UIPanelExchange", classOf<UIPanelElfExchange>},
    {e_UiPanel_PiggyBank, "UIPanelPiggyBank", classOf<UIPanelPiggyBank>},
    {e_UiPanel_TimeSale, "UITimeSale", classOf<UITimeSale>},
    {e_UiPanel_TimeSalePackage, "UIPanelTimeSale", classOf<UIPanelTimeSale>},
    {e_UiPanel_SeasonShop, "UIPanelSeasonShop"},
    {e_UiPanel_PopupElephant, "UIElephantPopup"},
};

} // namespace quillhaven

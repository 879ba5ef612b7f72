// The shop for gems.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UICashStore : public HVUIPanelInterface
{
public:
    void StartUICashStore(bool /*closeOthers*/) {}
    void StartUIGoldStore(bool /*closeOthers*/) {}
    void StartStarterPackageStore() {}
    void StartSpecialPackageStore() {}
    void StartNormalPackageStore() {}
    void StartFixedChargeStore() {}
    void StartNoAdsStore() {}
    void StartUIPackageStore(int /*highlighted*/) {}

    // Something was bought, see store_purchases.h
    void CashStoreBuyCallBack(int /*type*/) {}
    void StartRewardFieldDropAniByBillingIndex(int /*billingIndex*/, int64_t /*amount*/) {}
};

} // namespace quillhaven

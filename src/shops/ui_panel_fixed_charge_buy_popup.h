// Sells a subscription, time without advertisements, or what is offered for a while, and says how long the player still
// has it.
#pragma once

#include "data/packages.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelFixedChargeBuyPopup : public HVUIPanelInterface
{
public:
    void StartUI(int package); // a subscription
    void StartUINoAds(const s_NoAdsPackageData&);
    void StartUITimeSale(const s_PackageData&);

    static void describe(Class<UIPanelFixedChargeBuyPopup>);

private:
    void Show(const std::string& title, const std::string& picture, int billingIndex);
    void ShowRunning(Instant end);
    void BuyBtnClick();
    void BuyTimeSaleClick();

    int gBuyBillingIndex = 0, package_type = 0, package_index = 0;
    Ref<Label> gTitleLabel, gPriceLabel, gBuyCashpriceLabel, gRemainDaysLabel;
    Ref<TextureView> gBuyGroupTex;
    Ref<Object> gRemainObj, gCashPriceObj, gBuyBtn, gTimeSaleBuyBtn;
};

} // namespace quillhaven

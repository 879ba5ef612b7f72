// All about one package: what is in it, what it costs, and whether the player may still buy it. A package can be an
// ordinary one, a subscription, a level pass, or one that is offered for a short while.
#pragma once

#include "data/packages.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "shops/ui_time_sale.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class FixedChargeItem;

class StorePackagePopup : public HVUIPanelInterface
{
public:
    void OpenLevelPass(const s_PackageData&);
    void Open(const s_PackageData&);
    void Open(const s_PackageData&, UITimeSale::eSaleType);

    static void describe(Class<StorePackagePopup>);

private:
    struct Kind
    {
        bool inGold = false; // it may have a price in gold, or none
        bool isOnce = false; // whatever its row says
    };

    void Show(const s_PackageData&, Kind);
    void ShowPrice(bool mayBeInGold);
    void ShowGifts();
    void DailyRewardBtnClick();
    void PurchaseBtnClick();

    s_PackageData gPackageData;
    UITimeSale::eSaleType gSaleType = UITimeSale::NONE;
    Ref<Label> gNameLabel, gDescLabel, gPriceLabel, gCashPriceLabel, gBottomLabel;
    Ref<Object> gCashObj;
    Ref<Sprite> gPurchaseBtnSpr;
    Ref<TextureView> gLevelPassTexture;
    Ref<Button> gPurchaseBtn;
    std::vector<Ref<FixedChargeItem>> gItemList, gDailyItemList; // at once, and on each day
    Ref<Object> gFixedChargeGroup, gItemRoot;
};

} // namespace quillhaven

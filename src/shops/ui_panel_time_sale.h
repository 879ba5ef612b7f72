// What is in the package that is offered for a short while, and how long it still is.
#pragma once

#include "data/packages.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;
class FixedChargeItem;

class UIPanelTimeSale : public HVUIPanelInterface
{
public:
    void StartTimeSalePopUp(const s_PackageData&);
    void CheckPackageList();         // the arrows lead to the other offers, if there are any
    void SystemCloseCall() override; // with the banner and what that stands beside
    void ExitUI() { Close(); }

    static void describe(Class<UIPanelTimeSale>);

private:
    void ProductMtrlSet();
    void PriceBtnClick();
    void LeftArrowBtnClick();
    void RightArrowBtnClick();

    s_PackageData gTimeSaleData;
    Ref<Label> gPackageNameLabel, gPriceLabel, gSalePerLabel;
    Ref<TextureView> gBGTexture;
    Ref<Countdown> gRemainTimeLabel;
    Ref<Object> gCashIcon, gArrowBtn, upperRow, lowerRow;
    std::vector<Ref<FixedChargeItem>> upperItems, lowerItems;
};

void OpenTimeSalePopup();                       // of the sale that runs
bool RefuseForLackOfCash(const s_PackageData&); // and tell the player

} // namespace quillhaven

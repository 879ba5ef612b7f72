// The banner of a package that is offered for a short while. It stands beside the screen in which the player lacks what
// the package holds.
#pragma once

#include "data/packages.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;

class UITimeSale : public HVUIPanelInterface
{
public:
    enum eSaleType // the screen that it stands beside
    {
        NONE,
        BUSH,
        CASTLE,
        WAREHOUSE,
        EVENT,
        RECIPE,
    };

    void SetTimeSale(const s_PackageData&, const Ref<Object>& place);
    void ExitBtnClick() override; // with the screen beside it
    void SystemCloseCall() override;
    void ExitOnlyOne() { Close(); }

    static void describe(Class<UITimeSale>);

private:
    void InfoBtnClick();
    void PriceBtnClick();

    Running closeLock; // as long as a touch may still have been meant for what lay there
    Ref<Label> gSalePerLabel, gPriceLabel;
    Ref<TextureView> gPackageTexture;
    Ref<Countdown> gRemainTimeLabel;
};

bool IsTimeSaleOn();
const s_PackageData& RunningTimeSale();

// Begins a sale of the package if it may begin, and shows the banner if one runs for this screen; else returns none.
Ref<Object> ShowTimeSale(UITimeSale::eSaleType, int package, const Ref<Object>& place);
void CloseTimeSale(Ref<Object>& banner);

} // namespace quillhaven

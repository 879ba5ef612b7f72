// The banner of a package that is offered for a short while, and the screen in which it is bought.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "data/packages.h"
#include "engine/object.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct s_PackageData;

class UITimeSale : public HVUIPanelInterface
{
public:
    enum eSaleType // what it helps with
    {
        NONE,
        BUSH,
        CASTLE,
        WAREHOUSE,
        EVENT,
        RECIPE,
    };

    eSaleType gSaleType = NONE;
    bool gIsNoneType = true; // shows no sale
    s_PackageData packageData;

    void TypeSet(int /*package*/, int type, int /*state*/) { gSaleType = eSaleType(type); }
    void IsSameType(eSaleType) {}
    void ShowSaleType(eSaleType, const s_PackageData&, Ref<Object> /*place*/) {}

    // Closes also the screen that it stands beside.
    void ExitBtnClick() override;
};

// Shows the banner beside another screen, which closes it again.
Ref<Object> ShowTimeSale(UITimeSale::eSaleType, int package, const Ref<Object>& place);
void CloseTimeSale(Ref<Object>& banner);

class UIPanelTimeSale : public Component
{
public:
    UITimeSale::eSaleType gSaleType = UITimeSale::NONE;

    void StartTimeSalePopUp(UITimeSale::eSaleType type, const s_PackageData&) { gSaleType = type; }
    void CheckPackageList() {}
};

} // namespace quillhaven

// One of the packages on a page of UIPanelPeriodPackage, and the things in it.
#pragma once

#include "data/packages.h"
#include "engine/ui/button.h"
#include "rewards/ui_item_info_base.h"

namespace quillhaven
{

// Its picture and its number stand where the table says.
class PeriodPackageProductItemInfo : public UIItemInfoBase
{
public:
    void SetProductItemInfo(const s_ConditionalPeriodProductData&, int freeCash);

    static void describe(Class<PeriodPackageProductItemInfo>);
};

class PeriodPackageItem : public Component
{
public:
    void SetPeriodPackageItem(const s_ConditionalPeriodData&);

    static void describe(Class<PeriodPackageItem>);

private:
    void BuyBtnClick();

    s_ConditionalPeriodData periodData;
    Ref<Button> buyBtn;
    Ref<Label> buyBtnLabel, saleLabel;
    Ref<Object> saleGroup, boxGroup, disableObj;
    std::vector<Ref<PeriodPackageProductItemInfo>> itemScriptArr;
};

} // namespace quillhaven

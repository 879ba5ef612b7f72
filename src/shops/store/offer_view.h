// One of the store's offers at a time, as large as its window: packages for starters, subscriptions, playing without
// ads. Arrows and pictures lead to those beside it.
#pragma once

#include "data/packages.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class FixedChargeItem;

class OfferView : public Component
{
public:
    void Show(std::vector<const s_PackageData*> offers); // one at least

    static void describe(Class<OfferView>);

private:
    void RightArrowBtnClick() { Turn(1); }
    void LeftArrowBtnClick() { Turn(-1); }
    void Turn(int way);
    void ShowOffer();
    void SetPackagePreviewTextures();
    void ShowTimeLeft(const s_PackageData&);
    void BuyClick();

    const s_PackageData& Shown() const { return *offers.at(size_t(gStartOrFixedIdx)); }

    std::vector<const s_PackageData*> offers;
    int gStartOrFixedIdx = 0;

    Ref<TextureView> backTex, alertTex;
    Ref<Label> titleLabel, commentLabel, sayingLabel, discountLabel, priceLabel, remainDaysLabel;
    Ref<Button> offerBuyBtn;
    Ref<Object> badgeObj, daysObj, contents, dailyGroup;
    std::vector<Ref<FixedChargeItem>> itemList, dailyItemList; // at once, and on each day
    Ref<Object> gRightArrowBtn, gLeftArrowBtn;
    Ref<TextureView> gPackagePreviewRight, gPackagePreviewLeft;
};

} // namespace quillhaven

// Gold or gems that the store sells: one card for each good.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "shops/store_tables.h"

namespace quillhaven
{

// What it costs: gems, and how many before the sale; or the store's own price.
class GoodsPrice : public Component
{
public:
    void SetPriceText(const s_CashStore&);

    static void describe(Class<GoodsPrice>);

private:
    Ref<Label> itemPrice, cashPrice, itemOriginPrice;
    Ref<Object> cashGroup, salePriceObj;
};

class CashStoreItem : public Component
{
public:
    s_CashStore storeData;
    Ref<TextureView> itemTexture;

    void CashStoreItemSet(const s_CashStore&);

    static void describe(Class<CashStoreItem>);

private:
    void ItemClick();

    Ref<Label> storeItemTitle, itemAmount, saleAmount, bonusAmount;
    Ref<Sprite> currency;
    Ref<Object> saleImage, bounsImage, firstObj, goldSparks, cashSparks;
    Ref<GoodsPrice> price;
};

} // namespace quillhaven

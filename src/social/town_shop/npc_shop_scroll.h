// The goods of the town's shop: one card for each slot, and one more for the next slot while there can be any.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "social/town_shop/town_shop.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class AskTwice;
class HVItemInfoScript;
class UINpcShop;

class NpcShopSlotMtrlItem : public Component
{
public:
    s_NpcShopSlotMtrlInfo mtrlInfo; // without a number where there is no slot yet
    Ref<TextureView> slotMtrlIcon;

    void itemSet(int index);
    void Show(const s_NpcShopSlotMtrlInfo&);

    static void describe(Class<NpcShopSlotMtrlItem>);

private:
    void ItemBtnClick();
    void SlotPlusBtnClick();
    void ShowLocked();

    Ref<Sprite> boxBack, priceTypeTexture;
    Ref<Label> mtrlName, mtrlCount, priceLabel, saleLabel, slotPrice;
    Ref<Object> saleMark, buyOk, slotPlus, adRewardBtn;
    Ref<AskTwice> buyBtn, slotPlusBtn;
    Ref<HVItemInfoScript> tooltip; // on the icon
};

class NpcShopScroll : public VKScroll
{
public:
    void StartNpcShopScroll(); // from the first card on
    void ReInitScroll();       // where the player looks at it

    static void describe(Class<NpcShopScroll>);

protected:
    void itemCustom(Object& row, int index) override { row.get<NpcShopSlotMtrlItem>()->itemSet(index); }
};

} // namespace quillhaven

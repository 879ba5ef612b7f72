// A slot of a stall: of the player's own, or of somebody else's.
#pragma once

#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "social/market/market_purchase.h"
#include "social/market/market_records.h"

namespace quillhaven
{

class AskTwice;
class HVItemInfoScript;

enum SOCIALSHOP_KIND
{
    SOCIALSHOP_SELL, // the player's own
    SOCIALSHOP_BUY,
};

class SocialShopMtrlSellItem : public Component
{
public:
    int slotIdex = 0; // from 1
    s_MarketMapWareData marketMapWareData;
    SOCIALSHOP_KIND socialShopKind = SOCIALSHOP_SELL;
    Ref<TextureView> sellItemIcon;

    // By the slot's place in the list
    void itemSet(int place);
    void buyItemSet(int place);

    void itemAdd(); // what is on sale there now falls into it
    void itemRemove();

    // After a purchase
    void buyItemStateChange();
    void buyItemSaleChange(int material, int count, int gold);

    void on_create() override;

    static void describe(Class<SocialShopMtrlSellItem>);

private:
    void Reset(SOCIALSHOP_KIND, int place);
    void ShowEmpty();
    void ShowWare(bool pale);
    void ShowBuyer();
    void ShowForSale();
    Sequence Arrive();
    void SlotClick();
    void BuyBtnClick();

    Running arriving;

    Ref<Sprite> sellItemBack;
    Ref<HVItemInfoScript> itemInfo;
    Ref<Label> sellItemCount, sellItemPrice, mrtlRewardGoldLabel, friendNickName, buyLockLabel;
    Ref<TextureView> friendTexture;
    Ref<Object> mtrlAdd, mtrlAddOk, mtrlDrop, mrtlReward, soldOut, buyLock, priceGroup;
    Ref<AskTwice> buyBtn;
};

} // namespace quillhaven

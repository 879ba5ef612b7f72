// The continent's shop: packs of one material for cash, each once a day.
#pragma once

#include "core/game.h"
#include "data/constants.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

class CtntStoreItem : public Component
{
public:
    int mtrlIndex = 0, slotIndex = 0; // the second counts from 1
    s_ContShopPriceData pData;

    void CtntStoreItemStart(const s_ContShopPriceData&, int material, int slot);
    bool IsBought() const { return buyComplete->activeSelf(); }

    void on_create() override;

    static void describe(Class<CtntStoreItem>);

private:
    void StoreItemClick();

    Ref<TextureView> itemImg;
    Ref<Label> itemName, itemPrice;
    Ref<Object> priceGroup, buyComplete;
};

class UIPanelAdventureStore : public HVUIPanelInterface
{
public:
    // `playBuy`: the player needs it right now, for what stands in their way.
    void StartUI(const s_ContShopData&, bool playBuy);
    void StoreItemClick(const CtntStoreItem&);
    void ItemBuyEnd(int price);

    static void describe(Class<UIPanelAdventureStore>);

private:
    Sequence StoreMain();

    s_ContShopData offers;
    bool playBuy = false;
    std::vector<Ref<CtntStoreItem>> ctntStoreItem;
    Ref<Label> cashLabel, description;
    Ref<Countdown> ResetTimeLabel;
};

class UIPanelAdventureStorePopup : public HVUIPanelInterface
{
public:
    void StartUI(const CtntStoreItem&);
    void ItemBuyOk();

    static void describe(Class<UIPanelAdventureStorePopup>);

private:
    Sequence Buy();

    int mtrlIndex = 0, slotIndex = 0;
    s_ContShopPriceData pack;
    Ref<TextureView> itemImg;
    Ref<Label> itemName, itemPrice;
};

} // namespace quillhaven

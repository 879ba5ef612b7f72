// Stamina for cash. There are three offers, and each can be had once a day.
#pragma once

#include <vector>

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

struct s_HealthShopPriceData;
struct s_RewardItemData;

class HealthStoreItem : public Component
{
public:
    void HealthStoreItemStart(const s_HealthShopPriceData&);

    static void describe(Class<HealthStoreItem>);

private:
    void StoreItemClick();

    int offer = 0;
    Ref<Label> itemName, itemPrice;
    Ref<Object> priceGroup, itemCompleted;
};

class UIPanelHealthStore : public HVUIPanelInterface
{
public:
    void StartUI();
    void ItemBuyDrop(const Ref<Object>& bought, const s_RewardItemData&); // it flies to the player's stamina
    void SystemCloseCall() override;

    void on_hidden() override;

    static void describe(Class<UIPanelHealthStore>);

private:
    Sequence ShowOffers();
    void ShowHealthItem();
    void RenewOffers(); // with the new day
    void DropCurveSingleEnd(const s_RewardItemData&);

    std::vector<Ref<HealthStoreItem>> healthStoreItem;
    Ref<Label> cashLabel, healthLabel;
    Ref<Countdown> storeDesc; // to the new day
    Ref<Object> healthIconObj;
};

// Asks once more before one is bought.
class UIPanelHealthStorePopup : public HVUIPanelInterface
{
public:
    void StartUI(const s_HealthShopPriceData&);
    void ExitBtnClick() override { Close(); }
    void SystemCloseCall() override;

    static void describe(Class<UIPanelHealthStorePopup>);

private:
    void ItemBuyOk();
    Sequence Buy();

    int offer = 0, price = 0;
    Running buying;
    Ref<Sprite> itemImg;
    Ref<Label> itemName, itemPrice;
};

} // namespace quillhaven

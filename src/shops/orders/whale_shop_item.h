// The whale's board: its goods, in three lines, and what each full line brings.
#pragma once

#include "shops/orders/delivery_row.h"

namespace quillhaven
{

class HVItemInfoScript;
class UIWhaleShop;

inline constexpr int whaleLines = 3;

class WhaleShopItem : public DeliveryRow
{
public:
    WhaleShopItem() : DeliveryRow(HelpKind::Whale) {}

    std::function<void(WhaleShopItem&)> whaleItemClick;

    void SetWhaleShopItem(const s_Order_material_info&, int index);
    int Line() const; // from 0

    int ShopNum() const override;

    static void describe(Class<WhaleShopItem>);

private:
    void OnClick();
    Ref<UIWhaleShop> Screen() const;
    int HelpLine() const override { return Line() + 1; }
    std::string HelpText() const override;
    bool ShowsCount() const override;
    void ShowDelivered() override { checkMark->setActive(true); }
    void GoOn(const s_Order_material_info&) override { HelperIsThanked(); }
    void HelperIsThanked() override;
    Ref<Object> Counter(e_RewardType) const override;

    Ref<Object> checkMark, orderArea;
    Ref<HVItemInfoScript> itemInfo; // on the icon, while the whale is away
};

class WhaleShopRewardItem : public Component
{
public:
    s_RewardItemData mtrlRewardItemData, animalFoodItemData; // the second may be none
    bool mtrlCheckState = false;                             // its line is full

    void SetWhaleShopRewardItem(const std::vector<s_RewardItemData>&, bool isFull);
    void SetWhaleShopRewardCheck(bool isFull);

    static void describe(Class<WhaleShopRewardItem>);

private:
    bool gIsDeliveryPopItem = false; // in the popup that asks before the whale leaves
    std::vector<std::string> gBackSpriteNameList;
    Ref<Sprite> gBackSprite, rewardItemSprite;
    Ref<TextureView> rewardItemTexture, heroTexture;
    Ref<Object> rewardItemCheck, rewardItemPointActive, rewardItemNpc;
    Ref<Label> rewardItemAmount;
};

} // namespace quillhaven

// A box on the board of an elephant, which takes one kind of goods. One of them may want a video instead.
#pragma once

#include "shops/orders/delivery_row.h"

namespace quillhaven
{

class UIElephantShop;

class ElephantItem : public DeliveryRow
{
public:
    ElephantItem() : DeliveryRow(HelpKind::Elephant) {}

    std::function<void(ElephantItem&)> elephantItemClick;

    void ElephantItemSet(const s_Order_material_info&, int index, int board);
    void OnClick();
    void AdView(); // the screen then delivers it

    int ShopNum() const override { return shopNum; }
    bool IsForVideo() const override;
    void SetHelpPhoto() override;

    static void describe(Class<ElephantItem>);

private:
    Ref<UIElephantShop> Screen() const;
    int HelpLine() const override { return shopNum; }
    std::string HelpText() const override;
    bool ShowsCount() const override { return DeliveryRow::ShowsCount() && !IsForVideo(); }
    void ShowDelivered() override;
    void Leave(const s_Order_material_info&) override;
    void GoOn(const s_Order_material_info&) override;
    void HelperIsThanked() override;
    Ref<Object> Counter(e_RewardType) const override;
    void ShowBox(bool isDelivered);

    int shopNum = 0;
    Ref<Sprite> boxBack, boxCover;
    Ref<Object> boxClose, checkMark, mtrlReward, adReward, rewardAmimalFoodObj;
    Ref<TextureView> foodTexture;
    Ref<Label> rewardGold, rewardExp, adRewadAmount;
};

} // namespace quillhaven

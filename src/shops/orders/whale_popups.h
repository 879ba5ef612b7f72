// What the player sees before the whale sets out, and who may have come with it.
#pragma once

#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class FieldUnitObject;
class HeroShowcase;
class WhaleShopRewardItem;

class UIWhaleShopDeliveryPop : public GuidedScreen
{
public:
    void StartUIWhaleShopDeliveryPop(int fullLines);

    static void describe(Class<UIWhaleShopDeliveryPop>);

private:
    void WhaleShopDeliveryOk();

    std::vector<Ref<WhaleShopRewardItem>> whaleShopRewardItem;
    Ref<Label> deliveryDesc;
};

class UIWhaleShopCharacterReward : public HVUIPanelInterface
{
public:
    // All else that the whale has brought flies from its quay once the player has seen who it is.
    void StartUIWhaleShopCharacterReward(const s_RewardItemData& hero, std::vector<s_RewardItemData> others,
                                         Ref<FieldUnitObject> quay);
    void ExitBtnClick() override;
    void on_hidden() override;

    static void describe(Class<UIWhaleShopCharacterReward>);

private:
    Sequence Present();

    bool exitBtnEnable = true;
    std::vector<s_RewardItemData> itemDataList;
    Ref<FieldUnitObject> fieldUnit;
    Ref<HeroShowcase> showcase;
    Ref<Object> bottomGroup;
};

} // namespace quillhaven

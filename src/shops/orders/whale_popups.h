// What the player sees before the whale sets out, and who may have come with it.
#pragma once

#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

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
    void StartUIWhaleShopCharacterReward(const s_RewardItemData& hero);
    void ExitBtnClick() override;

    static void describe(Class<UIWhaleShopCharacterReward>);

private:
    Sequence Present();

    bool exitBtnEnable = true;
    Ref<HeroShowcase> showcase;
    Ref<Object> bottomGroup;
};

} // namespace quillhaven

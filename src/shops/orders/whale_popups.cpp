#include "shops/orders/whale_popups.h"

#include "heroes/hero_showcase.h"
#include "rewards/reward_icons.h"
#include "shops/orders/ui_whale_shop.h"
#include "shops/orders/whale_shop_item.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIWhaleShopDeliveryPop> whaleDeliveryScreen{e_UiPanel_WhaleShopDeliveryPop,
                                                             "UIPanelWhaleShopDeliveryPop"};
const GameScreen<UIWhaleShopCharacterReward> whaleHeroScreen{e_UiPanel_WhaleShopReward,
                                                             "UIPanelWhaleShopCharacterReward"};

// --- Before it sets out

void UIWhaleShopDeliveryPop::describe(Class<UIWhaleShopDeliveryPop> c)
{
    using T = UIWhaleShopDeliveryPop;
    c.fields<&T::whaleShopRewardItem, &T::deliveryDesc>();
    c.click("okBtn", &T::WhaleShopDeliveryOk).lesson("WhaleShopMtrlDeliveryPopOk");
    c.click("exitBtn", &T::ExitBtnClick).click("Cover", &T::ExitBtnClick);
}

void UIWhaleShopDeliveryPop::StartUIWhaleShopDeliveryPop(int fullLines)
{
    constexpr int someAreFull = 600, allAreFull = 1448;
    deliveryDesc->text = Text(fullLines < whaleLines ? someAreFull : allAreFull);
    const auto& rewards = FieldUnitManager::Instance()->_whaleShopProduct_DB.reward_material_info;
    for (size_t i = 0; i < std::min(rewards.size(), whaleShopRewardItem.size()); ++i)
        whaleShopRewardItem[i]->SetWhaleShopRewardItem(rewards[i].whale_reward_info, int(i) < fullLines);
}

void UIWhaleShopDeliveryPop::WhaleShopDeliveryOk()
{
    PlayClick();
    Close();
    if (const auto board = FindOpenScreen<UIWhaleShop>())
        board->WhaleShopMtrlDeliveryPopOk();
}

// --- A hero

void UIWhaleShopCharacterReward::describe(Class<UIWhaleShopCharacterReward> c)
{
    using T = UIWhaleShopCharacterReward;
    c.fields<&T::showcase, &T::bottomGroup>();
    c.click("showcase/Cover", &T::ExitBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIWhaleShopCharacterReward::StartUIWhaleShopCharacterReward(const s_RewardItemData& hero,
                                                                 std::vector<s_RewardItemData> others,
                                                                 Ref<FieldUnitObject> quay)
{
    constexpr int fanfare = 35, title = 601;
    HVSoundManager::Instance()->StartSound(fanfare);
    exitBtnEnable = false;
    itemDataList = std::move(others);
    fieldUnit = quay;
    bottomGroup->setActive(false);
    showcase->Present(Text(title), hero.reward_value, std::max(ItemGreadByRewardDate(hero), 1), 0.3);
    showcase->ShowJob();
    start(Present());
}

// Nobody closes it before they have seen who has come.
Sequence UIWhaleShopCharacterReward::Present()
{
    constexpr double suspense = 0.5;
    co_await seconds(suspense);
    showcase->ShowModel();
    showcase->PlayModel("Hello");
    bottomGroup->setActive(true);
    exitBtnEnable = true;
}

void UIWhaleShopCharacterReward::ExitBtnClick()
{
    if (exitBtnEnable)
        HVUIPanelInterface::ExitBtnClick();
}

// However it closes: they are credited as they fly.
void UIWhaleShopCharacterReward::on_hidden()
{
    const auto others = std::exchange(itemDataList, {});
    if (fieldUnit && !others.empty())
        fieldUnit->FieldUnitDropItem(others);
}

} // namespace quillhaven

#include "shops/orders/whale_shop_item.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "production/storehouse/material_tables.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_icons.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/ui_whale_shop.h"

namespace quillhaven
{

const LayoutClasses whaleItemClasses{classOf<WhaleShopItem>, classOf<WhaleShopRewardItem>};

// --- Goods

void WhaleShopItem::describe(Class<WhaleShopItem> c)
{
    using T = WhaleShopItem;
    DescribeRow(c);
    c.fields<&T::checkMark, &T::orderArea>();
    c.field<&T::itemInfo>("mtrlTexture");
    c.click("orderArea", &T::OnClick);
}

void WhaleShopItem::OnClick()
{
    if (whaleItemClick)
        whaleItemClick(*this);
}

Ref<UIWhaleShop> WhaleShopItem::Screen() const
{
    return object().getAbove<UIWhaleShop>();
}

int WhaleShopItem::ShopNum() const
{
    return My<OrderBoards>().whaleShopNum;
}

int WhaleShopItem::Line() const
{
    const int inLine = int(Lines().size()) / whaleLines;
    return inLine > 0 ? RowIndex() / inLine : 0;
}

std::string WhaleShopItem::HelpText() const
{
    return formatText("{0},{1}", materialInfo.product_index, materialInfo.product_qty);
}

bool WhaleShopItem::ShowsCount() const
{
    return DeliveryRow::ShowsCount() && !Screen()->menuDeliveryState;
}

// While the whale is away, the rows show what it will want, and an icon tells what it is.
void WhaleShopItem::SetWhaleShopItem(const s_Order_material_info& order, int index)
{
    Keep(order, index);
    const bool isAway = Screen()->menuDeliveryState;
    itemInfo->setEnabled(isAway);
    orderArea->setActive(!isAway);
    itemInfo->SetItemInfo(order.product_index, e_UITooltipType::ACQUISITION);
    checkMark->setActive(order.product_reward_state == 1);
    ShowHelp();
    ShowIcon(materialAllData.find(order.product_index).icon);
    MtrlAmountSet();
}

void WhaleShopItem::HelperIsThanked()
{
    Screen()->WhaleShopRewardItemCheck();
}

Ref<Object> WhaleShopItem::Counter(e_RewardType kind) const
{
    const auto screen = Screen();
    return kind == e_RewardType::Gold ? screen->goldObj : kind == e_RewardType::SocialPoint ? screen->spObj : nullptr;
}

// --- What a full line brings

void WhaleShopRewardItem::describe(Class<WhaleShopRewardItem> c)
{
    using T = WhaleShopRewardItem;
    c.fields<&T::gIsDeliveryPopItem, &T::gBackSpriteNameList, &T::gBackSprite, &T::rewardItemSprite,
             &T::rewardItemTexture, &T::heroTexture, &T::rewardItemCheck, &T::rewardItemPointActive, &T::rewardItemNpc,
             &T::rewardItemAmount>();
}

void WhaleShopRewardItem::SetWhaleShopRewardItem(const std::vector<s_RewardItemData>& rewards, bool isFull)
{
    using enum e_RewardType;
    if (rewards.empty())
        return;
    mtrlRewardItemData = rewards[0];
    animalFoodItemData = rewards.size() > 1 ? rewards[1] : s_RewardItemData();
    const auto kind = mtrlRewardItemData.reward_kind;
    const bool isHero = IsHero(kind), isAmount = kind == Gold || kind == Cash || kind == Exp;
    rewardItemSprite->object().setActive(isAmount);
    rewardItemNpc->setActive(isHero);
    rewardItemAmount->object().setActive(isAmount || isHero);
    if (isHero)
    {
        const s_HeroData& hero = GetCharAllDataByCharIndex(mtrlRewardItemData.reward_value);
        heroTexture->texture =
            GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, hero.model);
        rewardItemAmount->text = hero.name;
    }
    else if (isAmount)
    {
        rewardItemSprite->spriteName = kind == Gold ? "category_gold" : kind == Cash ? "category_cash" : "category_exp";
        rewardItemAmount->text = toText(mtrlRewardItemData.reward_amount);
    }

    const bool hasFood = animalFoodItemData.reward_kind != None;
    rewardItemTexture->object().setActive(hasFood);
    if (hasFood)
        IconTextureSetByRewardDate(rewardItemTexture, animalFoodItemData);
    const float x = !hasFood ? 0.f : gIsDeliveryPopItem ? -38.f : -62.f;
    for (const Ref<Object>& icon : {Ref(rewardItemSprite->object()), rewardItemNpc})
        icon->setPosition(vec3(x, 15, 0));
    rewardItemAmount->object().setPosition(vec3(x, -20, 0));
    SetWhaleShopRewardCheck(isFull);
}

void WhaleShopRewardItem::SetWhaleShopRewardCheck(bool isFull)
{
    mtrlCheckState = isFull;
    if (!gIsDeliveryPopItem && gBackSpriteNameList.size() > 1)
        gBackSprite->spriteName = gBackSpriteNameList[isFull];
    rewardItemCheck->setActive(isFull);
    rewardItemPointActive->setActive(isFull);
}

} // namespace quillhaven

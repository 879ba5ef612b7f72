/*
 * Shows one slot of a stall, either the player's own, where wares are put up, or somebody else's,
 * where they are bought. Both ways begin with Reset, which copies the slot's ware from the market
 * manager and blanks the slot; then only the parts that fit the ware are switched on. Changes to a
 * ware for sale are written back to the manager before the slot is drawn again, since drawing
 * reads from there. Clicks are passed on to the stall's screen above, which decides what happens.
 */
#include "social/market/social_shop_mtrl_sell_item.h"

#include "engine/layout.h"
#include "engine/text.h"
#include "production/product_effects.h"
#include "production/storehouse/material_tables.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_icons.h"
#include "social/friends/profile_pictures.h"
#include "social/market/social_market_manager.h"
#include "social/market/ui_social_shop_mtrl_sell.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/ask_twice.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr Color pale{100 / 255.f, 100 / 255.f, 100 / 255.f, 1}, bright;

// Null for a slot without a ware. The pointer leads into the manager's map and holds only as long
// as that entry does, so Reset copies the ware at once.
const s_MarketMapWareData* WareIn(int slot)
{
    const auto& wares = SocialMarketManager::Instance()->marketMapWareMtrlAllData;
    const auto ware = wares.find(slot);
    return ware != wares.end() ? &ware->second : nullptr;
}

} // namespace

const LayoutClasses socialShopMtrlSellItemClass{classOf<SocialShopMtrlSellItem>};

void SocialShopMtrlSellItem::describe(Class<SocialShopMtrlSellItem> c)
{
    using T = SocialShopMtrlSellItem;
    c.fields<&T::sellItemBack, &T::sellItemIcon, &T::sellItemCount, &T::sellItemPrice, &T::mrtlRewardGoldLabel,
             &T::friendNickName, &T::friendTexture, &T::mtrlAdd, &T::mtrlAddOk, &T::mtrlDrop, &T::mrtlReward,
             &T::soldOut, &T::buyLock, &T::buyLockLabel, &T::priceGroup, &T::buyBtn>();
    // This one is found on the icon's object, so the name is given by hand.
    c.field<&T::itemInfo>("sellItemIcon");
    c.click("sellItemBtn", &T::SlotClick).click("buyBtn", &T::BuyBtnClick);
}

void SocialShopMtrlSellItem::on_create()
{
    itemInfo->onClickEvent = callOf(this, &SocialShopMtrlSellItem::SlotClick); // it lies over the slot's button
}

void SocialShopMtrlSellItem::Reset(SOCIALSHOP_KIND kind, int place)
{
    // An arrival that is still running would otherwise wake up later and draw over the new
    // contents.
    arriving.stop();
    socialShopKind = kind;
    // Places count from 0 and slots from 1, so place 0 shows slot 1.
    slotIdex = place + 1;
    mtrlDrop->destroyChildren();
    const s_MarketMapWareData* ware = WareIn(slotIdex);
    // An empty slot gets a blank ware, whose wareIndex of 0 is what the callers test for.
    marketMapWareData = ware ? *ware : s_MarketMapWareData();
    ShowEmpty();
}

void SocialShopMtrlSellItem::ShowEmpty()
{
    // Everything optional is hidden here, so whoever fills the slot afterwards need only switch on
    // what it wants, whatever the slot showed before.
    for (const auto& part : {mtrlAddOk, mrtlReward, soldOut, buyLock, priceGroup, Ref<Object>(buyBtn->object())})
        part->setActive(false);
    mtrlAdd->setActive(socialShopKind == SOCIALSHOP_SELL);
    sellItemBack->spriteName = "task_step1_slot_empty_normal";
    itemInfo->SetItemInfo(0, e_UITooltipType::ACQUISITION);
}

// The part that both kinds of stall share. Whether the price is seen is left to the caller,
// because it depends on being sold or locked.
void SocialShopMtrlSellItem::ShowWare(bool isPale)
{
    mtrlAdd->setActive(false);
    mtrlAddOk->setActive(true);
    IconTextureSetByRewardDate(sellItemIcon,
                               {.reward_kind = e_RewardType::Mater, .reward_value = marketMapWareData.wareIndex});
    // Set in both cases, since the slot is used again and may still be pale from the ware before.
    sellItemIcon->color = isPale ? pale : bright;
    sellItemCount->text = "X" + toText(marketMapWareData.wareCount);
    sellItemPrice->text = toText(marketMapWareData.totalGold);
    itemInfo->SetItemInfo(marketMapWareData.wareIndex, e_UITooltipType::ACQUISITION);
}

// --- The player's own

void SocialShopMtrlSellItem::itemSet(int place)
{
    Reset(SOCIALSHOP_SELL, place);
    if (marketMapWareData.wareIndex == 0)
        return;
    const bool isSold = marketMapWareData.wareType == WareSold;
    ShowWare(isSold);
    // For a sold ware the gold appears in the buyer's part instead, so the price is hidden.
    priceGroup->setActive(!isSold);
    if (isSold)
        ShowBuyer();
}

void SocialShopMtrlSellItem::ShowBuyer()
{
    constexpr int nameOfHouse = 1139;
    const bool isHouse = marketMapWareData.friendGameId == theHouse;
    sellItemBack->spriteName = "task_step1_slot_empty_complete";
    mrtlReward->setActive(true);
    mrtlRewardGoldLabel->text = toText(marketMapWareData.totalGold);
    // When the house has bought it, a translated name takes the place of the nickname in the
    // record.
    friendNickName->text = isHouse ? Text(nameOfHouse) : marketMapWareData.nickName;
    friendTexture->texture = GetProfileTexture(marketMapWareData.friendGameId, friendTexture, "");
}

void SocialShopMtrlSellItem::itemAdd()
{
    // The manager must know the new ware before this is called, because Reset reads it from there.
    // Reset adds 1 again, hence the subtraction.
    Reset(SOCIALSHOP_SELL, slotIdex - 1);
    if (marketMapWareData.wareIndex > 0)
        restart(arriving, Arrive());
}

// Lets the material's picture fall into the slot for a second and only then shows the ware. If it
// is stopped during the wait, the last two lines don't run, and Reset removes the fallen picture.
Sequence SocialShopMtrlSellItem::Arrive()
{
    mtrlAdd->setActive(false);
    const auto falling = instantiate("Prefabs/Q_UI_Prefabs/ProductFall", mtrlDrop);
    falling->get<ProductFall>()->StartProductFall(materialAllData.find(marketMapWareData.wareIndex).icon, 0, 1, 1390);
    co_await seconds(1);
    ShowWare(false);
    priceGroup->setActive(true);
}

// Forgets only the slot's own copy. The manager's entry has to be removed elsewhere, or the next
// Reset brings the ware back.
void SocialShopMtrlSellItem::itemRemove()
{
    arriving.stop();
    marketMapWareData = {};
    ShowEmpty();
}

void SocialShopMtrlSellItem::SlotClick()
{
    // Clicks are ignored while a ware is still falling in, and in somebody else's stall, where
    // only the buy button counts.
    if (!arriving.lasts() && socialShopKind == SOCIALSHOP_SELL)
        object().getAbove<UISocialShopMtrlSell>()->SellMtrlAdd(this);
}

// --- Somebody else's

void SocialShopMtrlSellItem::buyItemSet(int place)
{
    Reset(SOCIALSHOP_BUY, place);
    if (marketMapWareData.wareIndex > 0)
        ShowForSale();
}

void SocialShopMtrlSellItem::ShowForSale()
{
    constexpr int opensAt = 874;
    const int level = materialAllData.find(marketMapWareData.wareIndex).level;
    // Being sold goes before being locked. An unsold material of level 12 is locked for a player
    // of level 10; once it is sold, the same player sees it as sold out and not as locked.
    const bool isSold = marketMapWareData.wareType == WareSold,
               isLocked = !isSold && level > UserDataManager::Instance()->UserLevel(), canBuy = !isSold && !isLocked;
    ShowWare(!canBuy);
    soldOut->setActive(isSold);
    buyLock->setActive(isLocked);
    buyLockLabel->text = Text(opensAt, level);
    buyBtn->object().setActive(canBuy);
    // The slot may have shown another ware before, so a question begun on the button must not
    // carry over to this one.
    buyBtn->Ask(false);
    priceGroup->setActive(!isLocked);
    // A locked ware shows the level it needs, with neither count nor price.
    if (isLocked)
        sellItemCount->text = "";
    if (!canBuy)
        sellItemBack->spriteName = "task_step1_slot_unable";
}

void SocialShopMtrlSellItem::BuyBtnClick()
{
    PlayClick();
    // The purchase goes on only when the button reports the press as confirmed.
    if (buyBtn->Press())
        object().getAbove<UISocialShopMtrlSell>()->SellMtrlAdd(this);
}

void SocialShopMtrlSellItem::buyItemStateChange()
{
    marketMapWareData.wareType = WareSold;
    // Has to come before the redraw: buyItemSet reads the ware from the manager again and would
    // otherwise bring back the unsold state.
    SocialMarketManager::Instance()->marketMapWareMtrlAllData[slotIdex] = marketMapWareData;
    buyItemSet(slotIdex - 1);
}

// Used when the offer in the slot has become a different one. The state of the ware is kept, and
// the redraw checks the level of the new material, so the slot may become locked or open.
void SocialShopMtrlSellItem::buyItemSaleChange(int material, int count, int gold)
{
    marketMapWareData.wareIndex = material;
    marketMapWareData.wareCount = count;
    marketMapWareData.totalGold = gold;
    SocialMarketManager::Instance()->marketMapWareMtrlAllData[slotIdex] = marketMapWareData;
    buyItemSet(slotIdex - 1);
}

} // namespace quillhaven

#include "social/town_shop/npc_shop_scroll.h"

#include "engine/text.h"
#include "production/storehouse/material_tables.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_icons.h"
#include "social/town_shop/town_shop.h"
#include "social/town_shop/ui_npc_shop.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/ask_twice.h"

namespace quillhaven
{

const LayoutClasses npcShopRowClasses{classOf<NpcShopSlotMtrlItem>, classOf<NpcShopScroll>};

// --- A card

void NpcShopSlotMtrlItem::describe(Class<NpcShopSlotMtrlItem> c)
{
    using T = NpcShopSlotMtrlItem;
    c.fields<&T::slotMtrlIcon, &T::boxBack, &T::priceTypeTexture, &T::mtrlName, &T::mtrlCount, &T::priceLabel,
             &T::saleMark, &T::saleLabel, &T::buyOk, &T::slotPlus, &T::slotPrice, &T::adRewardBtn, &T::buyBtn,
             &T::slotPlusBtn>();
    c.field<&T::tooltip>("slotMtrlIcon");
    c.click("buyBtn", &T::ItemBtnClick).click("adRewardBtn", &T::ItemBtnClick);
    c.click("slotPlusBtn", &T::SlotPlusBtnClick);
}

void NpcShopSlotMtrlItem::itemSet(int index)
{
    const auto& slots = My<NpcShop>().npcShopSlotMtrlInfoAllData;
    const auto slot = slots.find(index + 1);
    if (slot != slots.end())
        Show(slot->second);
    else
        ShowLocked();
}

void NpcShopSlotMtrlItem::ShowLocked()
{
    mtrlInfo = {};
    for (const auto& part : {saleMark, buyOk, adRewardBtn, Ref(buyBtn->object()), Ref(slotMtrlIcon->object())})
        part->setActive(false);
    slotPlus->setActive(true);
    slotPlusBtn->Ask(false);
    slotPrice->text = toText(My<NpcShop>().SlotPrice());
    mtrlCount->text = mtrlName->text = "";
    boxBack->spriteName = "shop_goods_sold";
}

void NpcShopSlotMtrlItem::Show(const s_NpcShopSlotMtrlInfo& slot)
{
    constexpr int forVideo = 65004;
    mtrlInfo = slot;
    const bool isForVideo = slot.mtrlNum == s_NpcShopSlotMtrlInfo::forVideo, isSold = slot.sellState == 1;
    slotPlus->setActive(false);
    slotMtrlIcon->object().setActive(true);
    if (isForVideo)
    {
        IconTextureSetByRewardDate(slotMtrlIcon, {.reward_kind = e_RewardType::Cash});
        tooltip->SetItemInfo(0, e_UITooltipType::ACQUISITION);
    }
    else
    {
        IconTextureSetByRewardDate(slotMtrlIcon, {.reward_kind = e_RewardType::Mater, .reward_value = slot.mtrlNum});
        tooltip->SetItemInfo(slot.mtrlNum, e_UITooltipType::ACQUISITION, true);
    }
    mtrlName->text = isForVideo ? Text(forVideo) : materialAllData.find(slot.mtrlNum).name;
    mtrlCount->text = "X" + toText(slot.mtrlCount);
    priceLabel->text = toText(slot.price);
    priceTypeTexture->spriteName = slot.PriceIcon();
    saleLabel->text = toText(slot.discountValue) + "%";

    adRewardBtn->setActive(isForVideo && !isSold);
    buyBtn->object().setActive(!isForVideo && !isSold);
    buyBtn->Ask(false);
    saleMark->setActive(slot.IsReduced());
    buyOk->setActive(isSold);
    boxBack->spriteName = slot.BoxPicture();
}

void NpcShopSlotMtrlItem::ItemBtnClick()
{
    if (mtrlInfo.mtrlNum == s_NpcShopSlotMtrlInfo::forVideo || buyBtn->Press())
        object().getAbove<UINpcShop>()->NpcShopMtrlAdd(*this);
    else
        PlayClick();
}

void NpcShopSlotMtrlItem::SlotPlusBtnClick()
{
    PlayClick();
    object().getAbove<UINpcShop>()->ExpandSlot(*slotPlusBtn);
}

// --- The row of cards

void NpcShopScroll::describe(Class<NpcShopScroll> c)
{
    c.base<VKScroll>();
}

void NpcShopScroll::StartNpcShopScroll()
{
    const NpcShop& shop = My<NpcShop>();
    const int slots = int(shop.npcShopSlotMtrlInfoAllData.size());
    ShowRows(slots < shop.maxSlotCount ? slots + 1 : slots);
}

void NpcShopScroll::ReInitScroll()
{
    const vec2 seen = mPanel ? mPanel->clipOffset() : vec2(0);
    StartNpcShopScroll();
    if (mScroll)
        mScroll->move(mPanel->clipOffset() - seen);
}

} // namespace quillhaven

#include "adventures/continent/ui_panel_adventure_store.h"

#include "adventures/continent/continent_requests.h"
#include "adventures/continent/ui_panel_continent_adventure.h"
#include "core/game_time_manager.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_tables.h"
#include "rewards/reward_icons.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelAdventureStore> adventureStoreScreen{e_UiPanel_AdventureStore, "UIPanelAdventureStore"};
const GameScreen<UIPanelAdventureStorePopup> adventureStorePopupScreen{e_UiPanel_AdventureStorePopup,
                                                                       "UIPanelAdventureStorePopup"};
const LayoutClasses ctntStoreItemClass{classOf<CtntStoreItem>};

namespace
{

std::string NameOfPack(int material, const s_ContShopPriceData& pack)
{
    return formatText("{0} {1}", materialAllData.find(material).name, pack.mtrlAmount);
}

} // namespace

// --- A pack

void CtntStoreItem::describe(Class<CtntStoreItem> c)
{
    using T = CtntStoreItem;
    c.fields<&T::itemImg, &T::itemName, &T::itemPrice, &T::priceGroup, &T::buyComplete>();
}

void CtntStoreItem::on_create()
{
    object().get<Button>()->onClick = {callOf(this, &CtntStoreItem::StoreItemClick)};
}

void CtntStoreItem::CtntStoreItemStart(const s_ContShopPriceData& pack, int material, int slot)
{
    mtrlIndex = material;
    slotIndex = slot;
    pData = pack;
    IconTextureSetByRewardDate(itemImg, {e_RewardType::Mater, material});
    itemName->text = NameOfPack(material, pack);
    itemPrice->text = toText(pack.mtrlPrice);
    const auto bought = ctntTotalData.itemBuyInfoDic.find(material);
    const bool isBought = bought != ctntTotalData.itemBuyInfoDic.end() && bought->second.contains(slot);
    buyComplete->setActive(isBought);
    priceGroup->setActive(!isBought);
}

void CtntStoreItem::StoreItemClick()
{
    object().getAbove<UIPanelAdventureStore>()->StoreItemClick(*this);
}

// --- The shop

void UIPanelAdventureStore::describe(Class<UIPanelAdventureStore> c)
{
    using T = UIPanelAdventureStore;
    c.fields<&T::ctntStoreItem, &T::cashLabel, &T::description, &T::ResetTimeLabel>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelAdventureStore::StartUI(const s_ContShopData& shop, bool needed)
{
    offers = shop;
    playBuy = needed;
    description->text = Text(offers.langIndex);
    ShowMoneyOn(nullptr, cashLabel);
    for (const auto& cell : ctntStoreItem)
        cell->object().setActive(false);
    start(StoreMain());
}

Sequence UIPanelAdventureStore::StoreMain()
{
    if (HasCome(ctntTotalData.ctntItemTimeComplete))
        co_await DBSend_ContinentMtrlBuyInfo();
    ResetTimeLabel->CountTo(ctntTotalData.ctntItemTimeComplete, IntSecondToTimeStringForLab);
    for (size_t i = 0; i < ctntStoreItem.size() && i < offers.mtrlPriceList.size(); ++i)
    {
        ctntStoreItem[i]->object().setActive(true);
        ctntStoreItem[i]->CtntStoreItemStart(offers.mtrlPriceList[i], offers.mtrlIndex, int(i) + 1);
    }
}

void UIPanelAdventureStore::StoreItemClick(const CtntStoreItem& cell)
{
    PlayClick();
    if (!cell.IsBought())
        OpenScreen<UIPanelAdventureStorePopup>()->StartUI(cell);
}

void UIPanelAdventureStore::ItemBuyEnd(int price)
{
    Close();
    if (const auto stage = FindOpenScreen<UIPanelContinentAdventure>())
        stage->ItemBuyEnd(playBuy, price);
}

// --- Are you sure?

void UIPanelAdventureStorePopup::describe(Class<UIPanelAdventureStorePopup> c)
{
    using T = UIPanelAdventureStorePopup;
    c.fields<&T::itemImg, &T::itemName, &T::itemPrice>();
    c.click("okBtn", &T::ItemBuyOk).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelAdventureStorePopup::StartUI(const CtntStoreItem& cell)
{
    mtrlIndex = cell.mtrlIndex;
    slotIndex = cell.slotIndex;
    pack = cell.pData;
    IconTextureSetByRewardDate(itemImg, {e_RewardType::Mater, mtrlIndex});
    itemName->text = NameOfPack(mtrlIndex, pack);
    itemPrice->text = toText(pack.mtrlPrice);
}

void UIPanelAdventureStorePopup::ItemBuyOk()
{
    PlayClick();
    if (UserDataManager::Instance()->SpendCash(pack.mtrlPrice))
        start(Buy());
}

Sequence UIPanelAdventureStorePopup::Buy()
{
    const s_RewardItemData bought{e_RewardType::Mater, mtrlIndex, pack.mtrlAmount};
    const auto take = [bought, slot = slotIndex] {
        ctntTotalData.itemBuyInfoDic[bought.reward_value].insert(slot);
        AddInvenItem(bought);
    };
    co_await DBSend_BuyMtrlContinent(mtrlIndex, slotIndex).Then(take);
    const vec3 picture = itemImg->object().worldPosition();
    Close();
    if (const auto stage = FindOpenScreen<UIPanelContinentAdventure>())
        stage->FlyToShopCell(bought, picture);
    if (const auto store = FindOpenScreen<UIPanelAdventureStore>())
        store->ItemBuyEnd(pack.mtrlPrice);
}

} // namespace quillhaven

/*
 * Sells stamina for cash in two screens that hand over to each other. The store asks the server
 * for the offers and fills its cards; a tap on a card opens the popup, which checks the player's
 * cash and sends the purchase. When the answer is in, the popup passes what was bought to the
 * store, if that is still open, and it flies to the stamina icon. Cards are drawn from the shared
 * StaminaGauge and s_HealthShopData, so drawing them again is enough to show a change.
 */
#include "dungeon/screens/ui_panel_health_store.h"

#include "data/game_data_manager.h"
#include "data/resource_paths.h"
#include "dungeon/screens/board_panel.h"
#include "dungeon/stamina.h"
#include "dungeon/stamina_requests.h"
#include "engine/text.h"
#include "rewards/field_drop_item_prefab.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

std::string NameOf(const s_HealthShopPriceData& offer)
{
    return Text(1625) + " " + toText(offer.mtrlAmount);
}

} // namespace

const GameScreen<UIPanelHealthStore> healthStoreScreen{
    e_UiPanel_HealthStore, "UIPanelHealthStore", {.rise = 5100, .z = -4500}};
const GameScreen<UIPanelHealthStorePopup> healthStorePopupScreen{
    e_UiPanel_HealthStorePopup, "UIPanelHealthStorePopup", {.z = -5000}};
const LayoutClasses healthStoreItemClass{classOf<HealthStoreItem>};

// The store

void UIPanelHealthStore::describe(Class<UIPanelHealthStore> c)
{
    using T = UIPanelHealthStore;
    c.field<&T::healthStoreItem>(3);
    c.fields<&T::storeDesc, &T::cashLabel, &T::healthLabel, &T::healthIconObj>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelHealthStore::StartUI()
{
    // The cards stay hidden until the offers have come; HealthStoreItemStart turns on those that
    // get one.
    for (const auto& item : healthStoreItem)
        item->object().setActive(false);
    ShowMoneyOn(nullptr, cashLabel);
    healthLabel->text = toText(My<StaminaGauge>().userNowHealthGage);
    start(ShowOffers());
    storeDesc->onEnd = {callOf(this, &UIPanelHealthStore::RenewOffers)};
    storeDesc->CountTo(My<StaminaGauge>().healthCoolTime, IntSecondToTimeStringForLab);
}

Sequence UIPanelHealthStore::ShowOffers()
{
    co_await DBSend_GetStaminaOffers();
    ShowHealthItem();
}

void UIPanelHealthStore::ShowHealthItem()
{
    const auto& offers = My<s_HealthShopData>().mtrlPriceList;
    // The shorter of the two sets the end: with three cards and two offers, the third card is not
    // touched and stays as it was.
    for (size_t i = 0; i < std::min(offers.size(), healthStoreItem.size()); ++i)
        healthStoreItem[i]->HealthStoreItemStart(offers[i]);
}

// Runs when the countdown ends. The bought marks are cleared before the offers are shown again, or
// the cards would still read the old ones, and the update time is set before healthCoolTime is
// read for the next count.
void UIPanelHealthStore::RenewOffers()
{
    StaminaGauge& stamina = My<StaminaGauge>();
    stamina.SetHealthUpdateTime();
    stamina.ClearHealthItemBuyInfo();
    start(ShowOffers());
    storeDesc->CountTo(stamina.healthCoolTime, IntSecondToTimeStringForLab);
}

// The cards are drawn again at once, while the stamina number waits for DropCurveSingleEnd at the
// end of the flight.
void UIPanelHealthStore::ItemBuyDrop(const Ref<Object>& bought, const s_RewardItemData& stamina)
{
    const auto flight = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, ResourcePaths::fieldDropItemPrefab)
                            ->get<FieldDropItemPrefab>();
    flight->StartDropItemPrefabEndPosition(bought, stamina, true, healthIconObj->worldPosition(), true, false);
    flight->ItemBezierCurveSingleEndCallBack = callOf(this, &UIPanelHealthStore::DropCurveSingleEnd);
    ShowHealthItem();
}

void UIPanelHealthStore::DropCurveSingleEnd(const s_RewardItemData&)
{
    HVSoundManager::Instance()->StartSound(5);
    // Counts on from the number now on the label, or from 0 if the text is no number: with 40
    // shown and 100 in the gauge it runs from 40 to 100.
    const int shown = parseNumber<int>(healthLabel->text).value_or(0);
    LabelStepUpdate(healthLabel, shown, My<StaminaGauge>().userNowHealthGage);
    ItemScaleEff(*healthIconObj);
}

void UIPanelHealthStore::SystemCloseCall()
{
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

// The board below shows the player's money again.
void UIPanelHealthStore::on_hidden()
{
    StopShowingMoney();
    if (const auto board = FindOpenBoard())
        board->LabelUpdate();
}

// Its offers

void HealthStoreItem::describe(Class<HealthStoreItem> c)
{
    using T = HealthStoreItem;
    c.fields<&T::itemName, &T::itemPrice, &T::priceGroup, &T::itemCompleted>();
    c.click("card", &T::StoreItemClick);
}

void HealthStoreItem::HealthStoreItemStart(const s_HealthShopPriceData& data)
{
    // mtrlIndex serves as a position later: StoreItemClick looks up mtrlPriceList with it. It
    // therefore has to match the offer's place in that list, counted from 0.
    offer = data.mtrlIndex;
    const bool isBought = My<StaminaGauge>().GetHealthItemBuyInfo(size_t(offer)) != 0;
    itemName->text = NameOf(data);
    itemPrice->text = toText(data.mtrlPrice);
    priceGroup->setActive(!isBought);
    itemCompleted->setActive(isBought);
    object().setActive(true);
}

void HealthStoreItem::StoreItemClick()
{
    if (itemCompleted->activeSelf())
        return;
    PlayClick();
    OpenScreen<UIPanelHealthStorePopup>()->StartUI(My<s_HealthShopData>().mtrlPriceList.at(size_t(offer)));
}

// The question

void UIPanelHealthStorePopup::describe(Class<UIPanelHealthStorePopup> c)
{
    using T = UIPanelHealthStorePopup;
    c.fields<&T::itemImg, &T::itemName, &T::itemPrice>();
    c.click("okBtn", &T::ItemBuyOk).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelHealthStorePopup::StartUI(const s_HealthShopPriceData& data)
{
    offer = data.mtrlIndex;
    price = data.mtrlPrice;
    itemName->text = NameOf(data);
    itemPrice->text = toText(price);
}

void UIPanelHealthStorePopup::ItemBuyOk()
{
    // A second tap while the request is under way would send a second purchase.
    if (buying.lasts())
        return;
    PlayClick();
    if (UserDataManager::Instance()->GetCash() < price)
    {
        SystemCloseCall();
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    }
    buying = start(Buy());
}

Sequence UIPanelHealthStorePopup::Buy()
{
    const s_RewardItemData bought = co_await DBSend_Get_BuyStamina(offer);
    // The store may have been closed during the wait, so it is looked up only now. It needs
    // itemImg as the start of the flight, so the popup closes after that call.
    if (const auto store = FindOpenScreen<UIPanelHealthStore>())
        store->ItemBuyDrop(itemImg->object(), bought);
    ExitBtnClick();
}

void UIPanelHealthStorePopup::SystemCloseCall()
{
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

} // namespace quillhaven

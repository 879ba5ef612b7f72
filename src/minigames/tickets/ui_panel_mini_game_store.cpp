#include "minigames/tickets/ui_panel_mini_game_store.h"

#include "data/cash_prices.h"
#include "engine/text.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_requests.h"
#include "minigames/ui_panel_mini_game_management.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/held_count.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelMiniGameStore> miniGameStoreScreen{
    e_UiPanel_EventMiniGameChipShop, "UIPanelMinigameStore", {.z = -2000}};
const LayoutClasses miniGameStoreClasses{classOf<MiniGameStoreItem>, classOf<MiniGameStoreItems>};

// --- An item

void MiniGameStoreItem::describe(Class<MiniGameStoreItem> c)
{
    using T = MiniGameStoreItem;
    c.fields<&T::gItemNameLabel, &T::gItemDesLabel, &T::gItemHaveLabel, &T::gItemPriceLabel, &T::gItemTex>();
    c.click("gItemBtn", &T::ItemClick);
}

void MiniGameStoreItem::SetItem(const s_MiniGameItem& item, const Ref<UIPanelMiniGameStore>& store)
{
    constexpr int held = 64810;
    gItemData = item;
    gStorePanel = store;
    gItemNameLabel->text = item.itemName;
    gItemDesLabel->text = item.itemDes;
    gItemTex->spriteName = item.itemTex;
    gItemHaveLabel->text = formatText("{0} {1}", Text(held), item.itemHaveCount);
    gItemPriceLabel->text = toText(item.itemPrice);
    MarkShort(*gItemPriceLabel, store->CloverCount() < item.itemPrice);
}

void MiniGameStoreItem::ItemClick()
{
    constexpr int tooFewClovers = 1449;
    PlayClick();
    const int held = gStorePanel->CloverCount();
    if (held >= gItemData.itemPrice)
        return DBSend_BuyMiniGameItem(gItemData.itemEnum, 1, gItemData.itemPrice);
    if (My<CashPrices>().gCloverCashPercent <= 0) // nobody has said what they cost
        return ShowMessage(Text(tooFewClovers));
    const auto popup = OpenScreen<UIPanelHVMaterialCashPopup>();
    popup->StartCloverCashPopUp(gItemData.itemPrice - held, held);
    popup->OkBtnClickCallback = callOf(this, &MiniGameStoreItem::CashPopUpOk);
}

void MiniGameStoreItem::CashPopUpOk(int clovers, int cash)
{
    const int price = gItemData.itemPrice;
    DBSend_BuyMiniGameClover(price - clovers, cash, gItemData.itemEnum, 1, price);
}

// --- All of them

void MiniGameStoreItems::itemCustom(Object& row, int realIndex)
{
    const auto& items = SeasonEventManager::Instance()->gCurrentMiniItemList;
    row.get<MiniGameStoreItem>()->SetItem(items.at(size_t(std::abs(realIndex))),
                                          object().getAbove<UIPanelMiniGameStore>());
}

void UIPanelMiniGameStore::describe(Class<UIPanelMiniGameStore> c)
{
    c.fields<&UIPanelMiniGameStore::gCloverLabel, &UIPanelMiniGameStore::gWrapContent>();
    c.click("gExitBtn", &UIPanelMiniGameStore::ExitBtnClick);
}

// Also after something was bought, while it stands open
void UIPanelMiniGameStore::StartUI()
{
    UpdateClover();
    restart(filling, SetData());
}

Sequence UIPanelMiniGameStore::SetData()
{
    const bool isOpen = co_await DBSend_ExchangeCloverPercent();
    UpdateClover();
    gWrapContent->ShowRows(isOpen ? int(SeasonEventManager::Instance()->gCurrentMiniItemList.size()) : 0);
}

void UIPanelMiniGameStore::UpdateClover()
{
    gCloverCount = int(UserDataManager::Instance()->GetMiniGameChip());
    gCloverLabel->text = toText(gCloverCount);
}

void UIPanelMiniGameStore::ExitBtnClick()
{
    if (const auto hub = FindOpenScreen<UIPanelMiniGameManagement>())
        hub->UpdateItemList();
    HVUIPanelInterface::ExitBtnClick();
}

} // namespace quillhaven

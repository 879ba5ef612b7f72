#include "minigames/tickets/ui_panel_popup_ticket_shop.h"

#include "engine/text.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_requests.h"
#include "rewards/reward_icons.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/ask_twice.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupTicketShop> ticketShopScreen{e_UiPanel_MiniGameTicketShop, "UIPanelPopupTicketShop"};
const LayoutClasses ticketShopItemClass{classOf<MiniGameTicketShopItem>};

// --- An offer

void MiniGameTicketShopItem::describe(Class<MiniGameTicketShopItem> c)
{
    using T = MiniGameTicketShopItem;
    c.fields<&T::itemIcon, &T::itemLabel, &T::priceLabel, &T::buyBtn>();
    c.click("buyBtn", &T::BuyBtnClick);
}

void MiniGameTicketShopItem::SetTicketShopItem(int slot)
{
    slotIndex = slot;
    ticket = SeasonEventManager::Instance()->GetMiniGameTicketBuyList(slot);
    const bool isOffered = ticket.itemData.reward_value != 0;
    object().setActive(isOffered);
    if (!isOffered)
        return;
    IconTextureSetByRewardDate(itemIcon, ticket.itemData);
    itemLabel->text = "X" + toText(ticket.itemData.reward_amount);
    priceLabel->text = toText(ticket.itemPrice);
    AskNoMore();
}

void MiniGameTicketShopItem::AskNoMore()
{
    buyBtn->Ask(false);
}

void MiniGameTicketShopItem::BuyBtnClick()
{
    PlayClick();
    if (!buyBtn->Press())
        return object().getAbove<UIPanelPopupTicketShop>()->UpdateTicketBtn(*this);
    if (UserDataManager::Instance()->GetCash() < ticket.itemPrice)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    DBSend_BuyMiniGameTicketList(SeasonEventManager::Instance()->MiniGameBuyListIndex, slotIndex);
}

// --- All of them

void UIPanelPopupTicketShop::describe(Class<UIPanelPopupTicketShop> c)
{
    using T = UIPanelPopupTicketShop;
    c.fields<&T::titleLabel, &T::descLabel>().field<&T::shopItemList>(3);
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelPopupTicketShop::StartTicketShop()
{
    constexpr int noTicket = 1371, buySome = 1458;
    titleLabel->text = Text(noTicket);
    descLabel->text = Text(buySome);
    for (size_t i = 0; i < shopItemList.size(); ++i)
        shopItemList[i]->SetTicketShopItem(int(i));
}

void UIPanelPopupTicketShop::UpdateTicketBtn(const MiniGameTicketShopItem& asking)
{
    for (const auto& item : shopItemList)
        if (item.get() != &asking && item->object().active())
            item->AskNoMore();
}

} // namespace quillhaven

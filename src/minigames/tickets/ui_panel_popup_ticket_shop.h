// Sells tickets for the mini-game to whoever has none left.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "minigames/mini_games.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class AskTwice;

class MiniGameTicketShopItem : public Component
{
public:
    void SetTicketShopItem(int slotIndex);
    void AskNoMore();

    static void describe(Class<MiniGameTicketShopItem>);

private:
    void BuyBtnClick();

    int slotIndex = 0;
    s_MiniGameBuyTicket ticket;
    Ref<TextureView> itemIcon;
    Ref<Label> itemLabel, priceLabel;
    Ref<AskTwice> buyBtn;
};

class UIPanelPopupTicketShop : public HVUIPanelInterface
{
public:
    void StartTicketShop();
    void UpdateTicketBtn(const MiniGameTicketShopItem& asking); // only this one asks

    static void describe(Class<UIPanelPopupTicketShop>);

private:
    Ref<Label> titleLabel, descLabel;
    std::vector<Ref<MiniGameTicketShopItem>> shopItemList;
};

} // namespace quillhaven

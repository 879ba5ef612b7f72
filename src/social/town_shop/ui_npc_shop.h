// The town's shop. A skipper sells materials in slots, which get other goods after a while; a hired dealer looks for
// what the player names, and then rests. Its sources go by subject: ui_npc_shop.cpp has the goods, and
// ui_npc_shop_dealers.cpp the dealers.
#pragma once

#include "engine/ui/label.h"
#include "net/pending_answer.h"
#include "production/storehouse/material_tables.h"
#include "social/town_shop/npc_shop_dealer.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class AskTwice;
class MovingMessage;
class NpcShopScroll;
class NpcShopSlotMtrlItem;
struct s_NpcShopEmployDealerInfo;
struct s_NpcShopSlotMtrlInfo;

class UINpcShop : public GuidedScreen
{
public:
    void StartUINpcShop();
    void WareUpgrade(); // leaves for a larger storehouse

    // --- The goods

    void RefreshSlot(); // the server has told of them
    void NpcShopSlotTimerSet(Duration left);
    void NpcShopMtrlAdd(NpcShopSlotMtrlItem&); // buys it, or plays its video
    void ExpandSlot(AskTwice&);
    bool HasRoomFor(int pieces); // else a popup tells why not
    void ServerViewBtnCallback();
    void MtrlRefreshAdCallback();

    // --- Dealers

    void DealerInit(); // nobody is hired any more
    void ShowDealerTime();
    void SelectDealer(NpcShopDealer&);
    void SearchNpcShopMtrl(const s_Material&);
    void PopupWareNpcShop();
    void DealerTimeCallback();
    void OfferIsBought(PendingAnswer); // now they rest; the server says for how long

    void on_create() override;

    static void describe(Class<UINpcShop>);

private:
    void GuideBtnClick();
    void OpenGoldStore();
    void OpenCashStore();
    void OnDrag(); // through the goods

    void RefreshSlotCash();
    void RefreshConfirm(int price);
    void RefreshAdSet();
    bool MtrlBuyOk(const s_NpcShopSlotMtrlInfo&);
    void MarkSold(int slot);
    Sequence RefreshAfter(PendingAnswer);
    void React(NpcShopPerson::Occasion dealers, NpcShopPerson::Occasion skippers); // once there are two to talk

    NpcShopDealer& HiredDealer() const { return *dealers[dealerModelIndex]; } // or the chosen one
    void ShowDealers();
    void DealerTimerSet(Duration left, bool isResting);
    void ShowChoice(bool);
    void Choose(size_t dealer);
    bool NpcEmploy();
    void NpcEmployBuy();
    void Hire(const s_NpcShopEmployDealerInfo&);
    void NpcEmployBack();
    Sequence SearchNpcShopMtrlpop(); // the dealer goes, and is back with offers
    void DealerTimeAdReward();

    Ref<Object> guideBtn;
    Ref<Label> goldLabel, cashLabel;
    Ref<NpcShopPerson> skipper;

    Ref<Object> goods;
    Ref<NpcShopScroll> slots;
    Ref<Label> gRefreshTimeLabel, refreshPrice;
    Ref<Object> refreshBtn, adRefreshBtn;
    int instant_price = 0; // in cash, for other goods now
    int videoSlot = 0;     // whose video plays

    std::vector<Ref<NpcShopDealer>> dealers;
    size_t dealerModelIndex = 1;
    Running buying; // an offer
    Ref<Object> NpcEmployButton, choice, timeBack, dealerAdBtn;
    Ref<AskTwice> EmployButton;
    Ref<Label> employNpcPriceLabel, employNpcDetailLabel, timeTitle, dealerRefreshTime;
    Ref<MovingMessage> restingMessage;
    s_Material searchMtrlInfo;
};

} // namespace quillhaven

// What lies on the dragon's board: a card for each order, and a slot for each of the goods that the chosen one asks
// for.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "shops/orders/dragon_order_requests.h"
#include "town/units/order_rows.h"

namespace quillhaven
{

class HVItemInfoScript;

int AnimalFoodOf(const FieldSellproductData_DB&); // how much of it an order brings

// The order of one place of the board, or the wait for the next one, which the card asks for when it is over. The last
// card is a video that pays.
class NoticeItem : public Component
{
public:
    static constexpr int ofVideo = 8;

    int noticeItemListIndex = 0; // among the cards
    int Slot() const { return noticeItemListIndex + 1; }
    bool IsVideo() const { return noticeItemListIndex == ofVideo; }

    const FieldSellproductData_DB& Order() const; // all empty for the video
    bool IsReady() const;                         // the player holds all that it asks for
    bool IsWaiting() const { return !IsVideo() && Order().order_material_info.empty(); }
    int SecondsLeft() const;      // of the wait
    bool HasReorderVideo() const; // which ends it

    void SetNoticeItem(int index);
    void NoticeItemCheckSet(); // marks it when it is ready
    void SellItemAniSet(bool isSelected);

    void startNoticeTimer(Instant next, int reorderAdValue); // there is none for a while
    void OrderIsCancelled(const s_DragonReorderInfo&);
    void QuickOrder(int price) { EndWait(forCash, price); }
    void QuickAdOrder() { EndWait(forVideo, 0); }

    static void describe(Class<NoticeItem>);

private:
    void Click();
    void EndWait(BuyRefreshOrder, int price);
    Sequence ProgressStartNoticeTimer();
    Sequence TakeOrder(bool hasSeenWait);

    BuyRefreshOrder buyRefreshOrder = byItself;
    int priceOfOrder = 0;
    Running wait;

    Ref<Sprite> orderBack, selectObj, npcImg;
    Ref<Object> checkObj, timeObj, videoObj;
};

class NoticeSellMtrl : public Component
{
public:
    void SetNoticeSellMtrl(const s_Order_material_info&, int place);
    void ResetNoticeSellMtrl(); // the player's stock has changed

    static void describe(Class<NoticeSellMtrl>);

private:
    void ShowSources();

    s_Order_material_info mtrlItemData;
    int sellMtrlIdex = 0; // its place in the order
    Ref<TextureView> icon;
    Ref<HVItemInfoScript> tooltip;
    Ref<Object> mtrlCheck;
    Ref<Label> mtrlName, mtrlSaveCount, mtrlCount;
};

} // namespace quillhaven

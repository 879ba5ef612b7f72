// The dragon's board. The player chooses a card, and delivers what it asks for, cancels it, or ends the wait for the
// next one. Its sources go by subject: ui_notice.cpp shows the cards, and ui_notice_actions.cpp does what they offer.
#pragma once

#include "shops/orders/order_cards.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class AskTwice;
class Countdown;
class FieldUnitObject;
class MovingMessage;
struct FieldUnit;
struct s_DragonShopAniData;

int PriceOfWait(int seconds); // in cash, for the next order at once

class UINotice : public GuidedScreen
{
public:
    void StartNotice(const FieldUnit& board);
    void ClickNotice(NoticeItem&);                 // by the player
    void ClickNoticeFlow(const Ref<Object>& card); // unless they are about to watch the video
    bool IsSelected(const NoticeItem& card) const { return selectItem && &*selectItem == &card; }
    void AdItemSet(); // there may be a video now, or none any more
    void StockHasChanged();

    void Complete(int server_happy_exp); // an order is delivered, with what happiness adds
    void ServerViewBtnCallback();        // the video was watched,
    void ReorderCallback();              // or the one that ends a wait

    void ExitBtnClick() override;

    static void describe(Class<UINotice>);

private:
    void ShowCards();
    void Select(NoticeItem&);
    void DragonShopNoticeStartSet();
    void ShowWait();
    void SellProductListSet();
    void ShowRewards();
    void orderBtnChk();
    const s_DragonShopAniData& Dragon() const; // who has brought the chosen card
    void DragonNpcModelSet();
    void DragonNpcModelDel();
    void MoveDragon(const std::string& clip);

    void OrderOk();
    void Deliver(NoticeItem&);
    void OrderCancel();
    void OrderQuick();
    void Farewell(); // the dragon sets out, and the board closes
    Sequence ShowDelivery();
    void Close() override;

    Ref<FieldUnitObject> board;
    Ref<NoticeItem> selectItem;        // stays chosen until the board is opened again
    FieldSellproductData_DB delivered; // until the server has taken it
    bool orderState = false;           // it is being delivered
    bool isEndDelayRun = false;        // the cards are there

    std::vector<Ref<NoticeItem>> goods;
    std::vector<Ref<NoticeSellMtrl>> buildOrderList;
    Ref<Object> itemInfoBack, emptyInfo, waitInfo, adView;

    std::vector<Ref<Object>> rewards;
    Ref<Object> rewardGold, rewardXp, rewardAmimalFoodObj, rewardCash;
    Ref<Label> goldLabel, exLabel, foodLabel, rewardCashLabel;
    Ref<TextureView> foodIcon;

    Ref<Object> orderBtn, normalButtonLabel, adButtonLabel, reorderAdObj;
    Ref<Sprite> orderBtnSprite;
    Ref<AskTwice> cashOrderBtn;
    Ref<Countdown> waitOrderLabel, cashOrderBtnLabel;

    Ref<Object> heroModelFrame, heroModel, npcBalloon;
    Ref<Label> npcBalloonMent;
    Ref<MovingMessage> moveMsg;
};

} // namespace quillhaven

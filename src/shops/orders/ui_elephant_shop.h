// The order board of an elephant: boxes of goods, the way to the next chest, and the three elephants to choose from.
// Its sources go by subject: ui_elephant_shop.cpp shows the orders and leads the elephant off, and
// ui_elephant_shop_auto.cpp fills the boxes by itself.
#pragma once

#include <deque>

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "shops/orders/board_rules.h"
#include "shops/orders/delivery_requests.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class CouponSwitch;
class ElephantItem;
class ElephantMoveItem;
class ElephantRewardPop;
class ElephantShopItemToolTip;
class MovingMessage;
struct FieldUnit;

inline constexpr int elephantCount = 3;

bool IsElephantAway(int elephant); // with the goods of its last board

class UIElephantShop : public GuidedScreen
{
public:
    void StartUIElephantShop(const FieldUnit& board);
    void ServerViewBtnCallback(); // a video has filled an order
    void ChooseElephant(int elephant);
    void ShowGauge();

    // What the rows ask of it

    Ref<Object> goldObj, cashObj, spObj; // where rewards fly to
    bool mtrlLoad = false;               // something is being delivered
    int reviewConvNum = 0;
    Ref<ElephantItem> adViewItem;

    void ProductFall(const std::string& icon);
    void AllMtrlAmountSet();
    void ElephantShopMtrlDelivery(); // goes on, once all of it is delivered
    void CouponCountCheck();
    bool ElephantMoveChk(); // it is away, and the player hears of it

    void ConfirmAuto(); // fills all boxes that can be filled
    bool IsBusy() const;

    void ExitBtnClick() override;
    void SystemCloseCall() override;

    static void describe(Class<UIElephantShop>);

private:
    void ShowBoard(const FieldUnit&);
    void ShowOrders();
    void ShowHelpers();
    void ShowChest();               // pulses once it can be opened
    void RefreshAllMtrlAmountSet(); // for the tutorial
    void ElephantShopItemClick(ElephantItem&);
    void HideTooltip();
    void RewardBoxClick();
    void GuideBtnClick();
    Sequence Arrive();
    Sequence DropGoods(std::string icon);
    Sequence MasteryGaugeUp(PendingAnswer next);
    Sequence ProgressMasteryGauge();
    Sequence Leave(bool countsBoard);
    void Depart();
    void AskForReview() const;

    // By itself
    void AutoButtonClick();
    Sequence DeliverAll();
    Sequence Deliver(Ref<ElephantItem>, s_DeliveryWay);

    int shopNum = 0, shippingIndex = 0; // the board, and its elephant
    bool actionState = false;           // the board is full: its elephant sets out
    Running deliveries, show;
    std::deque<eCouponItem> coupons; // that the player has agreed to use

    std::vector<Ref<ElephantItem>> elephantItem;
    std::vector<Ref<ElephantMoveItem>> elephantMoveItem;
    Ref<ElephantShopItemToolTip> elephantToolTip;
    Ref<ElephantRewardPop> elephantRewardPop;

    Ref<Object> elephant;
    Ref<Sprite> figure, gaugeIcon;
    Ref<Label> elephantShopTitle, gaugeNumber, spLabel;
    Ref<Slider> gaugeSlider;
    Ref<Object> keyCollider, boxEffObj;

    Ref<Object> gAutoObj;
    std::vector<Ref<CouponSwitch>> couponSwitches; // those for elephants only are used first
    Ref<MovingMessage> moveMsg;
};

} // namespace quillhaven

// The order board of the whale: goods in three lines, each of which brings something once it is full. The whale sails
// with the full ones; while it is away, the board shows what it will want next.
#pragma once

#include "data/reward_item.h"
#include "engine/time_values.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class AskTwice;
class WhaleShopItem;
class WhaleShopItemToolTip;
class WhaleShopRewardItem;
struct FieldUnit;

class UIWhaleShop : public GuidedScreen
{
public:
    void StartUIWhaleShop(const FieldUnit& board);
    void ServerViewBtnCallback(); // a video brings it back earlier

    void RefreshTimeSet(Duration left); // once a second: until it returns, or wants something else
    void CloseWhaleShop();
    void WhaleAdUiSet();
    void WhaleShopMtrlDeliveryPopOk(); // the player has seen what the full lines bring
    int FullLines() const { return rewardLineCheckCount; }

    // What the rows ask of it

    Ref<Object> goldObj, spObj;     // where rewards fly to
    bool menuDeliveryState = false; // the whale is away
    void AllMtrlAmountSet();
    void WhaleShopRewardItemCheck(); // a line may be full now

    void ExitBtnClick() override;

    static void describe(Class<UIWhaleShop>);

private:
    void ShowGoods();
    void ShowDelivery();
    void RewardLineCheck();
    void RefreshAllMtrlAmountSet(); // for the tutorial
    void WhaleShopItemClick(WhaleShopItem&);
    void BlockTouch();
    void GuideBtnClick();

    bool WhaleShopMtrlDelivery();
    void CallBack();
    void WhaleAdReward();
    void WhaleNewOrderSet(bool isPaid); // it sets out
    void WhaleIsBack();
    void HandOut();
    Sequence Arrive();
    Sequence Sail();

    int rewardLineCheckCount = 0;
    Running show, voyage; // the second while it is setting out or coming back

    std::vector<Ref<WhaleShopItem>> whaleItem;
    std::vector<Ref<WhaleShopRewardItem>> whaleShopRewardItem;
    std::vector<Ref<Label>> gProductCountLabelList; // of each line
    std::vector<Ref<Sprite>> gProductWhaleSpriteList;
    std::vector<std::string> gProductWhaleSpriteNameList; // of one that isn't full, and of one that is
    Ref<WhaleShopItemToolTip> whaleShopItemToolTip;

    Ref<Object> whale, delivery, rewardList, gFriendHelpBgObj, nextMtrlTitle, guideBtn;
    Ref<Object> refreshTimeObj, deliveryButton, deliveryTimeObj, adBtn;
    Ref<Label> refreshTime, deliveryTime, deliveryCashLabel, adMent, spLabel;
    Ref<Slider> deliveryGauge;
    Ref<AskTwice> returnBtn;
};

} // namespace quillhaven

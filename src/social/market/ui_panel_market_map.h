// The market: the player's own stall, the house's, and those of others, who change every hour.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite.h"
#include "social/market/market_map_shop_prefab.h"
#include "social/market/market_records.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class AskTwice;
enum class e_RewardType;

class UIPanelMarketMap : public GuidedScreen
{
public:
    std::function<void()> myShopTimerCallback; // once a second: the screens of the player's stall hang theirs in here

    void StartUIPanelMarketMap(int map, int openMyShop);
    void UIPanelMarketMapReset(int map, int openMyShop); // others have their stalls there now

    void MarketRefreshStart();    // for a video, where there is one; else a popup asks for cash
    void MarketRefreshConfirm();  // its yes
    void MarketRefresh();         // the button that asks twice
    void ServerViewBtnCallback(); // the video was watched

    Ref<MarketMapShopPrefab> RowAt(int position) const;               // the player's own is the first
    void ShowMoney();                                                 // again, after a stall has shown it
    void LetScroll();                                                 // where the window doesn't show all
    vec3 GetMarketMapBezierCurveEndWorldPosition(e_RewardType) const; // where gold and cash fly to

    static void describe(Class<UIPanelMarketMap>);

private:
    void Close() override;
    void Fill(int map);
    void ShowBonuses();
    void ShowStalls(int map, bool anew);
    std::pair<int, int> ShowMentIndex(int count) const;
    void TellChange();
    Sequence OpenMyShopCoroutine(Ref<MarketMapShopPrefab> row);
    Sequence CountDown();
    void TimeLabelUpdate(int seconds);
    void ShowVideoOffer();
    void Refresh(MarketRenewal);
    void GoldClick();
    void CashClick();
    void GuideBtnClick();

    s_MarketMapAdInfo userMarketMapAdInfo;
    Instant renewal; // when there are others
    Running renewing;
    int instant_price = 0, shopListCount = 0;
    std::vector<Ref<MarketMapShopPrefab>> stalls;
    Running counting;

    Ref<Object> shopListParent, timeGroup, timeOverGroup, adBalloon, bonusInfo;
    Ref<ScrollView> scrollView;
    Ref<Label> marketTitleLabel, timeLabel, goldLabel, cashLabel, marketRefleshPrice;
    Ref<AskTwice> completeButton;
    std::vector<Ref<TextureView>> bonusMtrlIcon;
};

} // namespace quillhaven

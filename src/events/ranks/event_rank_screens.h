// The ranking of an event, and what it pays.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "events/ranks/rank_requests.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;
class PostRewardItem;
class SeasonEventRankItem;
class SeasonEventRankRewardScroll;
class SeasonEventRankWarpContent;
struct RankPrize;

class UIPanelEventRank : public HVUIPanelInterface
{
public:
    void StartEventRank(EventType, int eventIndex);

    void on_create() override;

    static void describe(Class<UIPanelEventRank>);

private:
    void TabClick(int tab);
    void Ask(int tab);
    Sequence MiniGameRankListCallback();
    void RewardBtnClick();
    bool HasPrizes() const;

    EventType eventType = EventType::Always;
    int eventIndex = 0, shownTab = 0;
    std::vector<s_SeasonEventRankData> ranked;
    s_SeasonEventRankData own;
    Running asking;

    std::vector<Ref<Toggle>> tabs;
    Ref<SeasonEventRankWarpContent> rankScroll;
    Ref<SeasonEventRankItem> myRankItem;
    Ref<Countdown> timeLabel;
    Ref<Object> rewardBtn, emptyText;
};

// What each rank brings
class UIPanelPopupEventRankReward : public HVUIPanelInterface
{
public:
    void StartPopupEventRankReward(EventType, int eventIndex, int64_t ownRank);

    static void describe(Class<UIPanelPopupEventRankReward>);

private:
    Ref<SeasonEventRankRewardScroll> rewardScroll;
};

// The best three of the world, and what its first ranks bring
class UIPanelPopupEventGlobalRank : public HVUIPanelInterface
{
public:
    void StartPopupEventGlobalPopup(EventType, int eventIndex, const s_SeasonEventRankData& myRank,
                                    const std::vector<s_SeasonEventRankData>& globalRankList);

    static void describe(Class<UIPanelPopupEventGlobalRank>);

private:
    std::vector<Ref<TextureView>> photos; // from the first one on
    std::vector<Ref<Label>> nameLabels, pointLabels;
    Ref<Label> titleLabel;
    Ref<SeasonEventRankRewardScroll> rewardScroll;
};

// Steps of an event that are won and unpaid, its rank's reward, and the one for the world's best: each offers what it
// brings and takes it. As it closes, it calls SeasonEventManager::CheckBeforeEventReward(), which knows what comes
// next.
class RankPrizePopup : public HVUIPanelInterface
{
public:
    void ExitBtnClick() override;                // takes the prize, too
    void SystemCloseCall() override { Close(); } // it is offered again

    static void describe(Class<RankPrizePopup>);

protected:
    void Offer(const std::vector<RankPrize>&, EventType, int eventIndex, int rank);
    void Close() override;

    Ref<Label> placeLabel;

private:
    void ShowSideBySide();

    EventType eventType = EventType::Always;
    int eventIndex = 0;
    std::vector<s_RewardItemData> prize;
    Ref<Sprite> medal;
    std::vector<Ref<PostRewardItem>> goods;
};

class UIPanelPopupEventRank : public RankPrizePopup
{
public:
    void StartPopupEventRank(EventType, int eventIndex, int rank);

    static void describe(Class<UIPanelPopupEventRank> c) { c.base<RankPrizePopup>(); }
};

class UIPanelEventRankPopup : public RankPrizePopup
{
public:
    void StartGlobalRankTop10(EventType, int eventIndex, int rank);

    static void describe(Class<UIPanelEventRankPopup> c) { c.base<RankPrizePopup>(); }
};

} // namespace quillhaven

#include <array>

#include "events/ranks/event_rank_screens.h"
#include "events/ranks/rank_lists.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_event_tables.h"
#include "guild/hv_guild_manager.h"
#include "social/friends/profile_pictures.h"
#include "ui/game_alert_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/countdown.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr std::array rankTypes{EventRankType::User, EventRankType::Friends, EventRankType::Guild, EventRankType::All};

// Somebody without points has no row yet.
s_SeasonEventRankData Unranked()
{
    const auto user = UserDataManager::Instance();
    return {.user_id = user->UserGuid(), .level = user->UserLevel(), .nickName = user->NickName()};
}

} // namespace

const GameScreen<UIPanelEventRank> eventRankScreen{e_UiPanel_EventRank, "UIPanelEventRank"};
const GameScreen<UIPanelPopupEventRankReward> eventRankRewardScreen{e_UiPanel_EventCurRankRewardInfo,
                                                                    "UIPanelPopupEventRankReward"};
const GameScreen<UIPanelPopupEventGlobalRank> eventGlobalRankScreen{e_UiPanel_EventEnterGlobalRank,
                                                                    "UIPanelPopupEventGlobalRank"};

// --- The ranking

void UIPanelEventRank::describe(Class<UIPanelEventRank> c)
{
    using T = UIPanelEventRank;
    c.field<&T::tabs>("tabs", int(rankTypes.size()));
    c.fields<&T::rankScroll, &T::myRankItem, &T::timeLabel, &T::rewardBtn, &T::emptyText>();
    c.click("exitBtn", &T::ExitBtnClick).click("rewardBtn", &T::RewardBtnClick);
}

void UIPanelEventRank::on_create()
{
    for (int tab = 0; tab < int(tabs.size()); ++tab)
        tabs[size_t(tab)]->onChange = {callOf(this, &UIPanelEventRank::TabClick, tab)};
}

void UIPanelEventRank::StartEventRank(EventType type, int index)
{
    eventType = type;
    eventIndex = index;
    timeLabel->CountTo(SeasonEventManager::Instance()->CurrentEventEnd, InTwoUnits);
    shownTab = 0;
    tabs.front()->setValue(true);
    Ask(0);
}

void UIPanelEventRank::TabClick(int tab)
{
    constexpr int joinFirst = 1464;
    if (!tabs[size_t(tab)]->value() || tab == shownTab)
        return;
    PlayClick();
    const bool needsGuild = rankTypes[size_t(tab)] == EventRankType::Guild;
    if (needsGuild && HVGuildManager::Instance()->userGuildData.guildIndex == 0)
    {
        GameAlertManager::Instance()->StartGameAlert(TOAST_CENTER, Text(joinFirst), 1, 50, 9500);
        return tabs[size_t(shownTab)]->setValue(true);
    }
    Ask(tab);
}

void UIPanelEventRank::Ask(int tab)
{
    shownTab = tab;
    for (const auto& part :
         {Ref<Object>(rankScroll->object()), Ref<Object>(myRankItem->object()), rewardBtn, emptyText})
        part->setActive(false);
    restart(asking, MiniGameRankListCallback());
}

Sequence UIPanelEventRank::MiniGameRankListCallback()
{
    const EventRankType type = rankTypes[size_t(shownTab)];
    const Answer answer = co_await DBSend_GetMinigameRankList(eventType, eventIndex, type, 0);
    EventRanking ranking = EventRankingIn(answer);
    ranked = std::move(ranking.everybody);
    own = ranking.own.user_id != 0 ? ranking.own : Unranked();
    rankScroll->object().setActive(true);
    rankScroll->ShowRanking(ranked);
    myRankItem->object().setActive(true);
    myRankItem->Show(own);
    emptyText->setActive(ranked.empty());
    rewardBtn->setActive(HasPrizes());
}

bool UIPanelEventRank::HasPrizes() const
{
    const EventRankType type = rankTypes[size_t(shownTab)];
    return type == EventRankType::User || (type == EventRankType::All && !PrizesOfWorld(eventType, eventIndex).empty());
}

void UIPanelEventRank::RewardBtnClick()
{
    PlayClick();
    if (rankTypes[size_t(shownTab)] == EventRankType::All)
        OpenScreen<UIPanelPopupEventGlobalRank>()->StartPopupEventGlobalPopup(eventType, eventIndex, own, ranked);
    else
        OpenScreen<UIPanelPopupEventRankReward>()->StartPopupEventRankReward(eventType, eventIndex, own.rank);
}

// --- What each rank brings

void UIPanelPopupEventRankReward::describe(Class<UIPanelPopupEventRankReward> c)
{
    using T = UIPanelPopupEventRankReward;
    c.field<&T::rewardScroll>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelPopupEventRankReward::StartPopupEventRankReward(EventType type, int eventIndex, int64_t ownRank)
{
    rewardScroll->ShowPrizes(PrizesOfEvent(type, eventIndex), ownRank);
}

// --- The world's best

void UIPanelPopupEventGlobalRank::describe(Class<UIPanelPopupEventGlobalRank> c)
{
    using T = UIPanelPopupEventGlobalRank;
    c.field<&T::photos>("photos", 3).field<&T::nameLabels>("nameLabels", 3).field<&T::pointLabels>("pointLabels", 3);
    c.fields<&T::titleLabel, &T::rewardScroll>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelPopupEventGlobalRank::StartPopupEventGlobalPopup(EventType type, int index,
                                                             const s_SeasonEventRankData& myRank,
                                                             const std::vector<s_SeasonEventRankData>& best)
{
    titleLabel->text = GetGlobalRankRewardData(type, index).title;
    for (size_t place = 0; place < photos.size(); ++place)
    {
        const bool isTaken = place < best.size();
        photos[place]->texture = isTaken ? FaceOf(best[place].user_id) : nullptr;
        nameLabels[place]->text = isTaken ? best[place].nickName : "";
        pointLabels[place]->text = isTaken ? toText(best[place].rankPoint) : "";
    }
    rewardScroll->ShowPrizes(PrizesOfWorld(type, index), myRank.rank);
}

} // namespace quillhaven

// What an event that is over pays for the player's rank.
#include <algorithm>

#include "events/ranks/event_rank_screens.h"
#include "events/ranks/rank_lists.h"
#include "events/season/event_requests.h"
#include "events/season/season_event_manager.h"
#include "social/mail/post_reward_item.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupEventRank> ownRankScreen{e_UiPanel_SeasonEventRankReward, "UIPanelPopupEventRank"};
const GameScreen<UIPanelEventRankPopup> worldTopTenScreen{e_UiPanel_GlobalRankTop10, "UIPanelEventRankPopup"};

void RankPrizePopup::describe(Class<RankPrizePopup> c)
{
    using T = RankPrizePopup;
    c.fields<&T::placeLabel, &T::medal>();
    c.field<&T::goods>("goods", 3);
    c.click("okBtn", &T::ExitBtnClick);
}

void RankPrizePopup::Offer(const std::vector<RankPrize>& prizes, EventType type, int index, int rank)
{
    eventType = type;
    eventIndex = index;
    const auto found = std::ranges::find_if(prizes, [rank](const RankPrize& one) { return one.IsFor(rank); });
    prize = found != prizes.end() ? found->goods : std::vector<s_RewardItemData>();
    medal->spriteName = MedalOf(rank);
    ShowSideBySide();
}

void RankPrizePopup::ShowSideBySide()
{
    constexpr float distance = 190;
    const float middle = float(std::min(prize.size(), goods.size()) - 1) / 2;
    for (size_t i = 0; i < goods.size(); ++i)
        goods[i]->object().setPosition({(float(i) - middle) * distance, 0, 0});
    ShowGoods(goods, prize);
}

void RankPrizePopup::ExitBtnClick()
{
    if (eventIndex != 0)
        DBSend_EventRewardRank(eventType, std::exchange(eventIndex, 0), prize);
    HVUIPanelInterface::ExitBtnClick();
}

void RankPrizePopup::Close()
{
    HVUIPanelInterface::Close();
    SeasonEventManager::Instance()->CheckBeforeEventReward();
}

void UIPanelPopupEventRank::StartPopupEventRank(EventType type, int index, int rank)
{
    constexpr int place = 67013;
    placeLabel->text = Text(place, rank);
    Offer(PrizesOfEvent(type, index), type, index, rank);
}

void UIPanelEventRankPopup::StartGlobalRankTop10(EventType type, int index, int rank)
{
    constexpr int placeInWorld = 67016;
    placeLabel->text = Text(placeInWorld, rank);
    Offer(PrizesOfWorld(type, index), type, index, rank);
}

} // namespace quillhaven

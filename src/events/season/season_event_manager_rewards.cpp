// What greets the player: the end of an event, what it still owes, and the beginning of the next one.
#include <algorithm>

#include "core/session.h"
#include "core/state_manager.h"
#include "events/ranks/event_rank_screens.h"
#include "events/season/event_news.h"
#include "events/season/event_popups.h"
#include "events/season/event_requests.h"
#include "events/season/season_event_manager.h"
#include "minigames/tickets/ui_panel_mini_game_ticket_refund.h"
#include "production/storehouse/inventory.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "town/units/unit_requests.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"

namespace quillhaven
{

namespace
{

// False when it has closed at once: then it has nothing to say.
template <class Popup, class... Expected, class... Given>
bool Greet(void (Popup::*start)(Expected...), Given... values)
{
    const auto popup = OpenScreen<Popup>();
    if (popup)
        (popup.get()->*start)(values...);
    return popup && popup->object().active();
}

} // namespace

void SeasonEventManager::CheckBeforeEventReward()
{
    restart(due, OfferWhatIsDue());
}

// An event that leaves closes all screens, also what this would open meanwhile, and then calls it itself.
Sequence SeasonEventManager::OfferWhatIsDue()
{
    while (change.lasts() || !StateManager::Instance()->IsTownQuiet() || TutorialManager::Instance()->TutorialState())
        co_await seconds(0.3);
    if (!OfferNext())
        UiManager::Instance()->DequeueStartPopup();
}

// One thing at a time; what it opens calls for the next one as it closes.
bool SeasonEventManager::OfferNext()
{
    if (const Occurrence ended = std::exchange(over, {}); ended.index != 0 && ended != knownToBeOver)
        if (Greet(&UIPanelEventPopupScriptBack::StartEventEnd, ended.type, ended.index, ended.step))
            return true;
    return OfferSteps() || OfferRefund() || OfferRanks() || GreetEvent();
}

// A mini-game's steps are paid as the player comes back to the town; those of a season wait on its screen.
bool SeasonEventManager::OfferSteps()
{
    if (IsActiveMiniGame() && !acquiredRewardList.empty())
    {
        MiniGameAcquireRewardCallbackState = true;
        DBSend_EventReward(EventType::MiniGame, CurrentMiniGameIndex, acquiredRewardList.back(), 0, 1);
        return true;
    }
    if (owed.steps.empty())
        return false;
    MiniGameAcquireRewardCallbackState = true;
    DBSend_EventReward(owed.type, owed.index, owed.steps.back(), 1, 1);
    return true;
}

bool SeasonEventManager::OfferRefund()
{
    if (RefundMiniGameData.refundGold < 1 || MiniGameRefundState)
        return false;
    MiniGameRefundState = Greet(&UIPanelMiniGameTicketRefund::StartMiniGameTicketRefund, RefundMiniGameData);
    return MiniGameRefundState;
}

bool SeasonEventManager::OfferRanks()
{
    if (const int rank = std::exchange(owed.rank, 0); rank != 0)
        if (Greet(&UIPanelPopupEventRank::StartPopupEventRank, owed.type, owed.index, rank))
            return true;
    const int worldRank = std::exchange(owed.worldRank, 0);
    return worldRank != 0 && Greet(&UIPanelEventRankPopup::StartGlobalRankTop10, owed.type, owed.index, worldRank);
}

// Each event greets once, and a mini-game on each of its later days again.
bool SeasonEventManager::GreetEvent()
{
    if (!IsActiveSeasonEvent() && !IsActiveMiniGame())
        return false;
    const EventNews news = std::exchange(My<EventNews>(), EventNews::None);
    isDayGreeted |= news == EventNews::NewDay;
    return (news == EventNews::Begun && Greet(&UIPanelPopupEventStart::StartPopupEventStart)) ||
           (news == EventNews::NewDay && Greet(&UIPanelPopupEventAttend::StartPopupEventAttend));
}

bool SeasonEventManager::IsNew() const
{
    return My<EventNews>() == EventNews::Begun;
}

std::vector<int> SeasonEventManager::StepsPaidWith(int step, bool isOver) const
{
    std::vector<int> steps = isOver ? owed.steps : acquiredRewardList;
    std::erase_if(steps, [step](int other) { return other >= step; });
    steps.push_back(step);
    return steps;
}

void SeasonEventManager::TakeStepReward(int step, const std::vector<s_RewardItemData>& rewards, bool isOver)
{
    std::vector<int>& waiting = isOver ? owed.steps : acquiredRewardList;
    std::erase_if(waiting, [step](int other) { return other <= step; });
    if (const auto hud = UiManager::Instance()->GetUiMainScript())
        hud->UIPanelSeasonEventShortcutUpdate();
    if (!isOver && shown.type == EventType::MiniGame && !MiniGameAcquireRewardCallbackState)
        return MiniGameStepReward(rewards, step); // a play has won it, maybe the event's last one
    const auto popup = OpenScreen<UIPanelDGRewardScriptV2>();
    if (!isOver && IsActiveSeasonEvent() && rewards.size() == 1)
    {
        AddInvenItem(rewards.front());
        AskForBuildings(rewards);
        popup->StartSeasonEventReward(step);
    }
    else
        popup->StartEventStepReward(isOver ? owed.type : shown.type, rewards);
    if (std::exchange(MiniGameAcquireRewardCallbackState, false))
        popup->PanelCloseCallback = [this] { CheckBeforeEventReward(); };
}

} // namespace quillhaven

#include "events/gifts/gift_popup.h"

#include <algorithm>

#include "events/gifts/gift_card.h"
#include "events/gifts/ui_daily_bonus.h"
#include "events/gifts/ui_panel_newbie_daily_bonus.h"
#include "rewards/reward_flights.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "social/mail/mail_requests.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

void GiftPopup::describe(Class<GiftPopup> c)
{
    using T = GiftPopup;
    c.fields<&T::cards, &T::okLabel, &T::nextLabel>();
    c.click("okBtn", &T::ExitBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void GiftPopup::ShowDays(const std::vector<s_RewardItemData>& days, int today, bool isGiven, Instant reset,
                         bool byPlayer)
{
    constexpr int opening = 32, take = 79115, close = 89;
    HVSoundManager::Instance()->StartSound(opening);
    greets = !byPlayer;
    given.clear();
    for (size_t i = 0; i < cards.size(); ++i)
    {
        cards[i]->object().setActive(i < days.size());
        if (i >= days.size())
            continue;
        cards[i]->ShowGift(days[i]);
        cards[i]->ShowDay(int(i) + 1, today, isGiven);
    }
    if (isGiven && today >= 1 && size_t(today) <= days.size())
        given.push_back(days[size_t(today) - 1]);
    okLabel->text = Text(isGiven ? take : close);
    nextLabel->CountTo(reset);
}

void GiftPopup::on_hidden()
{
    if (!given.empty())
    {
        HandOver(std::exchange(given, {}));
        DBSend_GetPostBoxStat();
    }
    if (std::exchange(greets, false))
        UiManager::Instance()->DequeueStartPopup();
}

void GiftPopup::HandOver(const std::vector<s_RewardItemData>& gifts)
{
    PackageItemInsert(gifts);
}

// --- Of the day

const GameScreen<UIDailyBonus> dailyBonusScreen{e_UiPanel_DailyBonus, "UIPanelDailyBonus"};

void UIDailyBonus::describe(Class<UIDailyBonus> c)
{
    using T = UIDailyBonus;
    c.base<GiftPopup>().fields<&T::bonusCards, &T::basket>();
}

void UIDailyBonus::StartDailyBonus(const std::vector<s_RewardItemData>& days,
                                   const std::vector<s_RewardItemData>& bonus, int today, bool isGiven, Instant reset,
                                   bool byPlayer)
{
    ShowDays(days, today, isGiven, reset, byPlayer);
    basket->setActive(!bonus.empty());
    for (size_t i = 0; i < bonusCards.size(); ++i)
    {
        bonusCards[i]->object().setActive(i < bonus.size());
        if (i < bonus.size())
            bonusCards[i]->ShowGift(bonus[i]);
    }
    if (isGiven && size_t(today) == days.size())
        given.insert(given.end(), bonus.begin(), bonus.end());
}

// --- Of the first days

const GameScreen<UIPanelNewbieDailyBonus> newbieDailyBonusScreen{e_UiPanel_NewbieDailyBonus, "UIPanelPopupDaily2"};

void UIPanelNewbieDailyBonus::describe(Class<UIPanelNewbieDailyBonus> c)
{
    c.base<GiftPopup>();
}

void UIPanelNewbieDailyBonus::StartNewbieDailyBonus(const std::vector<s_RewardItemData>& days, int today, bool isGiven,
                                                    Instant reset, bool byPlayer)
{
    ShowDays(days, today, isGiven, reset, byPlayer);
    nextLabel->object().parent()->setActive(size_t(today) < days.size()); // these end, while others begin anew
}

void UIPanelNewbieDailyBonus::HandOver(const std::vector<s_RewardItemData>& gifts)
{
    if (const auto prize = OpenScreen<UIPanelDGRewardScriptV2>()) // or the game ends
        prize->StartNewbieDailyBonusReward(gifts.front());
}

} // namespace quillhaven

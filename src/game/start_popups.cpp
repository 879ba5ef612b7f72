#include "account/auth_manager.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "events/gifts/daily_bonus.h"
#include "events/gifts/popup_notice.h"
#include "events/passes/ui_panel_popup_battle_pass_season_start.h"
#include "events/season/season_event_manager.h"
#include "guild/hv_guild_manager.h"
#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "shops/package_offers.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void CheckTimeAttackSeason()
{
    const auto quests = QuestManager::Instance();
    if (IsTimeAttackOpen(UserDataManager::Instance()->UserLevel()) && quests->_timeAttackSeasonData._firstOpen >= 1)
        quests->StartTimeAttackFirstTimeCheck();
}

} // namespace

void UiManager::SetStartPopupQueue()
{
    startPopup.stop();
    startPopupQ = {};
    if (!CheckStartPopupFlag(e_StartPopupType_OFFERWALL_NOTICE))
        startPopupQ.push({e_StartPopupType_OFFERWALL_NOTICE});
    const auto data = GameDataManager::Instance();
    startPopupQ.push({e_StartPopupType_NEWBIE_DAILY_BONUS, data->newbieDailyBonusLevel});
    startPopupQ.push({e_StartPopupType_DAILY_BONUS, data->dailyBonusLevel});
    for (const auto type :
         {e_StartPopupType_SEASON_EVENT, e_StartPopupType_PERIOD_PACKAGE, e_StartPopupType_NEW_BATTLEPASS_SEASON,
          e_StartPopupType_NOTICE_POPUP, e_StartPopupType_NEW_TIMEATTACK_SEASON, e_StartPopupType_CHANGE_GUILD_MASTER})
        startPopupQ.push({type});
    DequeueStartPopup();
}

void UiManager::DequeueStartPopup()
{
    SlideChatAway();
    if (startPopupQ.empty() || startPopup.lasts())
        return;
    const CStartPopupData next = startPopupQ.front();
    startPopupQ.pop();
    startPopup = start(CoDequeueStartPopup(next));
}

Sequence UiManager::CoDequeueStartPopup(CStartPopupData popup)
{
    do
    {
        if (UserDataManager::Instance()->UserLevel() < popup.level)
            co_return; // what follows waits for another time
        co_await seconds(0.5);
    } while (!StateManager::Instance()->IsTownQuiet() || (!popup.ignoreTutorial && IsLed()));
    startPopup = {}; // it waits no longer: the next one may
    ShowStartPopup(popup.type);
    SetStartPopupFlag(popup.type);
}

// Most features call for the next popup themselves, once the player has closed theirs.
void UiManager::ShowStartPopup(e_StartPopupType type)
{
    const auto user = UserDataManager::Instance();
    const auto data = GameDataManager::Instance();
    switch (type)
    {
    case e_StartPopupType_OFFERWALL_NOTICE:
        AuthManager::Instance()->ShowPlacement("loading_finish1");
        return DequeueStartPopup();
    case e_StartPopupType_NEWBIE_DAILY_BONUS:
        if (!user->IsShowNewbieDailyBonus())
            return DequeueStartPopup();
        if (!IsNewcomersGiftComing())
            DBSend_GetNewbieDailyBonusInfo(0, 0);
        return;
    case e_StartPopupType_DAILY_BONUS:
        return CheckDailyBonusPopup();
    case e_StartPopupType_SEASON_EVENT:
        return SeasonEventManager::Instance()->CheckBeforeEventReward();
    case e_StartPopupType_PERIOD_PACKAGE:
        StartCheckPeriodPackagePopup();
        return DequeueStartPopup();
    case e_StartPopupType_NEW_BATTLEPASS_SEASON:
        GreetPassSeason();
        return DequeueStartPopup();
    case e_StartPopupType_NOTICE_POPUP:
        if (std::exchange(data->gIsShowPopupNotice, true))
        {
            CheckPopupNotice(false);
            return DequeueStartPopup();
        }
        return CheckPopupNotice(true);
    case e_StartPopupType_NEW_TIMEATTACK_SEASON:
        CheckTimeAttackSeason();
        return DequeueStartPopup();
    case e_StartPopupType_CHANGE_GUILD_MASTER:
        return HVGuildManager::Instance()->CheckGuildMaster();
    default:
        return;
    }
}

} // namespace quillhaven

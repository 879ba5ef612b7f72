#include "events/gifts/daily_bonus.h"

#include "buildings/town_skin_manager.h"
#include "core/game_time_manager.h"
#include "core/local_push.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "events/gifts/ui_daily_bonus.h"
#include "events/gifts/ui_panel_newbie_daily_bonus.h"
#include "guild/hv_guild_manager.h"
#include "net/db_send_manager.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "social/mail/mail_requests.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using Rewards = std::vector<s_RewardItemData>;

struct DailyGifts
{
    Running ofTheDay, askedForNewcomer, ofNewcomer;
};

constexpr int byPlayer = 1;
constexpr vec3 beforeTheTown{0, 0, -5000};

// Who asked for it sees it at once.
Sequence WaitToShow(bool asked)
{
    co_await nextFrame();
    const auto state = StateManager::Instance();
    while (!asked && !state->IsTownQuiet())
        co_await seconds(0.05);
    GameTimeManager::Instance()->PindleBannerState = true;
}

// Tomorrow at noon, where the player is.
void RemindTomorrow()
{
    const Instant noon = GameTimeManager::MakeSystemDateTime(localNow() + 24h, -1, -1, 12, 0, 0);
    AddLocalPushDataForPushType(DAILY_BONUS, noon - (localNow() - utcNow()), "");
}

// The first three days give one gift each, the later ones all of theirs.
Sequence CoDelayDailyThreeConsecutivePopup(Answer answer)
{
    const auto user = UserDataManager::Instance();
    const bool asked = answer["pong"][1].AsInt() == byPlayer;
    co_await WaitToShow(asked);

    const Answer& data = answer["data"];
    constexpr size_t singleDays = 3;
    Rewards days, bonus;
    for (size_t day = 0; day < data[2].size(); ++day)
        for (const Answer& reward : data[2][day])
            if (day >= singleDays)
                bonus.push_back(RewardIn(reward));
            else if (days.size() == day)
                days.push_back(RewardIn(reward));
    user->LastDailyBonusIndex = Number(data[0]);
    const bool isGiven = !data[3].empty();
    if (isGiven || asked)
    {
        const auto screen = OpenScreen<UIDailyBonus>();
        screen->object().setPosition(beforeTheTown);
        screen->StartDailyBonus(days, bonus, user->LastDailyBonusIndex, isGiven, readInstant(data[1].AsText()), asked);
    }
    else
    {
        DBSend_GetPostBoxStat(); // a gift may have come without a window
        UiManager::Instance()->DequeueStartPopup();
    }
    TownSkinManager::Instance()->StartCheckCastleSkinEndTime();
    if (user->LastDailyBonusIndex == 1)
        RemindTomorrow();
}

Sequence CoDelayNewbieDailyPopup(Answer answer)
{
    const auto user = UserDataManager::Instance();
    const bool asked = answer["pong"][1].AsInt() == byPlayer;
    co_await WaitToShow(asked);

    const Answer& data = answer["data"];
    const bool isGiven = !data[2].empty();
    if (!isGiven && !asked)
    {
        UiManager::Instance()->DequeueStartPopup();
        co_return;
    }
    const Rewards days = RewardsIn(data[0]);
    user->LastNewbieDailyBonusRewardCount += isGiven;
    UiManager::Instance()->GetUiMainScript()->CheckShowInviteFriend();
    const Instant reset = readInstant(data[3].AsText(), "yyyyMMddHHmmss");
    const auto screen = OpenScreen<UIPanelNewbieDailyBonus>();
    screen->object().setPosition(beforeTheTown);
    screen->StartNewbieDailyBonus(days, Number(data[1]), isGiven, reset, asked);
}

void DBCallBack_GetNewbieDailyBonusInfo(const Answer& answer)
{
    if (answer["retcd"].AsInt() == 0)
        WithSession().restart(My<DailyGifts>().ofNewcomer, CoDelayNewbieDailyPopup(answer));
    else
        UiManager::Instance()->DequeueStartPopup();
}

bool IsGuildFloorPlayed()
{
    constexpr int playedFloor = 4;
    const auto& guild = HVGuildManager::Instance()->userGuildData;
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    return guild.guildIndex >= 1 && std::ranges::any_of(guild.userFloorData, [&](const s_UserGuildFloorData& floor) {
               const auto start = parseInstant(floor.nowPlayStartTime), end = parseInstant(floor.nowPlayEndTime);
               return floor.floorIndex == playedFloor && start && end && *start <= now && now < *end;
           });
}

} // namespace

const ServerModes dailyBonusModes{
    {"dailybonusinfo", Script::Daily, DBCallBack_GetDailyBonusInfoForThreeConsecutive, {.judgesItself = true}},
    {"dailynewinfo", Script::User, DBCallBack_GetNewbieDailyBonusInfo, {.judgesItself = true}},
};

void DBSend_GetDailyBonusInfoForThreeConsecutive(int openState, int startState)
{
    Send("dailybonusinfo", {LocalizationManager::Instance()->GetNowLanguageNameCode()},
         {.ping = {openState, startState}});
}

// A refusal is no reason to hold back what else greets the player.
void DBCallBack_GetDailyBonusInfoForThreeConsecutive(const Answer& answer)
{
    if (answer["retcd"].AsInt() != 0 || answer["data"].empty())
        return UiManager::Instance()->DequeueStartPopup();
    WithSession().restart(My<DailyGifts>().ofTheDay, CoDelayDailyThreeConsecutivePopup(answer));
}

void DBSend_GetNewbieDailyBonusInfo(int openState, int startState)
{
    if (UserDataManager::Instance()->LastNewbieDailyBonusRewardCount > 4)
        return;
    My<DailyGifts>().askedForNewcomer =
        Send("dailynewinfo", {LocalizationManager::Instance()->GetNowLanguageNameCode()},
             {.ping = {openState, startState}})
            .Request();
}

bool IsNewcomersGiftComing()
{
    return My<DailyGifts>().askedForNewcomer.lasts() || My<DailyGifts>().ofNewcomer.lasts();
}

void CheckDailyBonusPopup()
{
    constexpr size_t floorStep = 6; // of the tutorial's later steps
    const auto tutorial = TutorialManager::Instance();
    if (!IsGuildFloorPlayed() || tutorial->tutorialState || !tutorial->HasYetToTeach(floorStep))
        return DBSend_GetDailyBonusInfoForThreeConsecutive(0, 0);
    tutorial->tutorialStep = GameDataManager::Instance()->tutorialActiveStep[floorStep];
    tutorial->TutorialStart(true);
}

} // namespace quillhaven

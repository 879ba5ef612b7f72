/*
 * Gathers unrelated test buttons on one screen, with a clock reading from its start and a count of
 * the seconds since. Most handlers pass a single call on to a manager or the server and keep
 * nothing here. Those that need something from the scene look it up at the press and do nothing
 * when it is absent.
 */
#include "devtools/consoles/ui_panel_px_dev_script.h"

#include "adventures/night_action/night_action_manager.h"
#include "core/app_services.h"
#include "devtools/testscenes/nature_test_script.h"
#include "engine/text.h"
#include "engine/time_values.h"
#include "events/gifts/gift_requests.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/season/season_event_manager.h"
#include "guild/raid/cowork/mission_requests.h"
#include "guild/toast_guild_notice.h"
#include "minigames/mini_game_base.h"
#include "production/storehouse/inventory.h"
#include "quests/mission_requests.h"
#include "quests/quest_manager.h"
#include "town/ground/game_light_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// The same two requests begin and finish either kind; this number alone tells them apart.
constexpr int race = 0, donation = 5; // kinds of a guild's games

const DeveloperTools nightTool{{"Start a night action", [] { NightActionManager::Instance()->ForcesTestPlayStart(); }}};

} // namespace

const DeveloperScreen<UIPanelPXDevScript> devScreen{"Rain, quests and more", "UIPanelPXDev"};

void UIPanelPXDevScript::describe(Class<UIPanelPXDevScript> c)
{
    using T = UIPanelPXDevScript;
    c.fields<&T::systemTime_Label, &T::localTime_Label, &T::PassTime_Label>();
    c.click("testBtn", &T::TestBtnClick).click("testBtn2", &T::TestBtnClick_Two);
    c.click("testBtn3", &T::TestBtnClick_Three).click("testBtn4", &T::TestBtnClick_Four);
    c.click("testBtn6", &T::TestBtnClick_Six).click("testBtnQuest", &T::TestBtnClick_Quest);
    c.click("testExp", &T::TestBtnClick_Exp).click("testToastBtn", &T::TestToastBtn);
    c.click("tailCatch", &T::CaClick).click("mission", &T::TestMission).click("review", &T::TestReviwe);
    c.click("care", &T::TestCareInit);
    c.click("donationStart", &T::TestGuildDonationStart).click("donationClose", &T::TestGuildDonationClose);
    c.click("area0", &T::TestAreaClick<0>).click("area1", &T::TestAreaClick<1>);
    c.click("area2", &T::TestAreaClick<2>).click("area3", &T::TestAreaClick<3>);
    c.click("closeBtn", &T::ExitBtnClick);
}

void UIPanelPXDevScript::on_start()
{
    // Read once, so the labels keep the moment at which the screen started. Month 3 and hour 9 are
    // padded to 03 and 09.
    const DateTime now = toDateTime(utcNow());
    startTime = Time::clock;
    systemTime_Label->text = localTime_Label->text = formatText("{0}-{1:00}-{2:00} {3:00}:{4:00}:{5:00}", now.year,
                                                                now.month, now.day, now.hour, now.minute, now.second);
}

void UIPanelPXDevScript::on_update()
{
    // The cast drops the fraction, so 3.9 seconds still read 3 and the label is rewritten only
    // when a whole second has passed.
    if (const int seconds = int(Time::clock - startTime); seconds != std::exchange(passingTime, seconds))
        PassTime_Label->text = toText(seconds);
}

void UIPanelPXDevScript::TestBtnClick()
{
    DBSend_GuildMissionInit(race);
}

void UIPanelPXDevScript::TestBtnClick_Two()
{
    DBSend_GuildMissionFin(race);
}

void UIPanelPXDevScript::TestBtnClick_Three()
{
    GameLightManager::Instance()->ShowRain(true);
}

void UIPanelPXDevScript::TestBtnClick_Four()
{
    constexpr int given = 2000;
    // One press does two things: it ends the rain that testBtn3 began, and puts material into the
    // inventory.
    GameLightManager::Instance()->ShowRain(false);
    InsertMaterialInven(given, 2, false);
}

void UIPanelPXDevScript::TestBtnClick_Six()
{
    // Only raises a flag; nothing on this screen lowers it again.
    HVEventObjectsManager::Instance()->firstWorkCheckTestMode = true;
}

void UIPanelPXDevScript::TestBtnClick_Quest()
{
    QuestManager::Instance()->QuestStateCT();
}

void UIPanelPXDevScript::TestBtnClick_Exp()
{
    // Each press takes one point away, and at 0 there is nothing left to take.
    if (const auto user = UserDataManager::Instance(); user->GetExp() > 0)
        user->AddExp(-1);
}

void UIPanelPXDevScript::CaClick()
{
    // The screen closes before the minigame is asked for.
    ExitBtnClick();
    SeasonEventManager::Instance()->TestMiniGame(eMiniGameType::TAIL_CATCH, 1);
}

// The handlers bound in describe take no arguments, so the area's number is part of the function's
// type. The body may stand below its uses there because both are in the same source.
template <int area>
void UIPanelPXDevScript::TestAreaClick()
{
    // Only a scene that holds a NatureTestScript reacts to these buttons.
    if (const auto map = world().first<NatureTestScript>())
        map->ShowArea(area);
}

void UIPanelPXDevScript::TestToastBtn()
{
    if (const auto toast = world().first<ToastGuildNotice>())
        toast->StartToastGuildNotice();
}

void UIPanelPXDevScript::TestMission()
{
    constexpr int lastLevelWithout = 7;
    // The limit itself is excluded: at level 7 nothing is sent, from 8 on the request goes out.
    if (UserDataManager::Instance()->UserLevel() > lastLevelWithout)
        DBSend_DayMission(1);
}

void UIPanelPXDevScript::TestReviwe()
{
    RequestReview();
}

void UIPanelPXDevScript::TestCareInit()
{
    DBSend_CareTest();
}

void UIPanelPXDevScript::TestGuildDonationStart()
{
    DBSend_GuildMissionInit(donation);
}

void UIPanelPXDevScript::TestGuildDonationClose()
{
    DBSend_GuildMissionFin(donation);
}

} // namespace quillhaven

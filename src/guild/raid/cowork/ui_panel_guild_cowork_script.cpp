#include "guild/raid/cowork/ui_panel_guild_cowork_script.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "data/resource_paths.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "guild/guild_requests.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/cowork/cowork_mission_scroll.h"
#include "guild/raid/cowork/mission_icon.h"
#include "guild/raid/cowork/mission_requests.h"
#include "guild/raid/race/cowork_race_scroll.h"
#include "guild/raid/race/guild_cowork_award.h"
#include "guild/raid/race/guild_cowork_item_base.h"
#include "guild/raid/race/guild_game_reward_pop.h"
#include "guild/raid/race/guild_game_reward_pop_confirm.h"
#include "guild/ranks/guild_league_popup_script.h"
#include "guild/ranks/ui_panel_guild_reward_script.h"
#include "guild/ranks/ui_panel_guild_score.h"
#include "guild/time_left.h"
#include "heroes/hero_widgets.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/text_hud.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/field_hud.h"
#include "ui/game_alert_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Ref<HVGuildManager> Racers()
{
    return HVGuildManager::Instance();
}

bool MayWatch() // the race that is on, or what the last one has brought
{
    return Racers()->is_JoinedLeagueCowork || Racers()->Is_GuildMissionReward();
}

bool IsMine(const s_CoworkMissionUserData& mission)
{
    return mission.cm_MarkedUserID == UserDataManager::Instance()->UserGuid();
}

} // namespace

const GameScreen<UIPanelGuildCoworkScript> guildCoworkScreen{e_UiPanel_GuildCowork, "UIPanelGuildCowork"};

void UIPanelGuildCoworkScript::describe(Class<UIPanelGuildCoworkScript> c)
{
    using T = UIPanelGuildCoworkScript;
    c.fields<&T::gTitleLabelLocalNumList, &T::gBubbleLabelIdxList, &T::gIsOldRaceShow, &T::gIsForceRaceShow,
             &T::gTabCheckSpriteList, &T::tab_Mission, &T::tab_Race, &T::tab_Reward, &T::tab_League>();
    c.fields<&T::gamePointIconObj, &T::gRewardPopConfirm, &T::gamePointGroupObj, &T::gameTimeGroupObj, &T::guideBtn,
             &T::gLoadingObj, &T::gUITitleLabel, &T::TotalPoint, &T::TotalJoinCount, &T::OpenDay>();
    c.fields<&T::MissionEndObj, &T::gMissionDirectBtn, &T::MissionEndCharTex, &T::gBubbleLabel, &T::gameStartDayTitle,
             &T::gaemStartDay>();
    c.fields<&T::right_SelObj, &T::missionBtnObj, &T::missionFullLabelObj, &T::No_SelectedLabel, &T::Sel_MissionTitle,
             &T::Sel_MissionCount, &T::Sel_MissionTime, &T::Sel_MissionPoint, &T::Sel_MissionBtnLabel,
             &T::Sel_CountGuage, &T::Sel_MissionImgSpr, &T::Sel_MissionImgTex>();
    c.fields<&T::coworkMissionScroll, &T::coworkRaceScroll, &T::guildGameRewardPop, &T::guildCoworkAward>();
    c.click("missionTab", &T::MissionTabClick).click("rankTab", &T::RankTabClick);
    c.click("rewardTab", &T::RewardTabClick).click("leagueTab", &T::LeagueTabClick);
    c.click("missionBtnObj", &T::SelectMissionClick).click("gMissionDirectBtn", &T::MissionTabClick);
    c.click("guideBtn", &T::GuideBtnClick).click("gGuildScoreBtn", &T::GuildScoreBtnClick);
    c.click("rewardInfoBtn", &T::ShowRewardInfo).click("exitBtn", &T::ExitBtnClick);
}

// --- Opening and closing

void UIPanelGuildCoworkScript::StartGuildCoworkPanel(Ref<GuildFloorHPrefabScript> opener)
{
    Open(opener, eCoworkTabState::MISSION);
}

void UIPanelGuildCoworkScript::StartGuildCoworkPanelReward(Ref<GuildFloorHPrefabScript> opener)
{
    Open(opener, eCoworkTabState::REWARD);
}

void UIPanelGuildCoworkScript::Open(Ref<GuildFloorHPrefabScript> opener, eCoworkTabState tab)
{
    floorMyCoworkObj = opener;
    selected = 0;
    gIsMedalMoving = false;
    gRewardPopConfirm->object().setActive(false);
    for (const auto& part : {tab_Mission, tab_Race, tab_Reward, tab_League, MissionEndObj, gamePointGroupObj})
        part->setActive(false);
    if (!Racers()->IsGuildMissionCalculating(true)) // which closes it
        restart(showing, Begin(tab));
}

Sequence UIPanelGuildCoworkScript::Begin(eCoworkTabState tab)
{
    co_await LoadMissions();
    SetPointDay();
    ShowTab(tab);
}

// A game that runs for days has to hear of the next race first.
Sequence UIPanelGuildCoworkScript::LoadMissions()
{
    SetLoadingObjState(true);
    const s_UserGuildFloorData floor = Racers()->FloorOf(GuildFloor::Race);
    if (readInstant(floor.nextPlayStartTime) <= GameTimeManager::Instance()->g_ServerTime)
        co_await DBSend_GetUserGuildData(GuildDataFor::Members);
    co_await DBSend_GuildMission();
    SetLoadingObjState(false);
}

void UIPanelGuildCoworkScript::ExitBtnClick()
{
    if (gRewardPopConfirm->object().active())
        return gRewardPopConfirm->ExitBtnClick();
    const auto guild = Racers();
    if (guildGameRewardPop->IsOpening() || guild->IsGuildMissionCalculating(true)) // which closes it
        return;
    DBSend_GuildMyMission();
    if (!guild->Is_GuildMissionReward())
        guild->DeleteMissionRewardIcon();
    SystemCloseCall();
}

void UIPanelGuildCoworkScript::SystemCloseCall()
{
    LeaveRace();
    HVSoundManager::Instance()->StartSound(1);
    if (floorMyCoworkObj)
        floorMyCoworkObj->UpdateFloorMyCoworkItem();
    Close();
}

// --- The tabs

void UIPanelGuildCoworkScript::TabBtnClick(eCoworkTabState tab)
{
    if (gIsMedalMoving || guildGameRewardPop->IsOpening() || (tab == gTabState && !MissionEndObj->active()))
        return;
    PlayClick();
    ShowTab(tab);
}

void UIPanelGuildCoworkScript::ShowTab(eCoworkTabState tab)
{
    using enum eCoworkTabState;
    LeaveRace();
    gTabState = tab;
    gIsMedalMoving = false;
    showing.stop();
    counting.stop();
    SetLoadingObjState(false);
    for (size_t i = 0; i < gTabCheckSpriteList.size(); ++i)
        gTabCheckSpriteList[i]->setActive(i == size_t(tab));
    const bool isOn = Racers()->is_JoinedLeagueCowork;
    gamePointGroupObj->setActive(isOn);
    gameTimeGroupObj->setActive(isOn);
    guideBtn->setActive(tab != REWARD);
    MissionEndObj->setActive(false);
    for (const auto& [content, of] :
         {std::pair(tab_Mission, MISSION), {tab_Race, RANK}, {tab_Reward, REWARD}, {tab_League, LEAGUE}})
        content->setActive(of == tab && of != MISSION);

    if (tab == MISSION)
        restart(showing, Show_Mission());
    else if (!MayWatch())
        ShowNoGameChar();
    else if (tab == RANK)
        restart(showing, Show_Race());
    else if (tab == REWARD)
        guildGameRewardPop->StartRewardPop(*this);
    else
        guildCoworkAward->SetCoworkAwardRank();
}

void UIPanelGuildCoworkScript::LeaveRace()
{
    constexpr int isShown = 1, wasLeft = 2;
    if (Racers()->check_PlaySwimTab == isShown)
        Racers()->check_PlaySwimTab = wasLeft;
}

void UIPanelGuildCoworkScript::SetPointDay()
{
    const auto guild = Racers();
    const auto kind = size_t(guild->gCurrentRaceType);
    if (kind < gTitleLabelLocalNumList.size())
        gUITitleLabel->text = Text(gTitleLabelLocalNumList[kind]);
    TotalPoint->text = toText(guild->coworkMissionData.gm_LeaguePoint);
    OpenDay->CountTo(readInstant(guild->FloorOf(GuildFloor::Race).nowPlayEndTime), TimeLeftText);
}

Sequence UIPanelGuildCoworkScript::Show_Mission()
{
    constexpr size_t cameTooLate = 2;
    if (Racers()->IsGuildMissionCalculating(true)) // which closes it
        co_return;
    co_await LoadMissions();
    SetPointDay();
    const auto guild = Racers();
    if (!guild->is_JoinedLeagueCowork)
        ShowNoGameChar();
    else if (guild->gIsEnterWhileRace)
        Speak(cameTooLate);
    else
    {
        tab_Mission->setActive(true);
        ShowMissionInfo();
        SelectMyMission();
        coworkMissionScroll->StartCoworkMissionScroll();
        restart(counting, CountTime());
    }
}

Sequence UIPanelGuildCoworkScript::Show_Race()
{
    const auto guild = Racers();
    coworkRaceScroll->object().parent()->setActive(gIsOldRaceShow);
    if (guild->gCurrentRaceType < 0 || guild->IsGuildMissionCalculating(true))
    {
        ShowNoGameChar();
        co_return;
    }
    if (gIsOldRaceShow)
    {
        coworkRaceScroll->StartCoworkRaceScroll(*this);
        co_return;
    }
    co_await DBSend_GuildMissionRank();

    const auto& rivals = guild->coworkMissionRankList;
    const auto hasPoints = [](const s_GuildMissionRankData& rival) { return rival.gm_GuildPoint > 0; };
    if (rivals.empty())
        ShowNoGameChar();
    else if (gIsForceRaceShow || std::ranges::any_of(rivals, hasPoints))
        ShowRaceView();
    else
        ShowMissionDirect();
}

// Each kind of race has a view of its own.
void UIPanelGuildCoworkScript::ShowRaceView()
{
    const int kind = Racers()->gCurrentRaceType;
    if (std::exchange(gRacePrefabType, kind) != kind && gRacePrefab)
        gRacePrefab->destroy();
    if (!gRacePrefab)
        gRacePrefab = addChild(*tab_Race, formatText("Prefabs/UI_Panel_Prefabs/Guild_Race_{0}", kind + 1));
    gRacePrefab->get<GuildCoworkItemBase>()->CheckItemSet();
}

// --- Somebody tells why there is nothing to see

void UIPanelGuildCoworkScript::Speak(size_t bubble)
{
    for (const auto& content : {tab_Mission, tab_Race, tab_Reward, tab_League, gMissionDirectBtn, gameStartDayTitle})
        content->setActive(false);
    MissionEndObj->setActive(true);
    MissionEndCharTex->texture = HeroPortrait(raceHerald);
    gBubbleLabel->text = bubble < gBubbleLabelIdxList.size() ? Text(gBubbleLabelIdxList[bubble]) : "";
}

void UIPanelGuildCoworkScript::ShowNoGameChar()
{
    Speak(0);
    ShowGameOpenDay();
}

void UIPanelGuildCoworkScript::ShowGameOpenDay()
{
    gameStartDayTitle->setActive(!Racers()->gIsMissionExceptionTime);
    gaemStartDay->onEnd = {callOf(this, &UIPanelGuildCoworkScript::RaceBegins)};
    gaemStartDay->CountTo(readInstant(Racers()->FloorOf(GuildFloor::Race).nextPlayStartTime), TimeLeftText);
}

Sequence UIPanelGuildCoworkScript::LoadNewRace()
{
    const Instant opening = Racers()->NextOpening(int(GuildFloor::Race));
    const auto mayAsk = [this, opening] { return nextRace.MayLeave(opening); };
    co_await seconds(HVGuildManager::clocksDiffer);
    co_await until(mayAsk);
    co_await LoadMissions();
    SetPointDay();
    ShowTab(gTabState);
}

void UIPanelGuildCoworkScript::ShowMissionDirect()
{
    if (gRacePrefab)
        gRacePrefab->destroy();
    gRacePrefabType = -1;
    Speak(1);
    gMissionDirectBtn->setActive(true);
}

// --- The chosen mission

bool UIPanelGuildCoworkScript::AreAllTaken() const
{
    const s_GuildMissionData& race = Racers()->coworkMissionData;
    return race.gm_JoinMissionCnt >= race.gm_TotalMissionCnt;
}

void UIPanelGuildCoworkScript::ShowMissionInfo()
{
    constexpr int allAreTaken = 1203, chooseOne = 1001;
    const s_GuildMissionData& race = Racers()->coworkMissionData;
    const int left = std::max(race.gm_TotalMissionCnt - race.gm_JoinMissionCnt, 0);
    TotalJoinCount->text = formatText("{0}/{1}", left, race.gm_TotalMissionCnt);
    No_SelectedLabel->text = Text(AreAllTaken() ? allAreTaken : chooseOne);
}

void UIPanelGuildCoworkScript::SelectMyMission()
{
    const auto mine = Racers()->GetJoinedCoworkMissionByUserID(UserDataManager::Instance()->UserGuid());
    selected = mine.cm_Index;
    ShowSelectedUserMission();
}

void UIPanelGuildCoworkScript::MissionItemClick(int mission)
{
    PlayClick();
    selected = mission;
    coworkMissionScroll->ResetChildItems();
    ShowSelectedUserMission();
}

void UIPanelGuildCoworkScript::ShowSelectedUserMission()
{
    right_SelObj->setActive(selected != 0);
    No_SelectedLabel->object().setActive(selected == 0);
    if (selected == 0)
        return;
    const s_CoworkMissionUserData mission = Racers()->GetCoworkUserAllDataByIndex(selected);
    const s_CoworkMissionInfoData& task = coworkMissionInfoAllData.find(selected);
    Sel_MissionTitle->text = task.cm_Title;
    Sel_MissionPoint->text = toText(task.cm_Reward);
    Sel_MissionCount->text = formatText("{0}/{1}", mission.cm_DoingCnt, task.cm_Count);
    Sel_CountGuage->setValue(shareOf(mission.cm_DoingCnt, task.cm_Count));
    ShowPicture(task);
    ShowButton(mission, task);
    ShowTime(mission, task);
}

void UIPanelGuildCoworkScript::ShowPicture(const s_CoworkMissionInfoData& task)
{
    ShowMissionIcon(task, Sel_MissionImgSpr, Sel_MissionImgTex);
    const bool isGood = task.cm_Icon.starts_with('m');
    Sel_MissionImgTex->object().get<HVItemInfoScript>()->SetItemInfo(isGood ? task.cm_Value : 0,
                                                                     e_UITooltipType::ACQUISITION);
}

void UIPanelGuildCoworkScript::ShowButton(const s_CoworkMissionUserData& mission, const s_CoworkMissionInfoData& task)
{
    constexpr int take = 998, giveUp = 999;
    const auto user = UserDataManager::Instance();
    const bool isOpen = mission.cm_Status == int(MissionStatus::Open);
    const bool isMineToDo = mission.cm_Status == int(MissionStatus::Running) && IsMine(mission);
    const bool mayTake = isOpen && !AreAllTaken() && user->UserLevel() >= task.cm_Level &&
                         !Racers()->Is_JoinedCoworkMissionByUserID(user->UserGuid());
    Sel_MissionBtnLabel->text = Text(isOpen ? take : giveUp);
    missionBtnObj->get<Button>()->setNormalSprite(isOpen ? "button_green" : "button_orange");
    missionBtnObj->setActive(mayTake || isMineToDo);
    missionFullLabelObj->setActive(isOpen && AreAllTaken());
}

void UIPanelGuildCoworkScript::ShowTime(const s_CoworkMissionUserData& mission, const s_CoworkMissionInfoData& task)
{
    constexpr int isOver = 1006;
    const auto status = MissionStatus(mission.cm_Status);
    Sel_MissionTime->text = status == MissionStatus::Open      ? TimeLeftText(task.cm_LimitTime * 60)
                            : status == MissionStatus::Running ? TimeLeftOf(mission)
                                                               : Text(isOver);
}

// The game sees for itself when time has run out.
Sequence UIPanelGuildCoworkScript::CountTime()
{
    for (;; co_await seconds(1))
    {
        s_CoworkMissionUserData mission = Racers()->GetCoworkUserAllDataByIndex(selected);
        if (mission.cm_Status != int(MissionStatus::Running))
            continue;
        ShowTime(mission, coworkMissionInfoAllData.find(selected));
        if (!mission.IsLate(GameTimeManager::Instance()->g_ServerTime))
            continue;
        mission.cm_Status = int(MissionStatus::Failed);
        if (IsMine(mission))
            co_await HearHowMyMissionEnded();
        else
            Racers()->UpdateCoworkMissinUserData(mission);
        ShowSelectedUserMission();
        coworkMissionScroll->OpenCoworkScroll();
    }
}

// --- Taking and giving up

void UIPanelGuildCoworkScript::SelectMissionClick()
{
    constexpr int boardIsOld = 1583;
    PlayClick();
    const auto guild = Racers();
    const s_CoworkMissionUserData mission = guild->GetCoworkUserAllDataByIndex(selected);
    if (GameTimeManager::Instance()->g_ServerTime >= guild->coworkMissionData.guildMissionRefreshTime)
    {
        GameAlertManager::Instance()->StartGameAlert(SLIDE_RIGHT, Text(boardIsOld), 1, 50, 9500);
        restart(showing, Show_Mission());
    }
    else if (IsMine(mission))
        AskToGiveUp();
    else if (!guild->IsGuildMissionCalculating(true))
        start(PickMission(MissionPick::Take));
}

void UIPanelGuildCoworkScript::AskToGiveUp()
{
    constexpr int isItTooMuch = 1000, yes = 198, no = 517;
    Ask({.text = Text(isItTooMuch), .yes = Text(yes), .no = Text(no)})
        .then(callOf(this, &UIPanelGuildCoworkScript::CancelMissionClick));
}

void UIPanelGuildCoworkScript::CancelMissionClick()
{
    if (!Racers()->IsGuildMissionCalculating(true))
        start(PickMission(MissionPick::GiveUp));
}

// One that the player wanted to give up may have ended meanwhile: the board shows how.
Sequence UIPanelGuildCoworkScript::PickMission(MissionPick pick)
{
    constexpr int isTaken = 1, somebodyWasFaster = 1948;
    const int result = co_await DBSend_GuildMissionPick(selected, pick);
    if (result == isTaken && !IsMine(Racers()->GetCoworkUserAllDataByIndex(selected)))
        UITextHudSingleOnUI(object().worldPosition(), Text(somebodyWasFaster), {.depth = 6000});
    if (result != 0)
    {
        restart(showing, Show_Mission());
        co_return;
    }
    ShowMissionInfo();
    ShowSelectedUserMission();
    coworkMissionScroll->ResetChildItems();
}

// --- How the player's own ended

void UIPanelGuildCoworkScript::ShowMyResult(Object& cell)
{
    const auto guild = Racers();
    s_CoworkMissionUserData& mine = guild->myCoworkMissionUserData;
    const bool isDone = mine.cm_Status == int(MissionStatus::Succeeded);
    if (mine.cm_MarkedUserID <= 0 || (!isDone && mine.cm_Status != int(MissionStatus::Failed)) ||
        guild->IsGuildMissionCalculating(true))
        return;
    DBSend_GuildMyMissionDone(mine.cm_Index);
    mine.cm_Status = int(MissionStatus::Seen);
    cell.get<CoworkMissionItem>()->PlayResult();
    if (!isDone)
        return;
    const int points = guild->myCoworkMissionInfoData.cm_Reward;
    guild->coworkMissionData.gm_LeaguePoint += points;
    gIsMedalMoving = true;
    start(FlyMedal(&cell, points));
}

Sequence UIPanelGuildCoworkScript::FlyMedal(Ref<Object> from, int points)
{
    co_await seconds(0.6);
    if (!gamePointIconObj || !from)
    {
        MedalLabelUpdate();
        co_return;
    }
    const s_RewardItemData medal{.reward_kind = e_RewardType::Medal, .reward_amount = points};
    const auto flight = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, ResourcePaths::fieldDropItemPrefab)
                            ->get<FieldDropItemPrefab>();
    flight->StartDropItemPrefab(from, medal, true, gamePointIconObj->worldPosition());
    flight->ItemBezierCurveSingleEndCallBack = [race = Ref(this)](const s_RewardItemData&) {
        if (race)
            race->MedalLabelUpdate();
    };
}

void UIPanelGuildCoworkScript::MedalLabelUpdate()
{
    const int points = Racers()->coworkMissionData.gm_LeaguePoint;
    LabelStepUpdate(TotalPoint, parseNumber<int64_t>(TotalPoint->text).value_or(0), points);
    gIsMedalMoving = false;
}

// --- Other screens

void UIPanelGuildCoworkScript::GuideBtnClick()
{
    constexpr int aboutMissions = 132, aboutRaces = 133;
    if (gIsMedalMoving)
        return;
    PlayClick();
    if (gTabState == eCoworkTabState::LEAGUE)
    {
        const auto leagues = OpenScreen<GuildLeaguePopupScript>();
        leagues->object().setPosition({0, 0, -900});
        leagues->StartLeaguePopupPrefab();
    }
    else
        OpenGuide(gTabState == eCoworkTabState::MISSION ? aboutMissions : aboutRaces);
}

void UIPanelGuildCoworkScript::GuildScoreBtnClick()
{
    if (gIsMedalMoving)
        return;
    PlayClick();
    OpenScreen<UIPanelGuildScore>()->StartUI(Racers()->userGuildData.guildIndex, Racers()->gGuildScoreLeagueIdx);
}

void UIPanelGuildCoworkScript::ShowRewardInfo()
{
    if (gIsMedalMoving)
        return;
    PlayClick();
    if (!Racers()->IsGuildMissionCalculating(true))
        restart(asking, LoadRewardInfo());
}

Sequence UIPanelGuildCoworkScript::LoadRewardInfo()
{
    co_await DBSend_GuildMissionReward();
    const auto info = OpenScreen<UIPanelGuildRewardScript>();
    info->object().setPosition({0, 0, -1600});
    info->ShowRewardInfo();
}

} // namespace quillhaven

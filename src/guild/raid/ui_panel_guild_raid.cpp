#include "guild/raid/ui_panel_guild_raid.h"

#include <algorithm>

#include "core/resolution_manager.h"
#include "engine/text.h"
#include "engine/ui/slider.h"
#include "engine/ui/tween.h"
#include "guild/guild_tables.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/raid_global_tab.h"
#include "guild/raid/raid_map.h"
#include "guild/raid/raid_requests.h"
#include "guild/raid/raid_reward_tab.h"
#include "guild/raid/ui_panel_guild_raid_lobby.h"
#include "guild/ranks/guild_raid_rank.h"
#include "guild/ranks/ui_panel_guild_raid_clear_info.h"
#include "guild/ranks/ui_panel_guild_raid_honor.h"
#include "guild/ranks/ui_panel_guild_raid_participate_reward.h"
#include "guild/ranks/ui_panel_guild_raid_reward_info.h"
#include "guild/ranks/ui_panel_guild_raid_score.h"
#include "guild/time_left.h"
#include "guild/ui_panel_guild_main_script.h"
#include "heroes/hero_requests.h"
#include "heroes/hero_widgets.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/inventory.h"
#include "rewards/reward_item_ui_event.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "town/people/char_ani_controller.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/pulse.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int raidIsOver = 1900, newRaid = 1917;

} // namespace

const GameScreen<UIPanelGuildRaid> guildRaidScreen{e_UiPanel_GuildRaid, "UIPanelGuildRaid"};

void UIPanelGuildRaid::describe(Class<UIPanelGuildRaid> c)
{
    using T = UIPanelGuildRaid;
    constexpr int tabs = 5, leagues = 5;
    c.field<&T::gTabBtnList>(tabs);
    c.field<&T::gTabCheckObjList>(tabs);
    c.field<&T::gTabMainObjList>(tabs);
    c.field<&T::gRaidMapStageItemList>(8);
    c.field<&T::gLeagueCharTrfList>(leagues);
    c.fields<&T::gRemainTimeLabel, &T::gScorePointLabel, &T::gScorePointTrf, &T::gStageInfo, &T::gClearInfoTrf,
             &T::gClearInfoLabel, &T::gRank, &T::gRewards, &T::gGlobal, &T::gLeagueLabel, &T::gPRBtn,
             &T::gPRCheckRewardObj, &T::gPRBoxOffObj, &T::gPRLabel, &T::gPRProgressSlider>();
    c.click("exitBtn", &T::ExitBtnClick).click("gGuideBtn", &T::GuideBtnClick).click("gHonrBtn", &T::HonorBtnClick);
    c.click("gRewardInfoBtn", &T::RewardInfoBtnClick).click("gScoreBtn", &T::ScoreBtnClick);
    c.click("gPRBtn", &T::ClickPRBtn).click("gStageInfo/gEnterBtn", &T::EnterStageLobby);
}

void UIPanelGuildRaid::on_create()
{
    for (size_t i = 0; i < gTabBtnList.size(); ++i)
        gTabBtnList[i]->onClick = {callOf(this, &UIPanelGuildRaid::TabClick, eRaidUITabType(i))};
}

void UIPanelGuildRaid::StartUI(Ref<GuildFloorHPrefabScript> opener)
{
    gMainHPrefab = opener;
    gRaidUITabType = eRaidUITabType::NONE;
    gScorePointLabel->text = "0";
    gClearInfoTrf->setActive(false);
    for (const auto& list : {gTabMainObjList, gTabCheckObjList})
        for (const auto& part : list)
            part->setActive(false);
    start(CallBackStartUI());
}

Sequence UIPanelGuildRaid::CallBackStartUI()
{
    co_await DBSend_GuildRaidStageInfo();
    const auto guild = HVGuildManager::Instance();
    const s_UserGuildFloorData floor = guild->FloorOf(GuildFloor::Raid);
    RaidPointMoveEnd();
    gRemainTimeLabel->CountTo(readInstant(floor.nowPlayEndTime), TimeLeftText);
    SetParticipateRewardData(false);
    DBSend_GetMyHero(true);
    TabClick(floor.nowRewardState != 0 || guild->RaidEndTimeCheck() ? eRaidUITabType::REWARD : eRaidUITabType::MAP);
}

void UIPanelGuildRaid::ExitBtnClick()
{
    if (!IsActionOrMoving())
        HVUIPanelInterface::ExitBtnClick();
}

void UIPanelGuildRaid::Close()
{
    if (gMainHPrefab)
        gMainHPrefab->UpdateRaidReward();
    HVUIPanelInterface::Close();
}

void TakeSpoils(const sGuildRaidStageServerData& stage)
{
    for (const s_RewardItemData& reward : stage.rewardDataList)
        AddInvenItem(reward, {.IsNetLock = true});
}

void UIPanelGuildRaid::on_hidden()
{
    for (const sGuildRaidStageServerData& clear : std::exchange(gStageClearInfoDataList, {}))
        TakeSpoils(clear);
}

void UIPanelGuildRaid::ForceMoveToField()
{
    Close();
    if (const auto hall = FindOpenScreen<UIPanelGuildMainScript>())
        hall->SystemCloseCall();
}

// --- The tabs

void UIPanelGuildRaid::TabClick(eRaidUITabType tab)
{
    using enum eRaidUITabType;
    const auto guild = HVGuildManager::Instance();
    if (tab == gRaidUITabType || IsActionOrMoving())
        return;
    if (tab == MAP && guild->RaidEndTimeCheck())
        return TellOfRaid(raidIsOver);
    gRaidUITabType = tab;
    for (size_t i = 0; i < gTabMainObjList.size(); ++i)
    {
        gTabMainObjList[i]->setActive(int(i) == int(tab));
        gTabCheckObjList[i]->setActive(int(i) == int(tab));
    }
    PlayClick();
    if (tab == MAP)
        StartMap();
    else if (guild->IsGuildRaidCalculating(true))
        return;
    else if (tab == RANK)
        start(CallBackStartRankTab());
    else if (tab == REWARD)
        gRewards->Begin();
    else if (tab == LEAGUE)
        ShowLeague();
    else
        gGlobal->Begin();
}

Sequence UIPanelGuildRaid::CallBackStartRankTab()
{
    const Answer ranks = co_await DBSend_GuildRaidGroupRank();
    gRank->SetItem(RaidRanksIn(ranks["data"]));
}

void UIPanelGuildRaid::RewardBoxClick(GuildRaidRewardBox& box)
{
    if (HVGuildManager::Instance()->IsGuildRaidCalculating(true))
        return;
    PlayClick();
    gRewards->OpenBox(box);
}

// The player stands where the guild does.
void UIPanelGuildRaid::ShowLeague()
{
    constexpr int player = 1003, firstLeague = 1792;
    const int league = HVGuildManager::Instance()->gGuildRaidLeague;
    const bool isKnown = league >= 0 && size_t(league) < gLeagueCharTrfList.size();
    gLeagueLabel->text = isKnown ? Text(firstLeague + league) : "";
    for (const auto& stand : gLeagueCharTrfList)
        stand->destroyChildren();
    if (!isKnown)
        return;
    if (const auto figure = ShowHeroFigure(gLeagueCharTrfList[size_t(league)], player))
        ControllerOf(*figure).CharConvAniStart(player, "None", "Hello", true);
}

// --- The stages

void UIPanelGuildRaid::StartMap()
{
    const auto& stages = gGuildRaidStageDataList.rows();
    for (size_t i = 0; i < std::min(stages.size(), gRaidMapStageItemList.size()); ++i)
        gRaidMapStageItemList[i]->SetItem(stages[i].stageNum);
    gStageInfo->Init();
    gSelectStageNum = -1;
    if (!gStageClearInfoDataList.empty())
        restart(clearShow, ShowClears());
}

void UIPanelGuildRaid::SelectStage(const RaidMapStageItem& chosen)
{
    if (IsActionOrMoving())
        return;
    PlayClick();
    gSelectStageNum = chosen.StageNum;
    for (const auto& item : gRaidMapStageItemList)
        item->SelectObjCheck(item->StageNum == gSelectStageNum);
    gStageInfo->SelectStage(gSelectStageNum);
}

void UIPanelGuildRaid::EnterStageLobby()
{
    if (gSelectStageNum < 0 || IsActionOrMoving())
        return;
    if (HVGuildManager::Instance()->RaidEndTimeCheck())
    {
        TellOfRaid(raidIsOver);
        return ForceMoveToField();
    }
    PlayClick();
    OpenScreen<UIPanelGuildRaidLobby>()->StartUI(gSelectStageNum);
}

void UIPanelGuildRaid::EnterCharacterPoint(int stage)
{
    RaidPointMoveEnd();
    gStageInfo->SelectStage(stage);
}

void UIPanelGuildRaid::CheckEnterStageClear(int stage, int addedPoints)
{
    constexpr int byOthers = 3;
    if (HVGuildManager::Instance()->GetRaidStageServerData(stage).clearData.myClearCheck != byOthers)
        AddRaidPoint(stage, addedPoints);
    StartMap();
}

// --- A monster is down

// One after the other: its name flies past, and then comes what it had.
Sequence UIPanelGuildRaid::ShowClears()
{
    constexpr int isDown = 1676;
    constexpr double flying = 0.5, staying = 0.25;
    const float outside = 1700 + ResolutionManager::Instance()->ResVec().x, y = gClearInfoTrf->position().y;
    const auto isTaken = [] { return !IsOpen(e_UiPanel_DGReward); };
    while (!gStageClearInfoDataList.empty())
    {
        gClearInfoLabel->text =
            Text(isDown, gGuildRaidStageDataList.find(gStageClearInfoDataList.front().stageNum).stageBossName);
        gClearInfoTrf->setActive(true);
        gClearInfoTrf->setPosition({outside, y, 0});
        PositionTween::begin(*gClearInfoTrf, flying, {0, y, 0});
        co_await seconds(flying + staying);
        PositionTween::begin(*gClearInfoTrf, flying, {-outside, y, 0});
        co_await seconds(flying);
        gClearInfoTrf->setActive(false);

        const sGuildRaidStageServerData clear = gStageClearInfoDataList.front();
        gStageClearInfoDataList.erase(gStageClearInfoDataList.begin());
        OpenScreen<UIPanelDGRewardScriptV2>()->StartGuildRaidClearReward(clear.rewardDataList);
        co_await until(isTaken);
    }
}

void UIPanelGuildRaid::AddRaidPoint(int stage, int added)
{
    const auto item = std::ranges::find(gRaidMapStageItemList, stage, [](const auto& one) { return one->StageNum; });
    const auto icon = AddFieldHud(e_FieldBalloonGroup::RewarItemEventDropHUD, rewardItemUiEventPrefab);
    if (item == gRaidMapStageItemList.end() || !icon)
        return RaidPointMoveEnd();
    gScorePointLabel->text = toText(HVGuildManager::Instance()->gGuildRaidPoint - added);
    const auto flight = icon->get<RewardItemUiEvent>();
    flight->StartRewardItemUiEvent((*item)->object().worldPosition(), gScorePointTrf->worldPosition(),
                                   {.reward_kind = e_RewardType::Medal, .reward_amount = added});
    flight->ItemBezierCurveAllEndCallBack = callOf(this, &UIPanelGuildRaid::RaidPointMoveEnd);
}

void UIPanelGuildRaid::RaidPointMoveEnd()
{
    gScorePointLabel->text = toText(HVGuildManager::Instance()->gGuildRaidPoint);
}

// --- Rewards for taking part

void UIPanelGuildRaid::SetParticipateRewardData(bool isForceMoveToField)
{
    constexpr int hasAll = 2058;
    if (isForceMoveToField)
    {
        TellOfRaid(newRaid);
        return ForceMoveToField();
    }
    const auto guild = HVGuildManager::Instance();
    const sGuildRaidParticipateRewardData& steps = guild->gGuildRaidParticipateRewardData;
    const auto& taken = steps.rewardAcceptList;
    const auto next = size_t(std::ranges::find_if(taken, [](int accepted) { return accepted != 1; }) - taken.begin());
    gIsAllPRAccept = next == taken.size();
    const int points = guild->gPersonalParticipatePoint, needed = gIsAllPRAccept ? 0 : steps.stepPointList[next];
    const bool isReady = !gIsAllPRAccept && points >= needed;
    gPRLabel->text = gIsAllPRAccept ? Text(hasAll) : formatText("{0}/{1}", points, needed);
    gPRProgressSlider->fillAmount = gIsAllPRAccept || isReady ? 1 : shareOf(points, needed);
    gPRBoxOffObj->setActive(gIsAllPRAccept);
    gPRCheckRewardObj->setActive(isReady);
    Pulse(*gPRBtn, isReady);
}

void UIPanelGuildRaid::ClickPRBtn()
{
    if (gIsAllPRAccept || IsActionOrMoving())
        return;
    if (HVGuildManager::Instance()->RaidNextStartTimeCheck())
        return SetParticipateRewardData(true);
    PlayClick();
    OpenScreen<UIPanelGuildRaidParticipateReward>()->StartUI();
}

// --- The ways on

namespace
{

template <class Screen>
void OpenFromRaid(bool isBusy)
{
    if (isBusy)
        return;
    PlayClick();
    OpenScreen<Screen>()->StartUI();
}

} // namespace

void UIPanelGuildRaid::GuideBtnClick()
{
    OpenFromRaid<UIPanelGuildRaidClearInfo>(IsActionOrMoving());
}

void UIPanelGuildRaid::HonorBtnClick()
{
    OpenFromRaid<UIPanelGuildRaidHonor>(IsActionOrMoving());
}

void UIPanelGuildRaid::RewardInfoBtnClick()
{
    OpenFromRaid<UIPanelGuildRaidRewardInfo>(IsActionOrMoving());
}

void UIPanelGuildRaid::ScoreBtnClick()
{
    OpenFromRaid<UIPanelGuildRaidScore>(IsActionOrMoving());
}

} // namespace quillhaven

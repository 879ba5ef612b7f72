#include "guild/raid/cowork/guild_missions.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/cowork/mission_requests.h"
#include "guild/raid/cowork/ui_panel_guild_cowork_script.h"
#include "guild/time_left.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "ui/game_alert_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"

namespace quillhaven
{

std::string TimeLeftOf(const s_CoworkMissionUserData& mission)
{
    const Duration left = mission.cm_CompleteTime - GameTimeManager::Instance()->g_ServerTime;
    return mission.cm_CompleteTime.isSet() ? TimeLeftText(int(left.wholeSeconds())) : "";
}

namespace
{

Ref<FieldUnitObject> GuildHouse() // none before it is built
{
    const auto house = FieldUnitManager::Instance()->GetUnitOfType(FIELD_GUILD);
    return house && !house->CompletTime.isSet() ? PartOf<FieldUnitObject>(house) : nullptr;
}

// Later, as the screen itself may have asked.
Sequence CloseRace()
{
    co_await nextFrame();
    if (const auto race = FindOpenScreen<UIPanelGuildCoworkScript>())
        race->SystemCloseCall();
}

// Boxes that wait show on the guild's house.
Sequence ComputeMyMissionReward()
{
    const auto guild = HVGuildManager::Instance();
    if (!guild->is_CallGuildMission && !guild->IsGuildMissionCalculating())
        DBSend_GuildMission();
    co_await until([] { return HVGuildManager::Instance()->is_LoadCoworkMissionList; });
    guild->myMissionCheckState = 0;
    if (!guild->Is_GuildMissionReward())
        guild->DeleteMissionRewardIcon();
    else if (const auto house = GuildHouse())
        house->ShowReadyMissionReward();
}

} // namespace

Sequence HearHowMyMissionEnded()
{
    const auto& mine = HVGuildManager::Instance()->myCoworkMissionUserData;
    while (mine.cm_Status == int(MissionStatus::Running))
    {
        DBSend_GuildMyMission();
        co_await seconds(1);
    }
}

bool GuildMissions::IsGuildMissionCalculating(bool isShowUI)
{
    const auto guild = HVGuildManager::Instance();
    if (guild->userGuildData.guildIndex == 0 || !guild->IsFloorSettling(guild->FloorOf(GuildFloor::Race)))
        return false;
    if (IsOpen(e_UiPanel_GuildCowork))
        guild->restart(closingScreen, CloseRace());
    if (isShowUI)
    {
        constexpr int pointsAreCounted = 1872;
        GameAlertManager::Instance()->StartGameAlert(SLIDE_RIGHT, Text(pointsAreCounted), 1, 50, 9500);
    }
    return true;
}

void GuildMissions::UpdateMyMissionUI(int kind)
{
    if (myCoworkMissionUserData.cm_MarkedUserID > 0 && kind == myCoworkMissionInfoData.cm_Kind &&
        !IsGuildMissionCalculating(true))
        DBSend_GuildMyMission();
}

// --- The board

s_CoworkMissionUserData GuildMissions::GetCoworkUserAllDataByIndex(int mission) const
{
    const auto found = std::ranges::find(coworkMissionUserDataList, mission, &s_CoworkMissionUserData::cm_Index);
    return found != coworkMissionUserDataList.end() ? *found : s_CoworkMissionUserData();
}

s_CoworkMissionUserData GuildMissions::GetJoinedCoworkMissionByUserID(int64_t user) const
{
    const auto found = std::ranges::find_if(coworkMissionUserDataList, [=](const s_CoworkMissionUserData& mission) {
        return user > 0 && mission.cm_MarkedUserID == user && mission.cm_Status == int(MissionStatus::Running);
    });
    return found != coworkMissionUserDataList.end() ? *found : s_CoworkMissionUserData();
}

bool GuildMissions::Is_JoinedCoworkMissionByUserID(int64_t user) const
{
    return GetJoinedCoworkMissionByUserID(user).cm_Index != 0;
}

void GuildMissions::UpdateCoworkMissinUserData(const s_CoworkMissionUserData& changed)
{
    const auto found =
        std::ranges::find(coworkMissionUserDataList, changed.cm_Index, &s_CoworkMissionUserData::cm_Index);
    if (found == coworkMissionUserDataList.end())
        return;
    const int total = found->cm_TotalCnt;
    *found = changed;
    found->cm_TotalCnt = total;
}

// --- The player's own mission

void GuildMissions::SetMyMission(const s_CoworkMissionUserData& mission)
{
    myCoworkMissionUserData = mission;
    myCoworkMissionInfoData = coworkMissionInfoAllData.find(mission.cm_Index);
    UpdateCoworkMissinUserData(mission);
    if (const auto hud = FindScreen<UIMain>(e_UiPanel_Main))
        hud->SetMyMissionUI(IsOwnTown());
}

// --- Boxes

bool GuildMissions::Is_GuildMissionReward() const
{
    return HVGuildManager::Instance()->FloorOf(GuildFloor::Race).nowRewardState == 1;
}

bool GuildMissions::IsRestCoworkRewardItem() const
{
    return coworkMissionData.gm_takenRewardCnt < coworkMissionData.gm_TotalRewardCnt;
}

void GuildMissions::UpdateGuildCoworkReward(const s_CoworkGameRewardData& opened)
{
    for (s_CoworkGameRewardData& box : coworkMissionRewardList)
        if (box.cmr_Index == opened.cmr_Index)
            box = opened;
}

void GuildMissions::RecomputeRewardState(GuildFloor floor)
{
    constexpr int allOpen = 2;
    if (coworkMissionData.gm_takenRewardCnt > 0 && !IsRestCoworkRewardItem())
        UserFloorDataRewardChange(allOpen, floor);
}

void GuildMissions::UserFloorDataRewardChange(int state, GuildFloor floor)
{
    for (s_UserGuildFloorData& each : HVGuildManager::Instance()->userGuildData.userFloorData)
        if (each.floorIndex == int(floor))
            each.nowRewardState = state;
}

// --- On the guild's house

void GuildMissions::ShowMissionRewardIcon()
{
    HVGuildManager::Instance()->restart(Co_MissoinCheckSystem, ComputeMyMissionReward());
}

void GuildMissions::ShowMissionOpenIcon()
{
    const auto town = FieldUnitManager::Instance();
    if (isMissionOpenAlert || StateManager::Instance()->game_Load_Stage != LOAD_DATA_END ||
        searchedUnits == town->HaveUnitCountAll())
        return;
    if (const auto house = GuildHouse())
    {
        house->ShowAchieveIcon();
        isMissionOpenAlert = true;
        searchedUnits = 0;
    }
    else if (!town->GetUnitOfType(FIELD_GUILD)) // its site will be a house
        searchedUnits = town->HaveUnitCountAll();
}

void GuildMissions::DeleteMissionRewardIcon()
{
    if (const auto house = GuildHouse())
        house->DeleteBalloonVisible();
}

} // namespace quillhaven

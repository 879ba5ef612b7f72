#include "guild/raid/cowork/guild_cowork_info.h"

#include "core/game_time_manager.h"
#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/cowork/mission_icon.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"

namespace quillhaven
{

const LayoutClasses coworkInfoClass{classOf<GuildCoworkInfo>};

void GuildCoworkInfo::describe(Class<GuildCoworkInfo> c)
{
    using T = GuildCoworkInfo;
    c.fields<&T::statusFail, &T::statusComplete, &T::coworkBubbleObj, &T::bubbleMissionObj, &T::bubbleButtonObj,
             &T::iconSprite, &T::iconTexture, &T::guageValue, &T::guageLabel, &T::titleName, &T::missionTime,
             &T::missionReward>();
}

void GuildCoworkInfo::ShowMyMissionInfo()
{
    const auto guild = HVGuildManager::Instance();
    const s_CoworkMissionUserData& mission = guild->myCoworkMissionUserData;
    ShowMissionIcon(guild->myCoworkMissionInfoData, iconSprite, iconTexture);
    guageValue->setValue(shareOf(mission.cm_DoingCnt, mission.cm_TotalCnt));
    guageLabel->text = formatText("{0}/{1}", mission.cm_DoingCnt, mission.cm_TotalCnt);
    statusComplete->setActive(mission.cm_Status == int(MissionStatus::Succeeded));
    statusFail->setActive(mission.cm_Status == int(MissionStatus::Failed));
}

// The open race sees by itself when time has run out, and tells of it.
void GuildCoworkInfo::on_update()
{
    const s_CoworkMissionUserData& mission = HVGuildManager::Instance()->myCoworkMissionUserData;
    if (mission.IsLate(GameTimeManager::Instance()->g_ServerTime) && !IsOpen(e_UiPanel_GuildCowork) && !hearing.lasts())
        hearing = start(HearHowMyMissionEnded());
}

void GuildCoworkInfo::ShowMyMissionBubble()
{
    constexpr int isDone = 1226, isTooLate = 1227;
    if (closing.lasts())
        return;
    const auto guild = HVGuildManager::Instance();
    const s_CoworkMissionUserData& mission = guild->myCoworkMissionUserData;
    const s_CoworkMissionInfoData& task = guild->myCoworkMissionInfoData;
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    const bool isRunning = mission.cm_Status == int(MissionStatus::Running) && !mission.IsLate(now);
    titleName->text = isRunning                                            ? task.cm_Title
                      : mission.cm_Status == int(MissionStatus::Succeeded) ? Text(isDone)
                                                                           : Text(isTooLate);
    missionTime->text = TimeLeftOf(mission);
    missionReward->text = toText(task.cm_Reward);
    bubbleMissionObj->setActive(isRunning);
    bubbleButtonObj->setActive(!isRunning);
    coworkBubbleObj->setActive(true);
    restart(closing, CloseBubble());
}

Sequence GuildCoworkInfo::CloseBubble()
{
    co_await seconds(3);
    coworkBubbleObj->setActive(false);
}

void GuildCoworkInfo::HideMyMissionBubble()
{
    closing.stop();
    coworkBubbleObj->setActive(false);
}

} // namespace quillhaven

#include "guild/raid/cowork/member_mission_item.h"

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/cowork/mission_icon.h"
#include "guild/time_left.h"
#include "ui/localization_manager.h"
#include "ui/widgets/countdown.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses memberMissionClass{classOf<MemberMissionItem>};

void MemberMissionItem::describe(Class<MemberMissionItem> c)
{
    using T = MemberMissionItem;
    c.fields<&T::startOrderObj, &T::runOrderObj, &T::EndOrderObj, &T::gRewardObj, &T::missionSprite, &T::missionTexture,
             &T::missionGuage, &T::missionCount, &T::missionName, &T::gNextCoOrRewardLabel, &T::gStartRaceLabel,
             &T::missionTimeLabel>();
}

void MemberMissionItem::itemSet()
{
    const auto guild = HVGuildManager::Instance();
    const s_CoworkMissionUserData mission =
        guild->GetJoinedCoworkMissionByUserID(UserDataManager::Instance()->UserGuid());
    const bool isRaceOn = guild->is_JoinedLeagueCowork, isRunning = isRaceOn && mission.cm_Index != 0;
    gRewardObj->setActive(guild->Is_GuildMissionReward());
    startOrderObj->setActive(isRaceOn && !isRunning);
    runOrderObj->setActive(isRunning);
    EndOrderObj->setActive(!isRaceOn);
    if (isRunning)
        ShowCurUserMission(mission);
    else if (!isRaceOn)
        ShowGameOpenDay();
}

void MemberMissionItem::ShowCurUserMission(const s_CoworkMissionUserData& mission)
{
    const s_CoworkMissionInfoData& task = coworkMissionInfoAllData.find(mission.cm_Index);
    ShowMissionIcon(task, missionSprite, missionTexture);
    missionName->text = task.cm_Title;
    missionCount->text = formatText("{0}/{1}", mission.cm_DoingCnt, task.cm_Count);
    missionGuage->setValue(shareOf(mission.cm_DoingCnt, task.cm_Count));
}

void MemberMissionItem::ShowGameOpenDay()
{
    constexpr int rewardsWaitFor = 1304, beginsIn = 997;
    const auto guild = HVGuildManager::Instance();
    const bool isKnown = !guild->gIsMissionExceptionTime, hasBoxes = guild->Is_GuildMissionReward();
    gNextCoOrRewardLabel->text = isKnown ? Text(hasBoxes ? rewardsWaitFor : beginsIn) : "";
    missionTimeLabel->object().setActive(isKnown);
    const s_UserGuildFloorData floor = guild->FloorOf(GuildFloor::Race);
    missionTimeLabel->CountTo(readInstant(hasBoxes ? floor.nextPlayEndTime : floor.nextPlayStartTime), TimeLeftText);
}

void MemberMissionItem::SetStartRaceLabel(int text)
{
    gStartRaceLabel->text = Text(text);
}

} // namespace quillhaven

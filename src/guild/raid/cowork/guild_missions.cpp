#include "guild/raid/cowork/guild_missions.h"

#include "guild/hv_guild_manager.h"
#include "guild/raid/cowork/mission_requests.h"

namespace quillhaven
{

bool GuildMissions::IsGuildMissionCalculating(bool)
{
    const auto guild = HVGuildManager::Instance();
    return guild->userGuildData.guildIndex != 0 && guild->IsFloorSettling(guild->FloorOf(GuildFloor::Race));
}

void GuildMissions::UpdateMyMissionUI(int kind)
{
    if (myCoworkMissionUserData.cm_MarkedUserID > 0 && kind == myCoworkMissionInfoData.cm_Kind &&
        !IsGuildMissionCalculating(true))
        DBSend_GuildMyMission();
}

bool GuildMissions::Is_GuildMissionReward() const
{
    return HVGuildManager::Instance()->FloorOf(GuildFloor::Race).nowRewardState == 1;
}

void GuildMissions::ShowMissionRewardIcon()
{
    myMissionCheckState = 0;
}

void GuildMissions::ShowMissionOpenIcon()
{}

void GuildMissions::DeleteMissionRewardIcon()
{}

} // namespace quillhaven

#include "guild/raid/guild_raids.h"

#include "guild/hv_guild_manager.h"

namespace quillhaven
{

bool GuildRaids::IsGuildRaidCalculating(bool)
{
    const auto guild = HVGuildManager::Instance();
    return guild->IsFloorSettling(guild->FloorOf(GuildFloor::Raid));
}

bool GuildRaids::RaidNextStartTimeCheck() const
{
    return false;
}

void GuildRaids::AllRaidListClear()
{
    gGuildRaidStageServerDataList.clear();
}

int GuildRaids::HeroSkillAttackPercent(const s_UserHeroData&) const
{
    return 0;
}

} // namespace quillhaven

#include "guild/guild_main_raid_item.h"

#include "core/game_time_manager.h"
#include "guild/hv_guild_manager.h"
#include "ui/localization_manager.h"
#include "ui/time_texts.h"

namespace quillhaven
{

const LayoutClasses guildMainRaidItemClass{classOf<GuildMainRaidItem>};

void GuildMainRaidItem::describe(Class<GuildMainRaidItem> c)
{
    using T = GuildMainRaidItem;
    c.fields<&T::gOpenCheckObj, &T::gCloseCheckObj, &T::gRewardObj, &T::gTimeLabel, &T::gNextOrRewardLabel>();
}

void GuildMainRaidItem::SetItem()
{
    constexpr int beginsIn = 997, rewardsWait = 1304;
    const s_UserGuildFloorData floor = HVGuildManager::Instance()->FloorOf(GuildFloor::Raid);
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    const Instant start = readInstant(floor.nowPlayStartTime);
    const bool isYetToBegin = now < start, isOn = !isYetToBegin && now < readInstant(floor.nowPlayEndTime);
    const bool hasRewards = floor.nowRewardState == 1;
    gOpenCheckObj->setActive(isOn && !hasRewards);
    gCloseCheckObj->setActive(!isOn && !hasRewards);
    gRewardObj->setActive(hasRewards);

    const Instant then = hasRewards     ? readInstant(floor.nextPlayEndTime)
                         : isYetToBegin ? start
                                        : readInstant(floor.nextPlayStartTime);
    gNextOrRewardLabel->text = hasRewards ? Text(rewardsWait) : isOn ? "" : Text(beginsIn);
    gTimeLabel->text = isOn && !hasRewards ? "" : IntTimeSpanToTimeStringForLab(then - now, "", false);
}

} // namespace quillhaven

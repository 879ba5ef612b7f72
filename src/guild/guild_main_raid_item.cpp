#include "guild/guild_main_raid_item.h"

#include "core/game_time_manager.h"
#include "guild/hv_guild_manager.h"
#include "guild/time_left.h"
#include "ui/localization_manager.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

const LayoutClasses guildMainRaidItemClass{classOf<GuildMainRaidItem>};

void GuildMainRaidItem::describe(Class<GuildMainRaidItem> c)
{
    using T = GuildMainRaidItem;
    c.fields<&T::gOpenCheckObj, &T::openCaption, &T::gCloseCheckObj, &T::gRewardObj, &T::gTimeLabel,
             &T::gNextOrRewardLabel>();
}

void GuildMainRaidItem::SetItem()
{
    constexpr int beginsIn = 997, rewardsWait = 1304;
    const s_UserGuildFloorData floor = HVGuildManager::Instance()->FloorOf(GuildFloor::Raid);
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    const bool isYetToBegin = now < readInstant(floor.nowPlayStartTime),
               isOn = !isYetToBegin && now < readInstant(floor.nowPlayEndTime);
    const bool hasRewards = floor.nowRewardState == 1;
    gOpenCheckObj->setActive(isOn);
    openCaption->setActive(!hasRewards);
    gCloseCheckObj->setActive(!isOn);
    gRewardObj->setActive(hasRewards);

    // Boxes wait until the next raid after theirs is over.
    const std::string &end = isOn ? floor.nowPlayEndTime : floor.nextPlayEndTime,
                      &begin = isYetToBegin ? floor.nowPlayStartTime : floor.nextPlayStartTime;
    gNextOrRewardLabel->text = hasRewards ? Text(rewardsWait) : isOn ? "" : Text(beginsIn);
    gTimeLabel->object().setActive(!isOn || hasRewards);
    gTimeLabel->CountTo(readInstant(hasRewards ? end : begin), TimeLeftText);
}

} // namespace quillhaven

/*
 * Shows whether the blessing floor is open by the server's time, with a countdown to a coming
 * start.
 */
#include "guild/ranks/guild_main_donation_item.h"

#include "core/game_time_manager.h"
#include "guild/hv_guild_manager.h"
#include "guild/time_left.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

const LayoutClasses guildMainDonationItemClass{classOf<GuildMainDonationItem>};

void GuildMainDonationItem::describe(Class<GuildMainDonationItem> c)
{
    using T = GuildMainDonationItem;
    c.fields<&T::gDonationStartObj, &T::gEndObj, &T::gNextTimeLabel>();
}

void GuildMainDonationItem::SetItem()
{
    const s_UserGuildFloorData floor = HVGuildManager::Instance()->FloorOf(GuildFloor::Blessing);
    const Instant now = GameTimeManager::Instance()->g_ServerTime, start = readInstant(floor.nowPlayStartTime);
    // The end is exclusive: from 12 to 14 o'clock, gifts are on at 12 and off at 14 sharp.
    const bool isOn = start <= now && now < readInstant(floor.nowPlayEndTime);
    gDonationStartObj->setActive(isOn);
    gEndObj->setActive(!isOn);
    // Before the start it counts to that start; during play and after it, to the next one.
    gNextTimeLabel->CountTo(now < start ? start : readInstant(floor.nextPlayStartTime), TimeLeftText);
}

} // namespace quillhaven

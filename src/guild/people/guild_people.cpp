#include "guild/people/guild_people.h"

#include <algorithm>

#include "core/lessons.h"
#include "core/state_manager.h"
#include "guild/hv_guild_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_popup.h"

namespace quillhaven
{

namespace
{

Sequence TellNewMaster()
{
    constexpr int isMasterNow = 1489, toTheHall = 1488;
    const auto isTime = [] { return StateManager::Instance()->IsTownQuiet() && !IsLed(); };
    co_await until(isTime);
    const auto popup = OpenScreen<UIPanelHVPopupScript>();
    popup->HVPopupSetMainAndBtnText(Text(isMasterNow), Text(toTheHall));
    popup->OkBtnCallback = callOf(HVGuildManager::Instance(), &HVGuildManager::OpenGuildMainUI);
}

} // namespace

void GuildPeople::GuildJoinUpdate(int64_t guild)
{
    const auto found = std::ranges::find(guildSearchData, guild, &s_GuildListData::id);
    if (found != guildSearchData.end())
        found->joinCheck = int(JoinState::Asked);
}

void GuildPeople::CheckGuildMaster()
{
    if (std::exchange(gIsGuildMasterChange, false))
        HVGuildManager::Instance()->start(TellNewMaster());
}

} // namespace quillhaven

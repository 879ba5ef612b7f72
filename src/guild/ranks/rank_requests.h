// What the server is asked about gifts to the guild, its blessing and rankings.
#pragma once

#include "guild/guild_records.h"
#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_GuildDonateInfo(); // fills HVGuildManager::gGuildDonationData, as does the next
PendingAnswer DBSend_GuildDonateSlot(int slot);
PendingAnswer DBSend_GuildInstantDonate(int slot, int price); // for cash it needn't wait

Pending<std::vector<s_GuildListData>> DBSend_GuildRank();
Pending<std::vector<s_GuildListData>> DBSend_GuildMemberRank(bool forRanking);

enum class RankedGame
{
    Race = 1,
    Raid,
};
PendingAnswer DBSend_GuildRankItemPopup(RankedGame); // what each rank brings

} // namespace quillhaven

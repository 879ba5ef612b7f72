// What the server is asked about gifts to the guild, its blessing and rankings.
#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_GuildDonateInfo(); // fills HVGuildManager::gGuildDonationData, as does the next
PendingAnswer DBSend_GuildDonateSlot(int slot);
PendingAnswer DBSend_GuildInstantDonate(int slot, int price); // for cash it needn't wait

void DBSend_GuildRank(); // the answer lies in HVGuildManager::guildSearchData
enum class MemberRankFor
{
    Master, // his list of members
    Ranking,
};
PendingAnswer DBSend_GuildMemberRank(MemberRankFor);

enum class RankedGame
{
    Race = 1,
    Raid,
};
PendingAnswer DBSend_GuildRankItemPopup(RankedGame); // what each rank brings

} // namespace quillhaven

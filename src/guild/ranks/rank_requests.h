// What the server is asked about gifts to the guild, its blessing and rankings.
#pragma once

#include "core/game.h"

namespace quillhaven
{

// Each answer fills HVGuildManager::gGuildDonationData and the open screen.
void DBSend_GuildDonateInfo();
void DBSend_GuildDonateSlot(int slot);
void DBSend_GuildInstantDonate(int slot, int price); // for cash it needn't wait

void DBSend_GuildRank(); // the answer lies in HVGuildManager::guildSearchData
enum class MemberRankFor
{
    Master, // his list of members
    Ranking,
};
void DBSend_GuildMemberRank(MemberRankFor);

enum class RankedGame
{
    Race = 1,
    Raid,
};
void DBSend_GuildRankItemPopup(RankedGame); // what each rank brings

} // namespace quillhaven

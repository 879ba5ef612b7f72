// The guild manager's part for gifts to the guild, its blessing and its scores.
#pragma once

#include <string>
#include <vector>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

// A good that the guild asks for.
struct s_GuildDonationItemData
{
    int slot = 0; // from 1, as the server counts
    int idx = 0;  // material
    int donationCount = 0, needDonationCount = 0;
    Instant nextDonationTime; // not set: one can give it now

    bool IsReady() const { return !nextDonationTime.isSet(); }
};

struct s_GuildDonationMemberData // or a guild
{
    int rank = 0;
    std::string name;
    int point = 0;
};

struct s_GuildDonationData
{
    int guildDonationCount = 0, guildDonationNextCount = 0; // towards the next blessing
    bool isDonationMaxLevel = false;
    int donationPercent = 0, nextDonationPercent = 0;
    std::vector<s_GuildDonationItemData> donationItemDataList;
    std::vector<s_GuildDonationMemberData> donationMemberDataList, donationGuildDataList;
    Instant donationEndTime;
};

class GuildRanks
{
public:
    s_GuildDonationData gGuildDonationData;
    int gGuildDonationPercent = 0; // the blessing
    int gGuildScoreLeagueIdx = 0;  // whose scores are shown
};

} // namespace quillhaven

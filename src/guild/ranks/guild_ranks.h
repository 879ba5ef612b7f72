// The guild manager's part for gifts to the guild, its blessing and its scores.
#pragma once

#include "core/game.h"

namespace quillhaven
{

class GuildRanks
{
public:
    int gGuildDonationPercent = 0; // the blessing
    int gGuildScoreLeagueIdx = 0;  // whose scores are shown
};

} // namespace quillhaven

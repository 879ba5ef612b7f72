// What a guild's best members are sent once a race or a raid is over, see the table "server/member_prizes".
#pragma once

#include <algorithm>
#include <map>

#include "guild/ranks/rank_requests.h"
#include "server/account.h"

namespace quillhaven
{

const Json& memberPrizes(const Folder& tables, RankedGame); // [reward, …] by rank

void sendMemberPrize(Account& player, const Folder& tables, RankedGame, size_t membersAhead);

// Who has done nothing gets none.
template <class Score>
void sendMemberPrize(Account& player, const Folder& tables, RankedGame game, const std::map<int64_t, Score>& scores)
{
    const auto own = scores.find(player.guid);
    if (own == scores.end() || own->second.points <= 0)
        return;
    const auto isAhead = [&](const auto& other) { return other.second.points > own->second.points; };
    sendMemberPrize(player, tables, game, size_t(std::ranges::count_if(scores, isAhead)));
}

} // namespace quillhaven

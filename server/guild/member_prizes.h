// What a guild's best members are sent once a race or a raid is over, see the table "server/member_prizes".
#pragma once

#include "guild/ranks/rank_requests.h"
#include "server/account.h"

namespace quillhaven
{

const Json& memberPrizes(const Folder& tables, RankedGame); // [reward, …] by rank

void sendMemberPrize(Account& player, const Folder& tables, RankedGame, const std::map<int64_t, int64_t>& pointsByWho);

} // namespace quillhaven

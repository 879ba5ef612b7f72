// The ways between towns: to another player's, from there to the next, and home.
#pragma once

#include "user/records/friend_data.h"

namespace quillhaven
{

void VisitTown(const s_FriendData& host);
void ReturnToOwnTown();

} // namespace quillhaven

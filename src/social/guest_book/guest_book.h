// The guest book of the town that is shown, and who may not write into the player's own.
#pragma once

#include "core/session.h"
#include "user/records/guest_book.h"

namespace quillhaven
{

struct GuestBookLists
{
    s_GuestBookInfo GuestBookInfo;
    std::vector<s_GuestBookBlockUserInfo> GuestBookBlockList;
    int gNewPostGuestbookNewCount = 0; // notes in the player's own
};

} // namespace quillhaven

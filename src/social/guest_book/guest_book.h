// The guest book of the town that is shown, and who may not write into the player's own.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game.h"
#include "core/session.h"
#include "engine/shared_list.h"
#include "engine/time_values.h"
#include "ui/widgets/variable_wrap_data.h"

namespace quillhaven
{

struct c_GuestBookMessage : c_VariableWrapData
{
    using List = std::vector<std::shared_ptr<c_GuestBookMessage>>;

    int guestBookId = 0;
    int64_t guestUserId = 0;
    std::string thumbnail;
    int level = 0;
    std::string nickname, comments;
    Instant commentsTime;
    int replyNumber = 0;
    SharedList<std::shared_ptr<c_GuestBookMessage>> replyList = std::make_shared<List>();

    void Init() { *this = {}; }
    // Both go on with the same replies.
    std::shared_ptr<c_GuestBookMessage> Copy() const { return std::make_shared<c_GuestBookMessage>(*this); }
};

struct s_GuestBookBlockUserInfo
{
    int64_t userGuid = 0;
    std::string nickName;
    int state = 0;

    void Init() { *this = {}; }
};

struct s_GuestBookInfo
{
    int64_t userGuid = 0;
    int userLevel = 0;
    std::string nickName, owner_comments;
    int storageDate = 0;
    c_GuestBookMessage::List commentsList;
    std::vector<s_GuestBookBlockUserInfo> blockList;
    int comment_totalCount = 0;
    bool firstON = true, update = true;

    void Init() { *this = {}; }
};

struct GuestBookLists
{
    s_GuestBookInfo GuestBookInfo;
    std::vector<s_GuestBookBlockUserInfo> GuestBookBlockList;
    int gNewPostGuestbookNewCount = 0; // notes in the player's own
};

} // namespace quillhaven

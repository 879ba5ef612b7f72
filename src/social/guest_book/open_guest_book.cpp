#include "social/guest_book/open_guest_book.h"

#include "core/state_manager.h"
#include "social/friends/ui_panel_guest_book.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// What was read of the same town's book is shown again.
void OpenGuestBook()
{
    const auto user = UserDataManager::Instance();
    const s_FriendData& visited = StateManager::Instance()->visitfriendData;
    const int64_t owner = IsFriendTown() ? visited.friendUserId : user->UserGuid();
    s_GuestBookInfo& book = user->GuestBookInfo;
    if (book.userGuid == owner)
        book.update = false;
    else
    {
        book.userGuid = owner;
        book.nickName = IsFriendTown() ? visited.friendNickName : user->NickName();
        book.userLevel = IsFriendTown() ? visited.friendLevel : user->UserLevel();
        book.commentsList.clear();
        book.update = book.firstON = true;
    }
    OpenScreen<UIPanelGuestBook>()->StartGeustBook();
}

} // namespace quillhaven

#include "social/guest_book/open_guest_book.h"

#include "core/state_manager.h"
#include "social/guest_book/guest_book.h"
#include "social/guest_book/ui_panel_guest_book.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void OpenGuestBook()
{
    const auto user = UserDataManager::Instance();
    const s_FriendData& visited = StateManager::Instance()->visitfriendData;
    s_GuestBookInfo& book = ShownGuestBook() = {};
    book.userGuid = IsFriendTown() ? visited.friendUserId : user->UserGuid();
    book.nickName = IsFriendTown() ? visited.friendNickName : user->NickName();
    book.userLevel = IsFriendTown() ? visited.friendLevel : user->UserLevel();
    OpenScreen<UIPanelGuestBook>()->StartGeustBook();
}

s_GuestBookInfo& ShownGuestBook()
{
    return My<GuestBookLists>().GuestBookInfo;
}

} // namespace quillhaven

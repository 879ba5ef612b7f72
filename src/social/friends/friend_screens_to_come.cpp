// Screens that are still to come. Whoever makes one lists it beside its class.
#include "social/friends/ui_panel_friend_list.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome friendScreensToCome{
    {e_UiPanel_FriendSearch, "UIPanelFriendSearch"},
    {e_UiPanel_HelpPopup, "UIPanelPopupHelp"},
};

// Others call them already.
const GameScreen<UIPanelFriendList> friendListScreen{e_UiPanel_FriendList, "UIPanelFriendList"};

} // namespace quillhaven

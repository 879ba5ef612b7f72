// Screens that are still to come. Whoever makes one lists it beside its class.
#include "social/friends/ui_panel_friend_list.h"
#include "social/friends/ui_panel_photo.h"
#include "social/friends/ui_panel_user_info.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome friendScreensToCome{
    {e_UiPanel_FriendSearch, "UIPanelFriendSearch"},
    {e_UiPanel_UserProfile, "UIPanelUserProfile"},
    {e_UiPanel_HelpPopup, "UIPanelPopupHelp"},
};

// Others call them already.
const GameScreen<UIPanelFriendList> friendListScreen{e_UiPanel_FriendList, "UIPanelFriendList"};
const GameScreen<UIPanelPhoto> photoScreen{e_UiPanel_PhotoEdit, "UIPanelPhoto", {.z = -500}};
const GameScreen<UIPanelUserInfo> userInfoScreen{e_UiPanel_UserInfo, "UIPanelUserInfo"};

} // namespace quillhaven

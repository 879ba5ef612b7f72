// The screens of friends, mail, profiles and the guest book.
#pragma once

#include "social/friends/frame_screen_shot.h"
#include "social/friends/main_friend_btn_script.h"
#include "social/friends/ui_panel_friend_list.h"
#include "social/friends/ui_panel_guest_book.h"
#include "social/friends/ui_panel_popup_screenshot.h"
#include "social/friends/ui_panel_user_info.h"
#include "social/friends/ui_post.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow friendScreens[] = {
    {e_UiPanel_Post, "UIPanelPost", classOf<UIPost>},
    {e_UiPanel_PopupPostReward, "UIPanelPopupPostReward"},
    {e_UiPanel_FriendList, "UIPanelFriendList", classOf<UIPanelFriendList>},
    {e_UiPanel_FriendSearch, "UIPanelFriendSearch"},
    {e_UiPanel_UserInfo, "UIPanelUserInfo", classOf<UIPanelUserInfo>},
    {e_UiPanel_UserProfile, "UIPanelUserProfile"},
    {e_UiPanel_PhotoEdit, "UIPanelPhoto", nullptr, {.z = -500}},
    {e_UiPanel_PostNotice, "UIPanelPopupNotice"},
    {e_UiPanel_HelpPopup, "UIPanelPopupHelp"},
    {e_UiPanel_ScreenShotShare, "UIPanelPopupScreenshot", classOf<UIPanelPopupScreenshot>},
    {e_UiPanel_FrameScreenShot, "UIPanelFrameScreenshot", classOf<FrameScreenShot>},
    {e_UiPanel_GuestBook, "UIPanelGuestbook", classOf<UIPanelGuestBook>, {.z = -1000}},
    {e_UiPanel_GuestBookBlock, "UIPanelPopupBlockList", nullptr, {.z = -2000}},
};

inline constexpr ClassOf friendClasses[] = {classOf<MainFriendBtnScript>};

} // namespace quillhaven

// The screens of friends, mail, profiles and the guest book.
#pragma once

#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow friendScreens[] = {
    {e_UiPanel_Post, "UIPanelPost"},
    {e_UiPanel_PopupPostReward, "UIPanelPopupPostReward"},
    {e_UiPanel_FriendList, "UIPanelFriendList"},
    {e_UiPanel_FriendSearch, "UIPanelFriendSearch"},
    {e_UiPanel_UserInfo, "UIPanelUserInfo"},
    {e_UiPanel_UserProfile, "UIPanelUserProfile"},
    {e_UiPanel_PhotoEdit, "UIPanelPhoto", nullptr, {.z = -500}},
    {e_UiPanel_PostNotice, "UIPanelPopupNotice"},
    {e_UiPanel_HelpPopup, "UIPanelPopupHelp"},
    {e_UiPanel_ScreenShotShare, "UIPanelPopupScreenshot"},
    {e_UiPanel_GuestBook, "UIPanelGuestbook", nullptr, {.z = -1000}},
    {e_UiPanel_GuestBookBlock, "UIPanelPopupBlockList", nullptr, {.z = -2000}},
};

} // namespace quillhaven

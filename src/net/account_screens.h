// The screens of agreements and accounts.
#pragma once

#include "ui/screen_list.h"

namespace quillhaven
{

// Ties each screen's identifier to the name of its panel, one row per screen. Most rows keep the
// default placement; two pass a rise or z value of their own.
inline constexpr ScreenRow accountScreens[] = {
    {e_UiPanel_TermsPopup, "UIPanelPopupTerms"},
    {e_UiPanel_PopupAgree, "UIPanelPopupAgree", nullptr, {.rise = 5100}},
    {e_UiPanel_PopupLoginType, "UIPanelPopupLoginType"},
    {e_UiPanel_ChoiceUserAccount, "UIPanelUserAccount"},
    {e_UiPanel_FBInterWorking, "UIPanelPopupFacebook"},
    {e_UiPanel_PopupWithdrawal, "UIPanelPopupWithdrawal"},
    {e_UiPanel_PopupNickName, "UIPanelPopupNickName", nullptr, {.z = -500}},
    {e_UiPanel_PopupATT, "UIPanelPopupATT"},
};

} // namespace quillhaven

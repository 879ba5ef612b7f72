// The screens of agreements and accounts.
#pragma once

#include "account/account_choice_popup.h"
#include "account/agree_popup.h"
#include "account/link_reward_popup.h"
#include "account/login_type_popup.h"
#include "account/nickname_popup.h"
#include "account/terms_popup.h"
#include "account/tracking_popup.h"
#include "account/withdrawal_popup.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow accountScreens[] = {
    {e_UiPanel_TermsPopup, "UIPanelPopupTerms", classOf<UIPanelPopupTerms>},
    {e_UiPanel_PopupAgree, "UIPanelPopupAgree", classOf<UIPanelPopupAgree>, {.rise = 5100}},
    {e_UiPanel_PopupLoginType, "UIPanelPopupLoginType", classOf<UIPanelPopupLoginType>},
    {e_UiPanel_ChoiceUserAccount, "UIPanelUserAccount", classOf<UIPanelChoiceUserAccount>},
    {e_UiPanel_FBInterWorking, "UIPanelPopupFacebook", classOf<UIPanelPopupFacebook>},
    {e_UiPanel_PopupWithdrawal, "UIPanelPopupWithdrawal", classOf<UIPanelPopupWithdrawal>},
    {e_UiPanel_PopupNickName, "UIPanelPopupNickName", classOf<UIPanelPopupNickName>, {.z = -500}},
    {e_UiPanel_PopupATT, "UIPanelPopupATT", classOf<UIPanelPopupATT>},
};

} // namespace quillhaven

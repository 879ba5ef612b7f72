// The screens of settings, videos and invitations.
#pragma once

#include "services/top_down_alert.h"
#include "services/ui_panel_daily_ad.h"
#include "services/ui_panel_option.h"
#include "services/ui_panel_popup_invite.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow serviceScreens[] = {
    {e_UiPanel_Option, "UIPanelOption", classOf<UIPanelOption>},
    {e_UiPanel_CouponPopup, "UIPanelPopupCoupon"},
    {e_UiPanel_LanguageSelectPopup, "UIPanelPopupLanguageScroll"},
    {e_UiPanel_PushSettingPopup, "UIPanelPopupPush"},
    {e_UiPanel_Credit, "UIPanelCredit"},
    {e_UiPanel_DailyAd, "UIPanelDailyAd", classOf<UIPanelDailyAd>},
    {e_UiPanel_ADLoadFail, "UIPanelAdLoadFail"},
    {e_UiPanel_FriendInvite, "UIPanelPopupInvite", classOf<UIPanelPopupInvite>},
    {e_UiPanel_AndroidPermission, "UIPanelPopupAlert2"},
    {e_UiPanel_RewardBridge, "UIPanelPopup_RewardBridge"},
    {e_UiPanel_TopDownAlert, "UIPanelTopDownAlert", classOf<TopDownAlert>, {.rise = 5100}},
};

} // namespace quillhaven

// Screens that are still to come. Whoever makes one lists it beside its class.
#include "services/ui_panel_daily_ad.h"
#include "services/ui_panel_popup_invite.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome serviceScreensToCome{
    {e_UiPanel_ADLoadFail, "UIPanelAdLoadFail"},
    {e_UiPanel_RewardBridge, "UIPanelPopup_RewardBridge"},
};

// Others call them already.
const GameScreen<UIPanelDailyAd> dailyAdScreen{e_UiPanel_DailyAd, "UIPanelDailyAd"};
const GameScreen<UIPanelPopupInvite> popupInviteScreen{e_UiPanel_FriendInvite, "UIPanelPopupInvite"};

} // namespace quillhaven

// Screens that are still to come. Whoever makes one lists it beside its class.
#include "events/gifts/ui_daily_bonus.h"
#include "events/gifts/ui_panel_newbie_daily_bonus.h"
#include "events/gifts/ui_panel_popup_notice.h"
#include "events/gifts/ui_panel_roulette.h"
#include "events/gifts/ui_survey_popup.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome giftScreensToCome{
    {e_UiPanel_RouletteReward, "UIPanelRouletteReward"},
};

// Others call them already.
const GameScreen<UIPanelRoulette> rouletteScreen{e_UiPanel_Roulette, "UIPanelRoulette"};
const GameScreen<UIDailyBonus> dailyBonusScreen{e_UiPanel_DailyBonus, "UIPanelDailyBonus"};
const GameScreen<UISurveyPopup> surveyPopupScreen{e_UiPanel_SurveyPopup, "UIPanelSurveyPopup", {.rise = 5100}};
const GameScreen<UIPanelNewbieDailyBonus> newbieDailyBonusScreen{e_UiPanel_NewbieDailyBonus, "UIPanelPopupDaily2"};
const GameScreen<UIPanelPopupNotice> popupNoticeScreen{e_UiPanel_PopupNotice, "UIPanelNoticePopup"};

} // namespace quillhaven

// Screens that are still to come. Whoever makes one lists it beside its class.
#include "events/main_season_event_shortcut_script.h"
#include "events/ui_battle_pass.h"
#include "events/ui_daily_bingo.h"
#include "events/ui_daily_bonus.h"
#include "events/ui_panel_level_pass.h"
#include "events/ui_panel_level_reward.h"
#include "events/ui_panel_newbie_daily_bonus.h"
#include "events/ui_panel_popup_battle_pass_season_start.h"
#include "events/ui_panel_popup_notice.h"
#include "events/ui_panel_roulette.h"
#include "events/ui_panel_season_event.h"
#include "events/ui_panel_season_event_help.h"
#include "events/ui_survey_popup.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome eventScreensToCome{
    {e_UiPanel_EventPopup, "UIPanelEventPopup"},
    {e_UiPanel_RouletteReward, "UIPanelRouletteReward"},
    {e_UiPanel_SeasonEventRankReward, "UIPanelPopupEventRank"},
    {e_UiPanel_EventNotice, "UIPanelEventNotice"},
    {e_UiPanel_EventRank, "UIPanelEventRank"},
    {e_UiPanel_EventEnterGlobalRank, "UIPanelPopupEventGlobalRank"},
    {e_UiPanel_EventCurRankRewardInfo, "UIPanelPopupEventRankReward"},
    {e_UiPanel_EventStart, "UIPanelPopupEventStart"},
    {e_UiPanel_EventAttend, "UIPanelPopupEventAttend"},
    {e_UiPanel_LevelRewardPopup, "UIPanelLevelRewardPopup"},
    {e_UiPanel_GlobalRankTop10, "UIPanelEventRankPopup"},
    {e_UiPanel_BattlePassRewardPop, "UIPanelBattlepassrewardPopup"},
};

// Others call them already.
const GameScreen<UIPanelRoulette> rouletteScreen{e_UiPanel_Roulette, "UIPanelRoulette"};
const GameScreen<UIDailyBonus> dailyBonusScreen{e_UiPanel_DailyBonus, "UIPanelDailyBonus"};
const GameScreen<UIPanelSeasonEvent> seasonEventScreen{e_UiPanel_SeasonEvent, "UIPanelEvent"};
const GameScreen<UIPanelSeasonEventHelp> seasonEventHelpScreen{e_UiPanel_SeasonEventHelp, "UIPanelEventHelp"};
const GameScreen<UIPanelLevelReward> levelRewardScreen{e_UiPanel_LevelReward, "UIPanelLevelReward"};
const GameScreen<UIDailyBingo> dailyBingoScreen{e_UiPanel_DailyBingo, "UIPanelDailyBingo"};
const GameScreen<UISurveyPopup> surveyPopupScreen{e_UiPanel_SurveyPopup, "UIPanelSurveyPopup", {.rise = 5100}};
const GameScreen<UIPanelNewbieDailyBonus> newbieDailyBonusScreen{e_UiPanel_NewbieDailyBonus, "UIPanelPopupDaily2"};
const GameScreen<UIBattlePass> battlePassScreen{e_UiPanel_BattlePass, "UIPanelBattlePass"};
const GameScreen<UIPanelPopupBattlePassSeasonStart> popupBattlePassSeasonStartScreen{
    e_UiPanel_BattlePassSeasonStart, "UIPanelPopupBattlePassSeasonStart"};
const GameScreen<UIPanelPopupNotice> popupNoticeScreen{e_UiPanel_PopupNotice, "UIPanelNoticePopup"};
const GameScreen<UIPanelLevelPass> levelPassScreen{e_UiPanel_LevelPass, "UIPanelLevelPassPopup"};
const LayoutClasses eventClassesToCome{classOf<MainSeasonEventShortcutScript>};

} // namespace quillhaven

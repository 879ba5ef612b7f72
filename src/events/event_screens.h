// The screens of events, passes and daily bonuses.
#pragma once

#include "events/hv_event_object_script.h"
#include "events/main_season_event_shortcut_script.h"
#include "events/popup_notice_package_item.h"
#include "events/ui_battle_pass.h"
#include "events/ui_daily_bingo.h"
#include "events/ui_daily_bonus.h"
#include "events/ui_panel_event_block.h"
#include "events/ui_panel_level_pass.h"
#include "events/ui_panel_level_reward.h"
#include "events/ui_panel_newbie_daily_bonus.h"
#include "events/ui_panel_popup_battle_pass_season_start.h"
#include "events/ui_panel_popup_notice.h"
#include "events/ui_panel_roulette.h"
#include "events/ui_panel_season_event.h"
#include "events/ui_panel_season_event_help.h"
#include "events/ui_survey_popup.h"
#include "minigames/ui_panel_mini_game_management.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow eventScreens[] = {
    {e_UiPanel_EventPopup, "UIPanelEventPopup"},
    {e_UiPanel_EventBlock, "UIPanelEventBlock", classOf<UIPanelEventBlock>},
    {e_UiPanel_Roulette, "UIPanelRoulette", classOf<UIPanelRoulette>},
    {e_UiPanel_RouletteReward, "UIPanelRouletteReward"},
    {e_UiPanel_DailyBonus, "UIPanelDailyBonus", classOf<UIDailyBonus>},
    {e_UiPanel_SeasonEvent, "UIPanelEvent", classOf<UIPanelSeasonEvent>},
    {e_UiPanel_SeasonEventHelp, "UIPanelEventHelp", classOf<UIPanelSeasonEventHelp>},
    {e_UiPanel_LevelReward, "UIPanelLevelReward", classOf<UIPanelLevelReward>},
    {e_UiPanel_SeasonEventRankReward, "UIPanelPopupEventRank"},
    {e_UiPanel_EventNotice, "UIPanelEventNotice"},
    {e_UiPanel_EventManagement, "UIPanelEventTower", classOf<UIPanelMiniGameManagement>},
    {e_UiPanel_EventRank, "UIPanelEventRank"},
    {e_UiPanel_EventEnterGlobalRank, "UIPanelPopupEventGlobalRank"},
    {e_UiPanel_EventCurRankRewardInfo, "UIPanelPopupEventRankReward"},
    {e_UiPanel_EventStart, "UIPanelPopupEventStart"},
    {e_UiPanel_EventAttend, "UIPanelPopupEventAttend"},
    {e_UiPanel_DailyBingo, "UIPanelDailyBingo", classOf<UIDailyBingo>},
    {e_UiPanel_SurveyPopup, "UIPanelSurveyPopup", classOf<UISurveyPopup>, {.rise = 5100}},
    {e_UiPanel_LevelRewardPopup, "UIPanelLevelRewardPopup"},
    {e_UiPanel_NewbieDailyBonus, "UIPanelPopupDaily2", classOf<UIPanelNewbieDailyBonus>},
    {e_UiPanel_GlobalRankTop10, "UIPanelEventRankPopup"},
    {e_UiPanel_BattlePass, "UIPanelBattlePass", classOf<UIBattlePass>},
    {e_UiPanel_BattlePassSeasonStart, "UIPanelPopupBattlePassSeasonStart", classOf<UIPanelPopupBattlePassSeasonStart>},
    {e_UiPanel_BattlePassRewardPop, "UIPanelBattlepassrewardPopup"},
    {e_UiPanel_PopupNotice, "UIPanelNoticePopup", classOf<UIPanelPopupNotice>},
    {e_UiPanel_LevelPass, "UIPanelLevelPassPopup", classOf<UIPanelLevelPass>},
    {e_UiPanel_LevelPassCashPopup, "UIPanelLevelPassCashPopup"},
};

inline constexpr ClassOf eventClasses[] = {classOf<HVEventObjectScript>, classOf<MainSeasonEventShortcutScript>,
                                           classOf<PopupNoticePackageItem>};

} // namespace quillhaven

// Screens that are still to come. Whoever makes one lists it beside its class.
#include "events/passes/ui_battle_pass.h"
#include "events/passes/ui_daily_bingo.h"
#include "events/passes/ui_panel_level_pass.h"
#include "events/passes/ui_panel_level_reward.h"
#include "events/passes/ui_panel_popup_battle_pass_season_start.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome passScreensToCome{
    {e_UiPanel_LevelRewardPopup, "UIPanelLevelRewardPopup"},
    {e_UiPanel_BattlePassRewardPop, "UIPanelBattlepassrewardPopup"},
};

// Others call them already.
const GameScreen<UIPanelLevelReward> levelRewardScreen{e_UiPanel_LevelReward, "UIPanelLevelReward"};
const GameScreen<UIDailyBingo> dailyBingoScreen{e_UiPanel_DailyBingo, "UIPanelDailyBingo"};
const GameScreen<UIBattlePass> battlePassScreen{e_UiPanel_BattlePass, "UIPanelBattlePass"};
const GameScreen<UIPanelPopupBattlePassSeasonStart> popupBattlePassSeasonStartScreen{
    e_UiPanel_BattlePassSeasonStart, "UIPanelPopupBattlePassSeasonStart"};
const GameScreen<UIPanelLevelPass> levelPassScreen{e_UiPanel_LevelPass, "UIPanelLevelPassPopup"};

} // namespace quillhaven

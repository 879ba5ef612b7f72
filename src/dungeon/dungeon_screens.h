// The screens of the expeditions.
#pragma once

#include "dungeon/dg_reward_item_info.h"
#include "dungeon/screens/board_gauges.h"
#include "dungeon/screens/board_panels.h"
#include "dungeon/screens/dg_balloon_script.h"
#include "dungeon/screens/dg_board_stage_shotcut_script.h"
#include "dungeon/screens/dg_char_position_prefab_script.h"
#include "dungeon/screens/dg_shotcut_prefab_script.h"
#include "dungeon/screens/main_dg_shotcut_script.h"
#include "dungeon/screens/stage_power_gauge.h"
#include "dungeon/screens/stage_reward_preview.h"
#include "dungeon/screens/ui_panel_dg_item_info.h"
#include "dungeon/screens/ui_panel_dg_start_boss_ani_script.h"
#include "dungeon/screens/ui_panel_dg_start_stage_ani_script.h"
#include "dungeon/screens/ui_panel_dungeon_start_script.h"
#include "dungeon/screens/ui_panel_health_store.h"
#include "dungeon/screens/ui_wrap_character_choice_content.h"
#include "dungeon/stage/board_stages.h"
#include "dungeon/stage/field_combat_hud.h"
#include "dungeon/stage/field_combat_reward_box.h"
#include "dungeon/stage/hv_dg_stage_info_prefab.h"
#include "dungeon/stage/hv_field_combat_script.h"
#include "dungeon/stage/stage_reward_box_ani_script.h"
#include "dungeon/wd_scroll.h"
#include "ui/screen_list.h"

namespace quillhaven
{

// Popups over a board stand in front of the models that it shows.
inline constexpr ScreenRow dungeonScreens[] = {
    {e_UiPanel_Potal, "UIPanelPotal"},
    {e_UiPanel_DungeonBoard, "UIPanelDungeonBoard", classOf<UIPanelDungeonBordMainScript>, {.depth = 1100}},
    {e_UiPanel_DungeonBoardTypeThree,
     "UIPanelDungeonBoardTypeThree",
     classOf<UIPanelDungeonBoardTypeThree>,
     {.depth = 1100}},
    {e_UiPanel_DungeonBoardTypeFour,
     "UIPanelDungeonBoardTypeFour",
     classOf<UIPanelDungeonBoardTypeFour>,
     {.depth = 1100}},
    {e_UiPanel_DungeonBoardTypeMagic,
     "UIPanelDungeonBoardTypeMagic",
     classOf<UIPanelDungeonBoardTypeMagic>,
     {.depth = 1100}},
    {e_UiPanel_DungeonStart, "UIPanelDungeonStart", classOf<UIPanelDungeonStartScript>, {.z = -3000}},
    {e_UiPanel_DGReadyPopup, "UIPanelDGReadyPopup"},
    {e_UiPanel_DGPlayingPopup, "UIPanelDGPlayingPopup"},
    {e_UiPanel_DGItemInfo, "UIPanelDGItemInfo", classOf<UIPanelDGItemInfo>, {.z = -3000}},
    {e_UiPanel_DGFail, "UIPanelDGFail"},
    {e_UiPanel_PotalBoardMain, "UIPanelPotalBoardMain"},
    {e_UiPanel_PotalBoardGiveup, "UIPanelPotalBoardGiveup"},
    {e_UiPanel_DGBoardStartBossAni, "UIPanelDGStartBossAni", classOf<UIPanelDGStartBossAniScript>, {.z = -3500}},
    {e_UiPanel_DGBoardStartStageAni, "UIPanelDGStartStageAni", classOf<UIPanelDGStartStageAniScript>, {.z = -4100}},
    {e_UiPanel_DgShotcut, "UIPanelDgShotcut"},
    {e_UiPanel_HealthStore, "UIPanelHealthStore", classOf<UIPanelHealthStore>, {.rise = 5100, .z = -4500}},
    {e_UiPanel_HealthStorePopup, "UIPanelHealthStorePopup", classOf<UIPanelHealthStorePopup>, {.z = -5000}},
};

inline constexpr ClassOf dungeonClasses[] = {
    classOf<BoardGauges>,
    classOf<DGBalloonScript>,
    classOf<DGRewardItemInfo>,
    classOf<DgBoardStageShotcutScript>,
    classOf<DgShotcutPrefabScript>,
    classOf<FieldCombatHud>,
    classOf<FieldCombatRewardBox>,
    classOf<HVDGStageFourPrefabNew>,
    classOf<HVDGStageInfoPrefab>,
    classOf<HVDGStageMagicPrefabNew>,
    classOf<HVDGStagePrefabNew>,
    classOf<HVDGStageThreePrefabNew>,
    classOf<HVFieldCombatScript>,
    classOf<HealthStoreItem>,
    classOf<MainDgShotcutScript>,
    classOf<StageRewardBoxAniScript>,
    classOf<StageScene>,
    classOf<WdScroll>,
};

// Where the player chooses who goes on a stage
inline constexpr ClassOf stageStartClasses[] = {
    classOf<DGBossStartLabelAni>, classOf<DgCharPositionPrefabScript>, classOf<DungeonCharacterListIconPrefabScript>,
    classOf<StagePowerGauge>,     classOf<StageRewardPreview>,         classOf<UIWrapCharacterChoiceContent>};

} // namespace quillhaven

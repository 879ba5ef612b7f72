// The screens of the expeditions.
#pragma once

#include "dungeon/dg_reward_item_info.h"
#include "dungeon/main_dg_shotcut_script.h"
#include "dungeon/wd_scroll.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow dungeonScreens[] = {
    {e_UiPanel_Potal, "UIPanelPotal"},
    {e_UiPanel_DungeonBoard, "UIPanelDungeonBoard", nullptr, {.depth = 1100}},
    {e_UiPanel_DungeonBoardTypeThree, "UIPanelDungeonBoardTypeThree", nullptr, {.depth = 1100}},
    {e_UiPanel_DungeonBoardTypeFour, "UIPanelDungeonBoardTypeFour", nullptr, {.depth = 1100}},
    {e_UiPanel_DungeonStart, "UIPanelDungeonStart"},
    {e_UiPanel_DGReadyPopup, "UIPanelDGReadyPopup"},
    {e_UiPanel_DGPlayingPopup, "UIPanelDGPlayingPopup"},
    {e_UiPanel_DGItemInfo, "UIPanelDGItemInfo"},
    {e_UiPanel_DGFail, "UIPanelDGFail"},
    {e_UiPanel_PotalBoardMain, "UIPanelPotalBoardMain"},
    {e_UiPanel_PotalBoardGiveup, "UIPanelPotalBoardGiveup"},
    {e_UiPanel_DGBoardStartBossAni, "UIPanelDGStartBossAni"},
    {e_UiPanel_DGBoardStartStageAni, "UIPanelDGStartStageAni"},
    {e_UiPanel_DgShotcut, "UIPanelDgShotcut"},
    {e_UiPanel_HealthStore, "UIPanelHealthStore", nullptr, {.rise = 5100, .z = -4500}},
    {e_UiPanel_HealthStorePopup, "UIPanelHealthStorePopup"},
    {e_UiPanel_DungeonBoardTypeMagic, "UIPanelDungeonBoardTypeMagic"},
};

inline constexpr ClassOf dungeonClasses[] = {classOf<DGRewardItemInfo>, classOf<MainDgShotcutScript>,
                                             classOf<WdScroll>};

} // namespace quillhaven

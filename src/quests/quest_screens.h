// The screens of quests, achievements, masteries and levels.
#pragma once

#include "quests/main_quest.h"
#include "quests/quest_balloon.h"
#include "quests/quest_scroll.h"
#include "quests/ui_achieve_ok.h"
#include "quests/ui_panel_achieve_hv.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow questScreens[] = {
    {e_UiPanel_LevelUp, "UIPanelLevelUp2"},
    {e_UiPanel_AchieveNormal, "UIPanelAchieveNormal"},
    {e_UiPanel_AchieveOK, "UIPanelAchieveOK"},
    {e_UiPanel_AchievePeriod, "UIPanelAchievePeriod"},
    {e_UiPanel_AchieveHV, "UIPanelAchieveHV", classOf<UIPanelAchieveHV>},
    {e_UiPanel_Mastery, "UIPanelPopupMagicAcademy"},
    {e_UiPanel_LevelMid, "UIPanelLevelMid"},
    {e_UiPanel_TimeAttack, "UIPanelTimeAttack"},
    {e_UiPanel_TimeAttackSeasonStart, "UIPanelPopupTimeAttackSeasonStart"},
};

inline constexpr ClassOf questClasses[] = {classOf<MainQuest>, classOf<QuestBalloon>, classOf<QuestItem>,
                                           classOf<QuestScroll>, classOf<UIAchieveOK>};

} // namespace quillhaven

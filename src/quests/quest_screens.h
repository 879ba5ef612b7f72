// The screens of quests, achievements, masteries and levels.
#pragma once

#include "quests/achievements/ui_achieve_ok.h"
#include "quests/achievements/ui_panel_achieve_hv.h"
#include "quests/levels/level_up_icon.h"
#include "quests/levels/reward_popup_item.h"
#include "quests/levels/ui_level_mid_script.h"
#include "quests/levels/ui_level_up_script.h"
#include "quests/main_quest.h"
#include "quests/mastery/ui_mastery.h"
#include "quests/quest_balloon.h"
#include "quests/quest_scroll.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow questScreens[] = {
    {e_UiPanel_LevelUp, "UIPanelLevelUp2", classOf<UILevelUpScript>},
    {e_UiPanel_AchieveNormal, "UIPanelAchieveNormal"},
    {e_UiPanel_AchieveOK, "UIPanelAchieveOK"},
    {e_UiPanel_AchievePeriod, "UIPanelAchievePeriod"},
    {e_UiPanel_AchieveHV, "UIPanelAchieveHV", classOf<UIPanelAchieveHV>},
    {e_UiPanel_Mastery, "UIPanelPopupMagicAcademy", classOf<UIMastery>},
    {e_UiPanel_LevelMid, "UIPanelLevelMid", classOf<UILevelMidScript>},
    {e_UiPanel_TimeAttack, "UIPanelTimeAttack"},
    {e_UiPanel_TimeAttackSeasonStart, "UIPanelPopupTimeAttackSeasonStart"},
};

inline constexpr ClassOf questClasses[] = {
    classOf<MainQuest>,    classOf<QuestBalloon>,   classOf<QuestItem>,         classOf<QuestScroll>,
    classOf<UIAchieveOK>,  classOf<TouchStructTip>, classOf<TouchUnitIconLV>,   classOf<RewardPopupItem>,
    classOf<MidLevelMark>, classOf<AchieveList>,    classOf<AchieveListPrefab>, classOf<MasteryScroll>,
    classOf<MasteryItem>,  classOf<MasteryReward>};

} // namespace quillhaven

#include "dungeon/screens/board_gauges.h"

#include <algorithm>

#include "dungeon/board_view.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/screens/board_panel.h"
#include "dungeon/screens/ui_panel_dg_item_info.h"
#include "engine/layout.h"
#include "engine/ui/slider.h"
#include "engine/ui/tween.h"
#include "tutorial/tutorial_manager.h"
#include "ui/hv_meteor_eff.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses boardGaugesClass{classOf<BoardGauges>};

void BoardGauges::describe(Class<BoardGauges> c)
{
    using T = BoardGauges;
    c.fields<&T::uiRewardGage, &T::uiBossGage, &T::uiRewardBoxClose, &T::uiRewardBoxCloseEff>();
    c.field<&T::pulse>("uiRewardBoxClose");
    c.field<&T::uiRewardBoxOpen>();
    c.click("dailyGageTouchWidget", &T::DailyGageTouch).click("bossGageTouchWidget", &T::BossGageTouch);
}

// The boss enters with the last of its points: the gauge is full just before.
void BoardGauges::UiGageCheck()
{
    const int shown = object().getAbove<BoardPanel>()->nowBoardIndex;
    const s_DungeonBoardData& board = dungeonBoardAllDataTable.find(shown);
    const s_UserDungeonBoardData& reached = DungeonManager::Instance()->GetUserDungeonBoardData(shown);
    const bool isTaken = reached.dailySuccess != 0;
    const float daily = isTaken ? 0 : shareOf(reached.dailyCheckCount, board.daily);
    dailyRewardComplete = daily >= 1;
    uiRewardBoxOpen->setActive(isTaken);
    uiRewardBoxClose->setActive(!isTaken);
    uiRewardBoxCloseEff->setActive(dailyRewardComplete);
    pulse->setEnabled(dailyRewardComplete);
    if (!dailyRewardComplete)
        uiRewardBoxClose->setScale(vec3(1));
    uiRewardGage->setValue(daily);
    uiBossGage->setValue(shareOf(reached.bossNowPoint, board.dungeonBossPoint - 1));
}

void BoardGauges::GageEffMove(vec3 from, e_BoardGauge gauge)
{
    constexpr float flight = 0.5f;
    const auto& goal = gauge == e_BoardGauge::Boss ? uiBossGage : uiRewardGage;
    const auto meteor = addChild(object(), "Prefabs/Q_UI_Prefabs/UI/HVMeteorEff")->get<HVMeteorEff>();
    meteor->MoveEndCallback = callOf(this, &BoardGauges::UiGageCheck);
    meteor->StartHVMeteorUiMove(from, goal->object().worldPosition(), flight);
}

bool BoardGauges::TakesTouches()
{
    if (TutorialManager::Instance()->TutorialState())
        return false;
    PlayClick();
    object().getAbove<BoardPanel>()->HideToolTip();
    return true;
}

void BoardGauges::DailyGageTouch()
{
    if (!TakesTouches())
        return;
    if (std::exchange(dailyRewardComplete, false))
        DBSend_GetStageDailyReward(object().getAbove<BoardPanel>()->nowBoardIndex);
    else
        OpenScreen<UIPanelDGItemInfo>()->StartUIPanelDGDailyInfo();
}

void BoardGauges::BossGageTouch()
{
    if (TakesTouches())
        OpenScreen<UIPanelDGItemInfo>()->StartUIPanelDGBossInfo();
}

} // namespace quillhaven

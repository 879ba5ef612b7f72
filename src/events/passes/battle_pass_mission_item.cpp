#include "events/passes/battle_pass_mission_item.h"

#include "core/game_time_manager.h"
#include "data/cash_prices.h"
#include "engine/text.h"
#include "events/passes/pass_task.h"
#include "events/passes/ui_battle_pass.h"
#include "quests/quest_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses battlePassMissionItemClass{classOf<BattlePassMissionItem>};

void BattlePassMissionItem::describe(Class<BattlePassMissionItem> c)
{
    using T = BattlePassMissionItem;
    c.fields<&T::taskGroup, &T::waitGroup, &T::clearBtn, &T::goBtn, &T::refreshBtn, &T::doneMark, &T::newMark,
             &T::taskTexture, &T::taskLabel, &T::amountLabel, &T::pointLabel, &T::waitLabel>();
    c.fields<&T::priceLabel, &T::waitTimeLabel, &T::amountBar>();
    c.click("clearBtn", &T::ClearBtnClick).click("goBtn", &T::GoBtnClick).click("refreshBtn", &T::RefreshBtnClick);
}

void BattlePassMissionItem::ShowMission(const s_BattlePassMission& shown, int type)
{
    mission = shown;
    missionType = type;
    const bool waits = mission.mission_slot == comingMissions || mission.mission_item_timedate != Instant();
    taskGroup->setActive(!waits);
    waitGroup->setActive(waits);
    newMark->setActive(!waits && mission.mission_new_state > 0);
    waits ? ShowWait() : ShowTask();
}

void BattlePassMissionItem::ShowTask()
{
    const PassTask task{mission.mission_kind, mission.mission_value};
    const bool isReached = mission.mission_amount_complete >= mission.mission_amount;
    const bool isTaken = mission.mission_time_str == "1";
    taskTexture->texture = task.Picture();
    taskLabel->text = task.Text();
    amountLabel->text = formatText("{0}/{1}", std::min(mission.mission_amount_complete, mission.mission_amount),
                                   mission.mission_amount);
    amountBar->setValue(shareOf(mission.mission_amount_complete, mission.mission_amount));
    pointLabel->text = formatText("+{0}", mission.battlepass_point);
    clearBtn->setActive(isReached && !isTaken);
    goBtn->setActive(!isReached && task.HasWay());
    doneMark->setActive(isTaken);
}

// The next one comes by itself, and a normal one at once for gems.
void BattlePassMissionItem::ShowWait()
{
    constexpr int nextMission = 76211, moreMissions = 76212;
    const bool isOfSeason = mission.mission_slot == comingMissions;
    waitLabel->text = Text(isOfSeason ? moreMissions : nextMission);
    waitTimeLabel->CountTo(isOfSeason ? mission.mission_item_refreshTimedate : mission.mission_item_timedate,
                           IntSecondToTimeStringForBpLock);
    refreshBtn->setActive(!isOfSeason);
    priceLabel->text = toText(Get_Instant_Cash3(SecondsLeft()));
}

int BattlePassMissionItem::SecondsLeft() const
{
    return int((mission.mission_item_timedate - GameTimeManager::Instance()->g_ServerTime).wholeSeconds());
}

void BattlePassMissionItem::ClearBtnClick()
{
    PlayClick();
    DBSend_MissionClear(missionType, mission.mission_slot)
        .Then(callOf(object().getAbove<UIBattlePass>(), &UIBattlePass::MissionPointDropOk));
}

void BattlePassMissionItem::GoBtnClick()
{
    const PassTask task{mission.mission_kind, mission.mission_value};
    object().getAbove<UIBattlePass>()->ExitBtnClick();
    task.Follow();
}

void BattlePassMissionItem::RefreshBtnClick()
{
    PlayClick();
    if (UserDataManager::Instance()->GetCash() < Get_Instant_Cash3(SecondsLeft()))
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    if (!QuestManager::Instance()->refreshing.lasts())
        DBSend_MissionRefresh(missionType, mission.mission_slot, 1)
            .Then(callOf(object().getAbove<UIBattlePass>(), &UIBattlePass::NormalMissionSet));
}

} // namespace quillhaven

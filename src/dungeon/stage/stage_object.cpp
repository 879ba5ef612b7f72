/*
 * Holds the rules that a dungeon stage follows wherever it is shown, and leaves the showing to
 * derived classes. The truth lies in DungeonManager's records. StageUpdate reads it through
 * PlayNow, StageAniPlayByType spreads it to the scene and the display, and on_update keeps the
 * time running. Touches go through StageClick, which checks the shown state against the record
 * before it acts. Walking in, waiting for touches and helping the party share the one sequence in
 * steps, where starting one replaces the last.
 */
#include "dungeon/stage/stage_object.h"

#include "core/analytics.h"
#include "data/cash_prices.h"
#include "data/resource_paths.h"
#include "dungeon/dg_stage_time_script.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/party_choice.h"
#include "engine/text.h"
#include "events/places/hv_event_objects_manager.h"
#include "net/db_send_manager.h"
#include "quests/quest_manager.h"
#include "rewards/hv_drop_item_new_script.h"
#include "rewards/reward_flights.h"
#include "rewards/text_hud.h"
#include "shops/hv_cash_popup.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "user/records/small_records.h"

namespace quillhaven
{

namespace
{

using enum e_StagePlay;

// These are the states with a clock. In the others on_update does nothing.
bool TakesTime(e_StagePlay play)
{
    return play == Delay || play == Playing || play == Accident || play == Helped;
}

void BurstOut(const Ref<Object>& stage, const s_RewardItemData& reward)
{
    const auto icon = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, ResourcePaths::dropItemNewPrefab);
    if (!icon)
        return;
    const auto burst = icon->get<HVDropItemNewScript>();
    burst->StartDropItem(stage, reward);
    // The reward is captured as a copy, because this runs when the flight ends, long after the
    // function has returned.
    burst->DropItemMoveEnd = [reward] { DropCurveSingleEnd(reward); };
}

} // namespace

void StageObject::describe(Class<StageObject> c)
{
    c.field<&StageObject::scene>();
}

// The record is looked up at each call and not kept, so what is read is what the manager holds
// now. Who changes it for their own use must copy it first, as StageAniPlayByType does.
const s_UserDungeonStageData& StageObject::UserStageData() const
{
    return DungeonManager::Instance()->GetUserDungeonBoardStageDataBySlotIndex(boardIndex, slotIndex);
}

const s_DungeonStageData& StageObject::StageData() const
{
    return dungeonStageAllDataTable.find(UserStageData().stageIndex);
}

// How it stands

e_StagePlay StageObject::PlayNow() const
{
    const e_StagePlay play = PlayOf(UserStageData());
    const DGStageTimeScript* timer = DungeonManager::Instance()->GetStageTimeDataList(boardIndex, slotIndex);
    // The record itself doesn't tell of an accident, the timer does. Without a timer, or in a
    // state other than Playing, the state of the record stands.
    return play == Playing && timer && timer->accidentPlay ? Accident : play;
}

void StageObject::StageUpdate()
{
    // Touches are shut before anything is rebuilt and open again only through EnableOnclick.
    // Clearing startAni ends the walk that may have led here.
    startAni = clickCheck = false;
    // Index 0 means that there is no stage in this slot. Nothing is shown then.
    if (UserStageData().stageIndex == 0)
        return;
    const s_DungeonStageTypeData& type = dungeonStageTypeAllDataTable.find(StageTypeIndex());
    ShowPlace(type.stageMainPrefab);
    scene->Show(type, UserStageData());
    StageAniPlayByType(PlayNow());
    restart(steps, EnableOnclick());
}

// A touch that was meant for the former state doesn't count for the new one.
Sequence StageObject::EnableOnclick()
{
    co_await seconds(0.2);
    clickCheck = true;
}

void StageObject::StageAniPlayByType(e_StagePlay play)
{
    // This must be set first, since ShowPlay and on_update below both read it.
    stageNowPlayType = play;
    if (play == Succeeded)
    {
        // This is a copy, not a reference: the rates are worked out for the chest alone and must
        // not get into the manager's record.
        s_UserDungeonStageData won = UserStageData();
        won.rewardRateList =
            DungeonManager::Instance()->GetRewardRateList(won, boardIndex, StageData().stageConceptType);
        ShowChest(won);
    }
    else
        HideChest();
    ShowPlay();
    scene->Pose(play);
    if (PlayChanged)
        PlayChanged(play);
    // The value stands for a time not shown yet, so the call below writes the clock at once and
    // not only when the next second begins.
    shownTime = -1;
    on_update();
}

void StageObject::on_update()
{
    if (!TakesTime(stageNowPlayType))
        return;
    const s_UserDungeonStageData& stage = UserStageData();
    const int left = stageNowPlayType == Delay ? stage.stageDelayTime() : stage.stageEndTime();
    // This runs in every frame, but the labels change only with the second. For 90, 90, 89 the
    // time is shown twice.
    if (std::exchange(shownTime, left) == left)
        return;
    ShowTime(left);
    // The popup about play time gets the new time too, so its price can follow. The one about a
    // delay is left alone.
    if (cashPopup && stageNowPlayType != Delay)
        cashPopup->CashByRemainderTimeSet(left);
}

// Heroes set out

void StageObject::EnterStage(int requirement)
{
    constexpr int noEntriesLeft = 249;
    const auto dungeons = DungeonManager::Instance();
    if (IsTrailOver(boardIndex))
        return ShowMessage(Text(trailIsOver));
    if (dungeons->GetDungeonIntoCount(boardIndex) < 1)
        UiTextHud(object(), Text(noEntriesLeft), {.depth = overScreens});
    dungeons->DungeonStartUIStart(boardIndex, slotIndex, requirement);
}

// startAni keeps touches and accidents away until the heroes have arrived. WalkIn returns how long
// that takes, and CharMoveEnd then calls StageUpdate, which shows the real state.
void StageObject::StageStartMove()
{
    scene->Show(dungeonStageTypeAllDataTable.find(StageTypeIndex()), UserStageData());
    startAni = true;
    HideInfo();
    if (PlayChanged)
        PlayChanged(None);
    restart(steps, CharMoveEnd(scene->WalkIn()));
}

Sequence StageObject::CharMoveEnd(double way)
{
    co_await seconds(way);
    StageUpdate();
}

// Touches

bool StageObject::TakesTouch()
{
    if (startAni || DungeonManager::Instance()->BossAniPlay)
        return false;
    PlayClick();
    // The order matters: the stage comes to the front even if the touch is too early to count.
    return ComesToFront() && clickCheck;
}

void StageObject::StageClick()
{
    if (!TakesTouch())
        return;
    // The touch was meant for what the player saw. If the record has moved on, it only brings the
    // display up to date, and the next touch acts.
    if (stageNowPlayType != PlayNow()) // it has changed while nobody looked
        return StageUpdate();
    switch (stageNowPlayType)
    {
    case Delay:
        return AskForCash(true);
    case Ready:
        return ReadyClick();
    case Playing:
        return PlayingClick();
    case Accident:
        return HelpParty();
    case Succeeded:
        return SucceededClick();
    case Failed:
        return FailedClick();
    default:
        return;
    }
}

// Accidents

void StageObject::AccidentPlayUpdate(int)
{
    // The number of the accident isn't needed, as PlayNow finds it through the timer. One that
    // comes during the walk isn't lost: StageUpdate shows it on arrival.
    if (!startAni)
        StageAniPlayByType(PlayNow());
}

void StageObject::HelpParty()
{
    // This keeps a second touch from asking for the same reward again. The server's answer opens
    // the touches.
    clickCheck = false;
    const auto dungeons = DungeonManager::Instance();
    // The timer needs no test here: StageClick has just found Accident through PlayNow, and that
    // takes a timer.
    DGStageTimeScript* timer = dungeons->GetStageTimeDataList(boardIndex, slotIndex);
    const int stage = UserStageData().stageIndex;
    // The index of the accident is read and sent before AccidentActionEnd closes it on the timer.
    DBSend_GetStageEventReward(boardIndex, stage, slotIndex, timer->accidentIndex);
    timer->AccidentActionEnd();

    const auto quests = QuestManager::Instance();
    quests->QuestStateChange(eMissionKind::SPECIAL_STAGE_SPECIAL_OUTBREAK, boardIndex, 1);
    quests->QuestStateChange(eMissionKind::SPECIAL_DUNGEON_SPECIAL_STAGE_OUTBREAK, stage, 1);
    // Slots count from 0 but this quest counts from 1, so slot 0 is reported as 1.
    quests->QuestStateChange(eMissionKind::SPECIAL_STAGE_OUTBREAK, slotIndex + 1, 1);
    restart(steps, AccActionAniEnd());
}

Sequence StageObject::AccActionAniEnd()
{
    // Helped is only shown and stands in no record. After 1.5 seconds the state is read afresh,
    // whatever it has become by then.
    StageAniPlayByType(Helped);
    co_await seconds(1.5);
    StageAniPlayByType(PlayNow());
}

void StageObject::ServerAccidentCallBack(const s_RewardItemData& reward)
{
    constexpr int timeWon = 250, secondsWon = 251;
    clickCheck = true;
    // Won time is told in words, built as text, amount, text. Other rewards fly out of the stage,
    // and None shows nothing.
    if (reward.reward_kind == e_RewardType::BonusTime)
        return UiDungeontHud(object(), Text(timeWon) + toText(reward.reward_amount) + Text(secondsWon));
    if (reward.reward_kind != e_RewardType::None)
        BurstOut(object(), reward);
}

// Payments

int StageObject::CompletePrice() const
{
    return Get_Instant_Cash3(UserStageData().stageEndTime(), e_InstatntCashType::DUNGEON);
}

void StageObject::CompleteBtnClick()
{
    AskForCash(false);
}

void StageObject::AskForCash(bool isDelay)
{
    const s_DungeonBoardData& board = dungeonBoardAllDataTable.find(boardIndex);
    const s_MapEventObj place = HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(board.eventObjectIndex);
    // The log entry is filled before the popup opens, so that it names this place when the
    // purchase is made.
    DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(e_SaveActivityType::CARE, board.eventObjectIndex,
                                                      place.object_id);
    cashPopup = OpenScreen<UIPanelHVCashPopupScript>();
    if (isDelay)
        cashPopup->StartCashPopupDungeonStageDelayTime(board.dungeonName, UserStageData().stageDelayTime());
    else
        cashPopup->StartCashPopupDungeonStage(board.dungeonName, UserStageData().stageEndTime());
    // isDelay is bound to the callback, because the popup's answer doesn't tell which of the two
    // waits was paid for.
    cashPopup->OkBtnClickCallback = callOf(this, &StageObject::CashPopupDungeonStageCallBack, isDelay);
    cashPopup->CancelBtnClickCallback = callOf(this, &StageObject::CashPopupCloseCallBack);
}

void StageObject::CashPopupDungeonStageCallBack(bool isDelay)
{
    cashPopup = nullptr;
    // The spending is reported before the request, while the time that the price depends on is
    // still there. CompletePrice knows only the play time, so it wouldn't fit a delay.
    if (!isDelay)
        SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "탐험 즉시완료", boardIndex, 0, CompletePrice());
    DBSend_GetInstantdoneStage(boardIndex, slotIndex, isDelay, eCouponItem::NONE);
}

void StageObject::CouponBtnClickCallback(eCouponItem coupon)
{
    // A coupon always shortens the play time, never the delay, hence the fixed false.
    DBSend_GetInstantdoneStage(boardIndex, slotIndex, false, coupon);
}

void StageObject::CashPopupCheck()
{
    // The member is emptied before the popup is told to close, so whatever that sets off finds no
    // popup here. Without an open popup nothing happens.
    if (const auto popup = std::exchange(cashPopup, nullptr))
        popup->ExitBtnClick(true);
}

} // namespace quillhaven

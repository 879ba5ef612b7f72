/*
 * Draws the balloon over a fight in the town and hands touches on it back to the fight's script.
 * StageInfo picks what is seen for a state, the two time updates move the gauges between such
 * changes, and CashCompleteObjActive opens or shuts the offer to finish at once. The script has to
 * be handed over before the rest is used, because the ready text, the price and the touches all go
 * through parentScript. The state of the offer is also noted in FieldInputManager, where
 * HideCashOffers looks it up.
 */
#include "dungeon/stage/field_combat_hud.h"

#include "core/lessons.h"
#include "core/session.h"
#include "dungeon/dungeon_tables.h"
#include "dungeon/party_choice.h"
#include "dungeon/stage/hv_field_combat_script.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "events/season/season_event_manager.h"
#include "quests/quest_manager.h"
#include "town/editing/field_input_manager.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/widget_row_layout.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// A plain fight has a fixed text. A season's fight has two: the pointer to the next season once
// its trail is over, and until then the season's own description followed by its ready text.
std::string ReadyText(const HVFieldCombatScript& fight)
{
    constexpr int ready = 654, readyInASeason = 1312, nextSeason = 71083;
    if (!fight.IsOfASeason())
        return Text(ready);
    if (IsTrailOver(fight.boardIndex))
        return Text(nextSeason);
    return formatText("{0} {1}", SeasonEventManager::Instance()->CurrentSeasonEventData.descDungeonHUD,
                      Text(readyInASeason));
}

} // namespace

const LayoutClasses fieldCombatHudClass{classOf<FieldCombatHud>};

void FieldCombatHud::describe(Class<FieldCombatHud> c)
{
    using T = FieldCombatHud;
    // These are the members bound to the layout. fingerAniObj and parentScript are missing on
    // purpose: they are set while the game runs.
    c.fields<&T::stageInfo0, &T::stageInfo1, &T::stageInfo2, &T::stageInfo3, &T::stageInfo4, &T::stageInfo5,
             &T::infoGroup, &T::cashComplete, &T::freeLabelObj, &T::possibleLabel, &T::delayTimeLabel,
             &T::playTimeLabel, &T::needCashLabel, &T::playProgress, &T::delayProgress, &T::bgSprite, &T::couponBtn,
             &T::readyPill, &T::cashLabelPosition, &T::follow>();
    c.click("infoGroup", &T::InfoClick);
    c.click("cashCompleteBtn", &T::CashCompleteBtnClick).lesson("DungeonStageCombat");
    c.click("couponBtn", &T::CouponBtnClick).lesson();
}

void FieldCombatHud::SetHVFieldCombatScript(Ref<HVFieldCombatScript> fight, const Ref<Object>& place)
{
    parentScript = fight;
    follow->target = place;
}

// How it stands

void FieldCombatHud::StageInfo(e_StagePlay play)
{
    using enum e_StagePlay;
    // The place in this array is the number of the state in e_StagePlay, so the order of both must
    // stay the same. A state with a number beyond the array switches all groups off.
    const std::array groups{stageInfo0, stageInfo1, stageInfo2, stageInfo3, stageInfo4, stageInfo5};
    for (size_t i = 0; i < groups.size(); ++i)
        groups[i]->setActive(int(i) == int(play));
    infoGroup->setActive(play != None && play != Helped);
    if (play == Ready)
    {
        possibleLabel->text = ReadyText(*parentScript);
        // The pill grows with its text, so the text must be set before it is measured. A text 140
        // wide gives a pill of 200.
        readyPill->width = int(possibleLabel->printedSize().x) + 60;
    }
    // The offer makes sense only while the party is fighting, so a change to another state closes
    // it.
    if (play != Playing)
        CashCompleteObjActive(false);
    ShowFinger(play == Accident);
}

void FieldCombatHud::ShowFinger(bool shown)
{
    constexpr int fromAbove = 4;
    // The finger is made at the first accident and kept. Later calls only switch it on and off,
    // and a HUD without accidents never makes one.
    if (shown && !fingerAniObj)
    {
        fingerAniObj = instantiate(HVFingerManager::Instance()->GetClickFingerObj(), stageInfo5);
        fingerAniObj->setPosition({0, 110, -200}); // over the balloon
        fingerAniObj->get<TutorialClickFingerScript>()->StartTutorialClickFingerDepth(panelOf(object())->depth + 1,
                                                                                      fromAbove);
    }
    if (fingerAniObj)
        fingerAniObj->setActive(shown);
}

void FieldCombatHud::UpdateTimeProgerss(float left, int seconds)
{
    // The share counts down while the gauge fills: with 0.25 still to come it stands at 0.75.
    playProgress->setValue(1 - left);
    playTimeLabel->text = IntSecondToTimeString(seconds);
    // The price is worked out from the time left, so an open offer has to follow the clock.
    if (cashComplete->activeSelf())
        ShowPrice();
}

void FieldCombatHud::UpdateDelayTime(float left, int seconds)
{
    delayProgress->setValue(1 - left);
    delayTimeLabel->text = IntSecondToTimeString(seconds);
}

// The offer to end it at once

const SessionEnds endingAtOnceEnds{{[] { FieldInputManager::Instance()->fieldDgCashCompActive = false; }}};

void FieldCombatHud::CashCompleteObjActive(bool enable)
{
    constexpr int withCoupon = 286, alone = 196, upToIt = 34, hudRow = 190;
    cashComplete->setActive(enable);
    // The room for the offer is given back first, so that closing leaves none behind. Opening sets
    // it anew below.
    follow->footroom = 0;
    FieldInputManager::Instance()->fieldDgCashCompActive = enable;
    if (!enable)
        return;
    const bool isFree = TutorialManager::Instance()->TutorialState();
    ShowPrice();
    cashLabelPosition->object().setActive(!isFree);
    freeLabelObj->setActive(isFree);
    // The button must have its coupon before the next line, as the height of the background
    // depends on whether the button is active.
    couponBtn->Offer(UserDataManager::Instance()->GetTimeCoupon(eCouponItem::ADV_TIME).couponIndex);
    bgSprite->height = couponBtn->object().activeSelf() ? withCoupon : alone;
    // With a coupon this makes 34 + 286 + 190 = 510, without one 34 + 196 + 190 = 420.
    follow->footroom = float(upToIt + bgSprite->height + hudRow); // it hangs below the place
}

void FieldCombatHud::ShowPrice()
{
    needCashLabel->text = toText(parentScript->CompletePrice());
    // The row is centred again after each new price, since the width of the number may change.
    cashLabelPosition->SetChildCenterPosition(true);
}

void HideCashOffers()
{
    // When the flag is down there is no need to walk through the HUDs. During a tutorial the
    // offers stay open.
    if (FieldInputManager::Instance()->fieldDgCashCompActive && !TutorialManager::Instance()->TutorialState())
        for (const auto& hud : GetFieldHudGroup(e_FieldBalloonGroup::DungeonHUD)->getBelow<FieldCombatHud>())
            hud->CashCompleteObjActive(false);
}

// Touches

void FieldCombatHud::InfoClick()
{
    // A touch does nothing while a quest balloon is active. Otherwise it takes the same way as a
    // touch on the place itself, OnClickFieldCombatZone.
    if (!QuestManager::Instance()->IsActiveQuestBallon())
        doGuided(toText(dungeonBoardAllDataTable.find(parentScript->boardIndex).eventObjectIndex),
                 [this] { parentScript->OnClickFieldCombatZone(); });
}

void FieldCombatHud::CashCompleteBtnClick()
{
    PlayClick();
    // The offer closes before the script opens its cash popup, so the two don't stand there
    // together.
    CashCompleteObjActive(false);
    parentScript->CompleteBtnClick();
}

void FieldCombatHud::CouponBtnClick()
{
    PlayClick();
    // The coupon is spent only if Press agrees. Otherwise the touch ends here.
    if (couponBtn->Press())
        parentScript->CouponBtnClickCallback(couponBtn->coupon);
}

} // namespace quillhaven

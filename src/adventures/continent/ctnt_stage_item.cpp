/*
 * Shows one stage on a page of the map as next, locked or done. CtntStageItemSet derives this from
 * the world's state, the stage to play and the player's level, and starts a countdown if the next
 * stage is still awaited. HideTime removes the countdown at its end, and a tap goes to
 * UIPanelAdventureMap.
 */
#include "adventures/continent/ctnt_stage_item.h"

#include "adventures/continent/continent_requests.h"
#include "adventures/continent/ui_panel_adventure_map.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "ui/time_texts.h"
#include "ui/widgets/pulse.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses stageItemClass{classOf<CtntStageItem>};

void CtntStageItem::describe(Class<CtntStageItem> c)
{
    using T = CtntStageItem;
    c.fields<&T::stageIcon, &T::stageLock, &T::stageChk, &T::stageTime, &T::timeLabel, &T::lockLevel>();
}

void CtntStageItem::on_create()
{
    object().get<Button>()->onClick = {callOf(this, &CtntStageItem::StageIconClick)};
    timeLabel->onEnd = {callOf(this, &CtntStageItem::HideTime)};
}

void CtntStageItem::CtntStageItemSet(const s_ContWorldData& shown, int place, int page)
{
    playStage = place + 1;
    const int next = StageToPlay().stage, neededLevel = StageOfWorld(shown, playStage).stageLevel;
    const bool isHere = shown.worldState == page, isYoung = UserDataManager::Instance()->UserLevel() < neededLevel;
    const bool isNext = isHere && playStage == next && !isYoung;
    // If stage 4 is next on this page, 3 is done and 5 locked; 4 itself is locked while the
    // player's level is too low. With next at 0 nothing on this page is locked.
    const bool isLocked = !isNext && (shown.worldState > page || (isHere && next != 0 && playStage >= next));

    stageIcon->setActive(isNext);
    Pulse(*stageIcon, isNext);
    stageTime->setActive(isNext && IsStageAwaited());
    if (stageTime->activeSelf())
        timeLabel->CountTo(ctntTotalData.ctntNextTimeComplete, IntSecondToTwoDigitTimeString);
    stageLock->setActive(isLocked);
    lockLevel->object().setActive(isYoung);
    lockLevel->text = "LV." + toText(neededLevel);
    stageChk->setActive(!isNext && !isLocked);
}

void CtntStageItem::HideTime()
{
    stageTime->setActive(false);
}

void CtntStageItem::StageIconClick()
{
    object().getAbove<UIPanelAdventureMap>()->StageIconClick(*this);
}

} // namespace quillhaven

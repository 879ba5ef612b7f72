/*
 * Shows one stage on a dungeon board and passes the player's touches to callbacks that its owner
 * sets. Each change of state goes through ShowOnly, which lights the named groups, darkens the
 * others and also shuts the offer to finish at once. An owner who wants that offer must therefore
 * open it after setting the state. The times, gauges and price come in ready-made through their
 * own methods.
 */
#include "dungeon/stage/hv_dg_stage_info_prefab.h"

#include "dungeon/dungeon_manager.h"
#include "engine/text.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/widget_row_layout.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// A boss is looked up by its board, other stages by their kind. Kind 1 on board 3 gives dgicon_06,
// while kind 3 on the same board gives dgicon_02. Board 2 has one icon for all that is not a boss.
// What neither map knows, such as a boss on board 5, takes the icon from the table of stage types.
std::string ConceptIcon(int board, const s_DungeonStageData& stage)
{
    constexpr int tower = 2, boss = 1;
    static const std::map<int, const char*> bosses{
        {1, "dgicon_04"}, {2, "dgicon_05"}, {3, "dgicon_06"}, {11, "dgicon_07"}};
    static const std::map<int, const char*> others{{2, "dgicon_00"}, {3, "dgicon_02"}, {4, "dgicon_01"}};
    const int kind = stage.stageConceptType;
    if (board == tower && kind != boss)
        return "dgicon_03";
    // The map and the key must be chosen by the same test, because one map is keyed by board and
    // the other by kind.
    const auto& icons = kind == boss ? bosses : others;
    const auto icon = icons.find(kind == boss ? board : kind);
    return icon == icons.end() ? dungeonStageTypeAllDataTable.find(stage.stageTypeIndex).stageConceptIcon
                               : icon->second;
}

const LayoutClasses stageInfoClass{classOf<HVDGStageInfoPrefab>};

void HVDGStageInfoPrefab::describe(Class<HVDGStageInfoPrefab> c)
{
    using T = HVDGStageInfoPrefab;
    c.fields<&T::intoReadyGroup, &T::failGroup, &T::accidentGroup, &T::delayGroup, &T::levelCutGroup, &T::playGroup,
             &T::completeGroup>();
    c.field<&T::needCashLabel>("cashLabelPosition/needCashLabel");
    c.fields<&T::levelCutLabel, &T::playTimeGage, &T::playTimeLabel, &T::delayTimeGage, &T::delayTimeLabel,
             &T::intoReadySprite, &T::intoReadyLabel, &T::readyTitle, &T::readyTimeLabel, &T::readySprite,
             &T::completeBtn, &T::couponBtn, &T::cashLabelPosition, &T::freeLabelObj>();
    c.click("readyBtn", &T::ReadyBtnClick).click("completeBtn", &T::CompleteBtnClick);
    c.click("couponBtn", &T::CouponBtnClick).lesson();
}

// How the stage stands

void HVDGStageInfoPrefab::SetDgStageInfoType(e_StagePlay play, int board, const s_DungeonStageData& stage,
                                             bool isRequire)
{
    using enum e_StagePlay;
    // An accident keeps the play group, so the time stays in view beside it. Helped looks just
    // like Playing. States without a case, Succeeded among them, show nothing here.
    switch (play)
    {
    case Delay:
        return ShowOnly({delayGroup});
    case Ready:
        return ShowReady(board, stage, isRequire);
    case Playing:
    case Helped:
        return ShowOnly({playGroup});
    case Accident:
        return ShowOnly({playGroup, accidentGroup});
    case Failed:
        return ShowOnly({failGroup});
    default:
        return HideInfo();
    }
}

// An empty list hides everything. A new group that depends on the state must be added to the list
// below, or it would stay lit when the state changes. completeGroup is not in that list because
// EnableCompleteGroup does more than switch it.
void HVDGStageInfoPrefab::ShowOnly(std::initializer_list<Ref<Object>> groups)
{
    for (const auto& group : {intoReadyGroup, failGroup, accidentGroup, delayGroup, levelCutGroup, playGroup})
        group->setActive(std::ranges::find(groups, group) != groups.end());
    EnableCompleteGroup(false);
}

void HVDGStageInfoPrefab::HideInfo()
{
    ShowOnly({});
}

void HVDGStageInfoPrefab::SetLevelCutLabel(const std::string& cutLevel)
{
    ShowOnly({levelCutGroup});
    levelCutLabel->text = cutLevel;
}

void HVDGStageInfoPrefab::ShowReady(int board, const s_DungeonStageData& stage, bool isRequire)
{
    constexpr int ready = 654, leastWidth = 230, margin = 50;
    ShowOnly({intoReadyGroup});
    intoReadySprite->spriteName = isRequire ? "icon_bubble_yellow" : "icon_bubble_red";
    intoReadyLabel->text = isRequire ? formatText("{0} {1}", stage.stageTitle, Text(ready)) : Text(ready);
    // The bubble is measured after its text is set and never gets narrower than 230. A text 150
    // wide leaves it at 230, one 200 wide makes it 250.
    intoReadySprite->width = std::max(leastWidth, int(intoReadyLabel->printedSize().x) + margin);
    readyTitle->text = stage.stageTitle;
    readyTimeLabel->text = IntSecondToTimeLabel_HMS_V2(stage.stageTime);
    readySprite->spriteName = ConceptIcon(board, stage);
}

// The gauge value goes to the slider as it is, so the caller decides whether it fills or empties.
void HVDGStageInfoPrefab::PlayTimeLabelUpdate(const std::string& time, float gauge)
{
    playTimeLabel->text = time;
    playTimeGage->setValue(gauge);
}

void HVDGStageInfoPrefab::DelayTimeLabelUpdate(const std::string& time, float gauge)
{
    delayTimeLabel->text = time;
    delayTimeGage->setValue(gauge);
}

// To end the way at once

void HVDGStageInfoPrefab::EnableCompleteGroup(bool shown)
{
    constexpr vec3 alone(0, -20, 0), belowCoupon(0, -110, 0);
    completeGroup->setActive(shown);
    // When hiding, the coupon and the position don't matter. They are worked out anew each time
    // the group is shown.
    if (!shown)
        return;
    couponBtn->Offer(UserDataManager::Instance()->GetTimeCoupon(eCouponItem::ADV_TIME).couponIndex);
    // Offer has to run first, since the place of the button depends on whether the coupon button
    // is active. With a coupon it moves down from -20 to -110.
    completeBtn->object().setPosition(couponBtn->object().activeSelf() ? belowCoupon : alone);
}

// This sets only the price and doesn't open the group. In a tutorial the price row gives way to
// the label that says it is free.
void HVDGStageInfoPrefab::CompleteGroupCashCount(int cash)
{
    const bool isFree = TutorialManager::Instance()->TutorialState();
    needCashLabel->text = toText(cash);
    cashLabelPosition->SetChildCenterPosition(true);
    cashLabelPosition->object().setActive(!isFree);
    freeLabelObj->setActive(isFree);
}

void HVDGStageInfoPrefab::CompleteBtnClick()
{
    PlayClick();
    couponBtn->Ask(false);
    // The callback is called without a test, and an empty std::function throws. The owner must set
    // it before the button can be touched. The same holds for the other two callbacks.
    CompleteBtnCallback();
}

void HVDGStageInfoPrefab::CouponBtnClick()
{
    PlayClick();
    if (couponBtn->Press())
        CouponBtnCallback(couponBtn->coupon);
}

void HVDGStageInfoPrefab::ReadyBtnClick()
{
    const auto dungeons = DungeonManager::Instance();
    // The touch is dropped while a stage is moving or a chest is open, so that no party is chosen
    // in the middle of either.
    if (!dungeons->stageMoveAni && !dungeons->rewardBoxOpen)
        ReadyBtnCallback();
}

} // namespace quillhaven

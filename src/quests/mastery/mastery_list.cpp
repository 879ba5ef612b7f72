/*
 * Fills the list of buildings that can learn. MasteryScroll fetches and sorts the units of a kind
 * and gives them to its rows; a MasteryItem draws grade, costs and button afresh from its unit,
 * and its MasteryReward parts show what the grades bring. Clicks go up to the UIMastery above,
 * which does the learning and then runs the row's MasteryGaugeUp.
 */
#include "quests/mastery/mastery_list.h"

#include <algorithm>

#include "buildings/upgrades/upgrade_costs.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "quests/mastery/mastery.h"
#include "quests/mastery/ui_mastery.h"
#include "quests/power_up_effect.h"
#include "quests/quest_tables.h"
#include "town/units/field_unit_manager.h"
#include "ui/localization_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum // texts
{
    OpensAt = 1361,
    Free = 1745,
};

// How much of the grade they know.
float LearntShare(const FieldUnit& unit)
{
    // Steps count from 1, so one less has been learnt: at step 3 of 5 the share is 0.4. Without a
    // grade left the gauge is full.
    const auto* grade = GradeOfMastery(unit);
    return grade ? float(unit.masteryDetailStep - 1) / float(grade->masteryNeedMtrlStepDataList.size()) : 1;
}

bool IsLocked(const FieldUnit& unit)
{
    return UserDataManager::Instance()->UserLevel() < masteryDataAllData.find(unit.unit_index).masteryLevel;
}

} // namespace

const LayoutClasses masteryListClasses{classOf<MasteryScroll>, classOf<MasteryItem>, classOf<MasteryReward>};

// --- A reward

void MasteryReward::describe(Class<MasteryReward> c)
{
    using T = MasteryReward;
    c.fields<&T::rewardIcon, &T::rewardAmount, &T::checkSprite>();
}

void MasteryReward::on_create()
{
    object().get<Button>()->onClick = {callOf(this, &MasteryReward::Click)};
}

void MasteryReward::Show(int type, int amount, bool isLearnt)
{
    constexpr int experience = 1;
    mastery_reward_type = type;
    mastery_reward_amount = amount;
    // Type 1 is experience; other types share one picture.
    rewardIcon->spriteName = type == experience ? "category_exp" : "academy_produce";
    rewardIcon->shade = isLearnt ? 1 : 0.5f;
    rewardAmount->text = "+" + std::to_string(amount);
    checkSprite->setActive(isLearnt);
}

void MasteryReward::Click()
{
    // Passes its own object along, so that the screen can place the tooltip by it and notice a
    // second click on the same reward.
    object().getAbove<UIMastery>()->ClickMasteryInfo(object(), mastery_reward_type, mastery_reward_amount);
}

// --- A row

void MasteryItem::describe(Class<MasteryItem> c)
{
    using T = MasteryItem;
    c.fields<&T::itemTexture, &T::unitName, &T::academyRank, &T::academyRankLabel, &T::mtrlCount, &T::masteryGoldLabel,
             &T::lockMentLabel, &T::completeSprite, &T::masteryArrow, &T::costs, &T::gaugeSlider, &T::upgradeButton>();
    // Three places each. The loops over them hide those that have no entry.
    c.field<&T::rewards>("rewards", 3).field<&T::needMtrl>("costs", 3);
    c.click("upgradeButton", &T::UpgradeClick);
}

void MasteryItem::itemSet(const FieldUnitPtr& unit, int place)
{
    constexpr int pictureSize = 170;
    // Kept before anything is drawn: the Show methods read them, and MasteryUpgradeItemReset
    // passes them in again.
    fieldUnit = unit;
    masteryItemIndex = place;
    ShowBuildingPicture(*itemTexture, unit->_unit_DB().model_name, pictureSize);
    unitName->text = unit->_unit_DB().name;
    ShowGrade();
    ShowCosts();
    ShowButton();
}

void MasteryItem::ShowGrade()
{
    const auto* grade = GradeOfMastery(*fieldUnit);
    academyRank->setActive(fieldUnit->masteryLevel > 0);
    academyRankLabel->text = std::to_string(fieldUnit->masteryLevel);
    gaugeSlider->setValue(LearntShare(*fieldUnit));
    // Steps learnt out of those in the grade, so step 3 of 5 reads "2/5".
    mtrlCount->text = grade ? std::to_string(fieldUnit->masteryDetailStep - 1) + "/" +
                                  std::to_string(grade->masteryNeedMtrlStepDataList.size())
                            : "MAX";
    // Reward i belongs to grade i and counts as learnt once the level is above it: at level 2,
    // rewards 0 and 1 are marked and reward 2 is not.
    const auto& brought = masteryDataAllData.find(fieldUnit->unit_index).masteryRewardDataList;
    for (size_t i = 0; i < rewards.size(); ++i)
    {
        rewards[i]->object().setActive(i < brought.size());
        if (i < brought.size())
            rewards[i]->Show(brought[i].mastery_reward_type, brought[i].mastery_reward_amount,
                             int(i) < fieldUnit->masteryLevel);
    }
}

void MasteryItem::ShowCosts()
{
    NeededItems needs = CostsOfMastery(*fieldUnit);
    // Gold is shown on the upgrade button, so it gets no place among the materials.
    std::erase_if(needs, [](const s_NeedItemData& need) { return need.index == HVCashPopupItem::gold; });
    for (size_t i = 0; i < needMtrl.size(); ++i)
    {
        needMtrl[i]->object().setActive(i < needs.size());
        if (i >= needs.size())
            continue;
        needMtrl[i]->SetItem(needs[i]);
        needMtrl[i]->MtrlCountLabelSet(needs[i], HeldOf(needs[i]));
    }
}

void MasteryItem::ShowButton()
{
    // An empty list means that all is learnt; that, not the level, shows the complete mark.
    const NeededItems needs = CostsOfMastery(*fieldUnit);
    // A lesson makes just the first row free, and that row counts as covered whatever the player
    // holds.
    const bool isTaught = IsLed() && masteryItemIndex == 0;
    const bool isLocked = IsLocked(*fieldUnit), isOpen = !needs.empty() && !isLocked;
    const bool isCovered = isOpen && (isTaught || MissingOf(needs).empty());
    completeSprite->setActive(needs.empty());
    costs->setActive(isOpen);
    upgradeButton->object().setActive(isOpen);
    upgradeButton->object().get<Sprite>()->spriteName = isCovered ? "button_green" : "button_grey";
    masteryArrow->setActive(isCovered);
    // isOpen implies that needs has entries, and the first of them is the gold. A locked or
    // completed row shows no price.
    masteryGoldLabel->text = isTaught ? Text(Free) : isOpen ? toText(needs.front().value) : "";
    lockMentLabel->object().setActive(isLocked);
    lockMentLabel->text = Text(OpensAt, masteryDataAllData.find(fieldUnit->unit_index).masteryLevel);
}

void MasteryItem::UpgradeClick()
{
    object().getAbove<UIMastery>()->MasteryButtonClick(*this);
}

Sequence MasteryItem::MasteryGaugeUp(bool isGradeLearnt)
{
    constexpr double speed = 0.6; // gauges a second
    // The step is already learnt when this runs. After a whole grade LearntShare speaks of the
    // next grade, where the share starts over, so the gauge is filled to 1 instead.
    const float full = isGradeLearnt ? 1 : LearntShare(*fieldUnit);
    masteryArrow->setActive(false);
    while (gaugeSlider->value() < full)
    {
        co_await nextFrame();
        // Going from 0.4 to 0.6 takes about a third of a second. The minimum keeps the last frame
        // from overshooting, so that the loop ends exactly at the share.
        gaugeSlider->setValue(std::min(full, gaugeSlider->value() + float(speed * Time::frame)));
    }
    if (!isGradeLearnt)
        co_return;
    const PowerUpWay way{.glow = gaugeSlider->object(), .star = gaugeSlider->object(), .target = itemTexture->object()};
    const auto arrive = [] {};
    // Awaited, so whoever waits for the gauge also waits for the star.
    co_await PowerUpEffect(cur_EffectCtrl, way, arrive);
}

// --- The list

void MasteryScroll::describe(Class<MasteryScroll> c)
{
    c.base<VKScroll>();
}

void MasteryScroll::StartMasteryScroll(int unit_att_type)
{
    masteryFieldUnitList = FieldUnitManager::Instance()->FieldUnitProductList(unit_att_type);
    // False sorts before true, so units with a grade left come first, and within both groups
    // sortNum decides. A finished unit with sortNum 1 stands after an unfinished one with sortNum
    // 9. Equal ones keep their order.
    std::ranges::stable_sort(masteryFieldUnitList, {}, [](const FieldUnitPtr& unit) {
        return std::pair(!GradeOfMastery(*unit), masteryDataAllData.find(unit->unit_index).sortNum);
    });
    ShowRows(int(masteryFieldUnitList.size()));
}

void MasteryScroll::itemCustom(Object& row, int index)
{
    // The sign of the index is dropped: rows 2 and -2 both show place 2. A row past the end is
    // left as it was.
    const auto place = size_t(std::abs(index));
    if (place < masteryFieldUnitList.size())
        row.get<MasteryItem>()->itemSet(masteryFieldUnitList[place], int(place));
}

} // namespace quillhaven

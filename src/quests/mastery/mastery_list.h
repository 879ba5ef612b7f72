// Kinds of buildings whose workers can learn, a row each.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "heroes/flying_effect.h"
#include "town/units/field_unit.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class HVCashPopupItem;
struct s_MasteryData;

// What all buildings of the kind bring once a grade is learnt.
class MasteryReward : public Component
{
public:
    void Show(int type, int amount, bool isLearnt);

    void on_create() override;

    static void describe(Class<MasteryReward>);

private:
    void Click(); // tells what it is

    Ref<Sprite> rewardIcon;
    Ref<Label> rewardAmount;
    Ref<Object> checkSprite;
    int mastery_reward_type = 0, mastery_reward_amount = 0;
};

class MasteryItem : public Component
{
public:
    void itemSet(const FieldUnitPtr&, int place);
    void MasteryUpgradeItemReset() { itemSet(fieldUnit, masteryItemIndex); }
    void UpgradeClick();

    // From the share of the grade that was learnt before to the present one. After a whole grade a star flies to the
    // building.
    Sequence MasteryGaugeUp(bool isGradeLearnt);

    FieldUnitPtr fieldUnit;
    int masteryItemIndex = 0; // its place in the list

    static void describe(Class<MasteryItem>);

private:
    void ShowGrade();
    void ShowCosts();
    void ShowButton();

    Ref<Sprite> itemTexture;
    Ref<Label> unitName, academyRankLabel, mtrlCount, masteryGoldLabel, lockMentLabel;
    Ref<Object> academyRank, completeSprite, masteryArrow, costs;
    Ref<Slider> gaugeSlider;
    Ref<Button> upgradeButton;
    std::vector<Ref<MasteryReward>> rewards;
    std::vector<Ref<HVCashPopupItem>> needMtrl;
    s_EffectCtrlData cur_EffectCtrl;
};

class MasteryScroll : public VKScroll
{
public:
    void StartMasteryScroll(int unit_att_type); // those that know all come last
    bool IsEmpty() const { return masteryFieldUnitList.empty(); }
    bool IsInView() const { return masteryFieldUnitList.size() < 3; } // all of it

    static void describe(Class<MasteryScroll>);

private:
    void itemCustom(Object& row, int index) override;

    std::vector<FieldUnitPtr> masteryFieldUnitList;
};

} // namespace quillhaven

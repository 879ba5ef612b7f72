// An animal has risen to its next rank: it stands there in its new looks, and then follows, bit by bit, what is new.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "town/units/field_unit.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class AnimalMealReward;
class AnimalStage;

class UIPanelAnimalUpgradeComplete : public HVUIPanelInterface
{
public:
    void StartUIPanelAnimalUpgradePopup(const FieldUnitPtr& house);

    void ExitBtnClick() override;
    void SystemCloseCall() override {}

    static void describe(Class<UIPanelAnimalUpgradeComplete>);

private:
    Sequence StartCompleteAni(int rank);
    void StarAni(int rank);

    FieldUnitPtr fieldUnit = std::make_shared<FieldUnit>();
    Ref<AnimalStage> stage;
    Ref<Button> okBtn;
    Ref<Label> uAnimalName, uFriendShipBeforeMaxLevel, uFriendShipAfterMaxLevel;
    Ref<AnimalMealReward> mealBefore, mealAfter;
    std::vector<Ref<Object>> starObj, foodRewardObjs, foodFriendShipObjs;
};

} // namespace quillhaven

// How far a construction, an upgrade or a change of clothes has come, shown over its building. The gauge goes once that
// is done.
#pragma once

#include "core/game.h"
#include "core/state_manager.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class UnitGauge : public Component
{
public:
    void StartBuildingGauge(const FieldUnitPtr&);
    void UpdateBuildingGauge(const FieldUnitPtr&); // goes on

    // These take a moment, behind a curtain.
    void StartUpgradeGauge(const FieldUnitPtr&);
    void StartSkinGauge(const FieldUnitPtr&);           // of the castle,
    void StartAdditionalSkinGauge(const FieldUnitPtr&); // and of what changes with it
    void StartTownSkinGauge(const FieldUnitPtr&);

    void on_update() override { (this->*GuageUpdate)(); }

    static void describe(Class<UnitGauge>);

private:
    using Step = void (UnitGauge::*)();

    void FollowBuilding(const FieldUnitPtr&);
    void ProgressBuildingGauge();
    void StartChange(const FieldUnitPtr&, int text, Step whenChanged);
    void ProgressChange();
    void ShowProgress(Duration left, double total);

    void EndUpgrade();
    void EndCastleSkin();
    void EndAdditionalSkin();
    void EndTownSkin();

    FieldUnitPtr _fieldUnit;
    Ref<Label> mGaugeBarLabel;
    Ref<Slider> gaugeSlider;
    Step GuageUpdate = &UnitGauge::ProgressBuildingGauge;
    Step whenChanged = nullptr;
    Instant upgradeCompletTime;
    Hold covered;
};

Ref<UnitGauge> GaugeOver(const FieldUnitPtr&); // a new one; null when it has no layout

} // namespace quillhaven

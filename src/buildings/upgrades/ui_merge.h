// A manor grows by the houses that it takes in. Their people live on in it.
#pragma once

#include "buildings/upgrades/upgrade_screen.h"

namespace quillhaven
{

class UIMerge : public UpgradeScreen
{
public:
    void UIMergeStart(const FieldUnitPtr&, bool zoom);
    void UpgragePopupAlert(); // asks whether the house may go, and shows which one
    void LookBack() { LookAt(*fieldUnit); }
    void UpgradeBtnClick() override { UpgragePopupAlert(); }
    void GuideBtnClick();

    static void describe(Class<UIMerge>);

private:
    FieldUnitPtr House() const; // that it would take in; none, or none that is idle
    void LookAt(const FieldUnit&);
    void ShowPeople();
    bool CanBeRaised() const override { return UpgradeScreen::CanBeRaised() && House(); }
    void Raise(const s_UpgradeData& next) override;

    Ref<Label> mainTitle, titleBuildLv, beforePeople, afterPeople;
    Ref<Object> levelUpMark, maxLevelLabel, mergeLabel;
};

} // namespace quillhaven

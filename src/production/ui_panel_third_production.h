// The kitchen and its like: recipes that are cooked slot by slot.
// The feature itself is still to come.
#pragma once

#include "buildings/ui_build_level_up_popup.h"

namespace quillhaven
{

class UIPanelThirdProductionScript : public Component
{
public:
    FieldUnitPtr fieldUnit;
    s_ThirdProductMakeMaterialData productLeftItem; // how it makes the chosen product

    void StartUIPanelThirdProduction(const FieldUnitPtr& kitchen, bool /*greets*/) { fieldUnit = kitchen; }
    void OpenHeroList();             // to choose who runs it
    void FieldUnitUpgradeComplete(); // a recipe is learnt

    static void describe(Class<UIPanelThirdProductionScript>);
};

} // namespace quillhaven

#include "production/ui_panel_third_production.h"

#include "ui/open_screen.h"

namespace quillhaven
{

void UIPanelThirdProductionScript::describe(Class<UIPanelThirdProductionScript> c)
{
    c.method("FieldUnitUpgradeComplete", &UIPanelThirdProductionScript::FieldUnitUpgradeComplete);
}

void UIPanelThirdProductionScript::FieldUnitUpgradeComplete()
{
    if (fieldUnit)
        OpenScreen<UIBuildLevelUpPopup>(e_UiPanel_BuildLevelUp)->UIBuildLevelUpPopupStart(fieldUnit, productLeftItem);
}

} // namespace quillhaven

/*
 * Opens the hero list or the level-up popup for the workshop kept in fieldUnit.
 * FieldUnitUpgradeComplete is registered by name as well, and opens nothing while no workshop is
 * set.
 */
#include "production/ui_panel_third_production.h"

#include "production/ui_popup_v3_hero_scroll.h"
#include "ui/open_screen.h"

namespace quillhaven
{

void UIPanelThirdProductionScript::describe(Class<UIPanelThirdProductionScript> c)
{
    c.method("FieldUnitUpgradeComplete", &UIPanelThirdProductionScript::FieldUnitUpgradeComplete);
}

void UIPanelThirdProductionScript::OpenHeroList()
{
    OpenScreen<UIPopupV3HeroScroll>(e_UiPanel_PopupV3HeroScroll)->V3HeroScrollStart(fieldUnit);
}

void UIPanelThirdProductionScript::FieldUnitUpgradeComplete()
{
    if (fieldUnit)
        OpenScreen<UIBuildLevelUpPopup>(e_UiPanel_BuildLevelUp)->UIBuildLevelUpPopupStart(fieldUnit, productLeftItem);
}

} // namespace quillhaven

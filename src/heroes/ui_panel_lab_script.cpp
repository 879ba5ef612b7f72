/*
 * Opens the list of heroes for a lab when the tutorial lets the tap through.
 */
#include "heroes/ui_panel_lab_script.h"

#include "production/ui_popup_v3_hero_scroll.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"

namespace quillhaven
{

void UIPanelLabScript::describe(Class<UIPanelLabScript> c)
{
    c.method("OpenHeroListSelect", &UIPanelLabScript::OpenHeroListSelect);
}

void UIPanelLabScript::OpenHeroListSelect()
{
    const auto tutorial = TutorialManager::Instance();
    if (!tutorial->TutorialPassByValue("OpenHeroList"))
        return;
    // StartUIPanelLab must have run before, as fieldUnit tells the list which lab it is for.
    OpenScreen<UIPopupLabHeroScroll>(e_UiPanel_PopupLabHeroScroll)->LabHeroScrollStart(fieldUnit);
    tutorial->TutorialNextStep("OpenHeroList");
}

} // namespace quillhaven

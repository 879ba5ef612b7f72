/*
 * Closes the windows about a place in the town and passes their buttons on to fog, building and
 * castle upgrade. Closing usually means two things together: the selection in FieldInputManager is
 * cleared and the window's object is switched off. The ways that go on to something else, such as
 * buying, hide the window but leave the selection, as the next step needs it.
 */
#include "town/editing/ui_info.h"

#include "buildings/castle/ui_castle_upgrade.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/field_map_manager.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"

namespace quillhaven
{

const LayoutClasses infoClasses{classOf<UIinfo>, classOf<UIinfo2>};

void UIinfo::describe(Class<UIinfo> c)
{
    c.methods<&UIinfo::UIExit, &UIinfo::ProductExit, &UIinfo::ArchivePeriodExit, &UIinfo::ArchiveNormalExit,
              &UIinfo::HeroBuyUIExit, &UIinfo::UIUpgrade_Castle, &UIinfo::UIBuy, &UIinfo::UIBuy_Gold,
              &UIinfo::UIBuy_Cash>();
}

void UIinfo2::describe(Class<UIinfo2> c)
{
    c.method<&UIinfo2::UIExit>();
}

void UIinfo::UIExit()
{
    // A full exit does more than ArchiveNormalExit: it also has the road icons checked and sets
    // the main screen's alpha to 1.
    FieldUnitManager::Instance()->FieldUnitNoRoadIconCheck();
    ArchiveNormalExit();
    UiManager::Instance()->CloseUiPanelGameObj(object()); // if it was opened as a screen
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(1, false);
}

void UIinfo::ArchiveNormalExit()
{
    FieldInputManager::Instance()->Clean_SelectObject();
    object().setActive(false);
}

void UIinfo::ProductExit()
{
    UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_Product);
}

void UIinfo::UIBuy()
{
    const auto input = FieldInputManager::Instance();
    BuyFog(false);
    // Looked at only after the fog call. If something is still selected by then, its build window
    // opens; otherwise buying ends here.
    if (input->selectObj.selectObject)
        input->OpenUnitBuildUI();
}

void UIinfo::BuyFog(bool withCash)
{
    object().setActive(false);
    FieldMapManager::Instance()->fieldFogData.DoFogUnlock(withCash);
}

void UIinfo::UIUpgrade_Castle()
{
    object().setActive(false);
    // The upgrade screen opens only if the camera could move to the castle and select it.
    if (FieldInputManager::Instance()->MoveToCameraAndSelect_UnitObject(FIELD_CASTLE))
        OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE),
                                                            false, -1);
}

void UIinfo2::UIExit()
{
    FieldInputManager::Instance()->Clean_SelectObject();
    object().setActive(false);
}

} // namespace quillhaven

// The player takes a picture of the town: all that lies over it goes, and the camera may stand farther away.
#include "core/state_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/ui_field_edit.h"
#include "town/units/field_unit_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void FieldInputManager::SelectUnitObjectScreenShot()
{
    Clean_SelectObject();
    CoverForScreenShot(true);
    UIFieldEdit::Instance()->ActiveFieldEditForScreenShot();
}

void FieldInputManager::Close_EditUI_OK_ScreenShot()
{
    Close_EditUI_CANCEL_ScreenShot();
    UiManager::Instance()->GetUiMainScript()->ScreenShotMake();
}

void FieldInputManager::Close_EditUI_CANCEL_ScreenShot()
{
    CoverForScreenShot(false);
    UIFieldEdit::Instance()->HideFieldEdit();
}

void FieldInputManager::CoverForScreenShot(bool takesPicture)
{
    const auto state = StateManager::Instance();
    const auto units = FieldUnitManager::Instance();
    state->activeScreenShotState = state->activeCastleEditState = takesPicture;
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(takesPicture ? 0 : 1, false);
    takesPicture ? units->FieldUnitBalloonRemove() : units->FieldUnitBalloonActive();
    SetScreenShotDist();
}

} // namespace quillhaven

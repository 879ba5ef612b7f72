/*
 * Moves the camera to an object and waits there, calling back at half of the time and at its end,
 * then closes the panel.
 */
#include "services/options/ui_panel_focus_obj_script.h"

#include "town/scenes/town_camera.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelFocusObjScript> focusObjScreen{e_UiPanel_FocusObj, "UIPanelFocusObj"};

void UIPanelFocusObjScript::StartUIPanelFocusObjScript(Ref<Object> focusObj, float activeTime)
{
    FieldCamMoveToTarget(focusObj);
    restart(focusing, Focus(activeTime));
}

Sequence UIPanelFocusObjScript::Focus(float activeTime)
{
    co_await seconds(activeTime / 2);
    if (CenterTimeCallBack)
        CenterTimeCallBack();
    co_await seconds(activeTime / 2);
    if (EndTimeCallBack)
        EndTimeCallBack();
    ExitPanel();
}

void UIPanelFocusObjScript::ExitPanel()
{
    // Emptied so that the next opening does not call back whoever used the panel before.
    CenterTimeCallBack = EndTimeCallBack = nullptr;
    Close();
}

} // namespace quillhaven

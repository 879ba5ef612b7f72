/*
 * Plays a popup's opening and closing through UiManager, using the same tweens for both.
 */
#include "ui/popups/popup_motion.h"

#include "ui/ui_manager.h"

namespace quillhaven
{

const LayoutClasses popupMotionClass{classOf<PopupMotion>};

void PopupMotion::describe(Class<PopupMotion> c)
{
    c.fields<&PopupMotion::back, &PopupMotion::body>();
    // Bound by the name of the body, because the scale tween sits on the same part of the layout.
    c.field<&PopupMotion::bodyScale>("body");
}

void PopupMotion::Open()
{
    UiManager::Instance()->UIBackAni(back, false);
    UiManager::Instance()->UIMainAni(body, bodyScale, object(), false);
}

void PopupMotion::Close()
{
    UiManager::Instance()->UIBackAni(back, true);
    UiManager::Instance()->UIMainAni(body, bodyScale, object(), true);
}

} // namespace quillhaven

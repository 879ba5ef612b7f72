/*
 * Registers a popup on a shared alert layout and ties its two buttons to leaving it or to opening
 * the device's settings.
 */
#include "services/device/ui_panel_android_permission.h"

#include "engine/services.h"
#include "ui/open_screen.h"

namespace quillhaven
{

const GameScreen<UIPanelAndroidPermission> androidPermissionScreen{
    e_UiPanel_AndroidPermission, "UIPanelPopupAlert2", {.z = -3000}};

void UIPanelAndroidPermission::describe(Class<UIPanelAndroidPermission> c)
{
    using T = UIPanelAndroidPermission;
    c.click("gConfigBtn", &T::ConfigBtnClick).click("gCancelBtn", &T::ExitBtnClick);
}

Ref<UIPanelAndroidPermission> UIPanelAndroidPermission::Get()
{
    return OpenScreen<UIPanelAndroidPermission>();
}

void UIPanelAndroidPermission::ConfigBtnClick()
{
    // Does first what the cancel button does, so that the popup is dealt with before the settings
    // open.
    ExitBtnClick();
    services().permissions->openSettings();
}

} // namespace quillhaven

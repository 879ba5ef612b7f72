#include "services/device/ui_panel_android_permission.h"

#include "engine/services.h"
#include "ui/open_screen.h"

namespace quillhaven
{

const GameScreen<UIPanelAndroidPermission> androidPermissionScreen{e_UiPanel_AndroidPermission, "UIPanelPopupAlert2"};

void UIPanelAndroidPermission::describe(Class<UIPanelAndroidPermission> c)
{
    using T = UIPanelAndroidPermission;
    c.click("gConfigBtn", &T::ConfigBtnClick).click("gCancelBtn", &T::ExitBtnClick);
}

Ref<UIPanelAndroidPermission> UIPanelAndroidPermission::Get()
{
    const auto prompt = OpenScreen<UIPanelAndroidPermission>();
    prompt->StartUI();
    return prompt;
}

void UIPanelAndroidPermission::StartUI()
{
    object().setPosition({0, 0, -3000});
}

void UIPanelAndroidPermission::ConfigBtnClick()
{
    ExitBtnClick();
    services().permissions->openSettings();
}

} // namespace quillhaven

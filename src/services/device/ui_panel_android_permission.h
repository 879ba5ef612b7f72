// Asks the player to allow in the device's settings what the game may not do yet.
#pragma once

#include "engine/classes.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelAndroidPermission : public HVUIPanelInterface
{
public:
    static Ref<UIPanelAndroidPermission> Get();
    void ConfigBtnClick();
    void SystemCloseCall() override { Close(); }

    static void describe(Class<UIPanelAndroidPermission>);
};

} // namespace quillhaven

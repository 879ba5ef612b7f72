// The first scene: the developer's logo stands for a moment, while the services that need the whole run are started.
#pragma once

#include "core/singletons.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"

namespace quillhaven
{

class CMainLogo : public Component
{
public:
    Ref<Panel> panel_DevLogo;
    Ref<Label> greeting;
    // For developers: asks for a device and a notch to try before anything starts.
    bool gIsNotchTest = false;

    void on_create() override;
    void on_gui() override;

    static void describe(Class<CMainLogo>);

private:
    Sequence WaitForNotchTest();
    void GameStart();
    Sequence CheckAndroidPermission();
    Sequence SetLogoCompany();

    bool gIsNotchTestPassOn = false;
    std::string gTestDevice, gTestNotch, gTestMargin;
};

} // namespace quillhaven

// The picture that the player has taken of the town.
// Sharing it is still to come.
#pragma once

#include "engine/classes.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupScreenshot : public HVUIPanelInterface
{
public:
    void StartScreenShotShare(const TexturePtr& picture, const std::string& file);
    void ExitBtnClick();
    void AndroidBackBtnClick() override { ExitBtnClick(); }
    void SystemCloseCall() override { ExitBtnClick(); }

    static void describe(Class<UIPanelPopupScreenshot>);

private:
    Ref<TextureView> screenShot;
};

} // namespace quillhaven

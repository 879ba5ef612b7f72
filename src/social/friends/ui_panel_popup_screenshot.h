// The picture that the player has taken of the town: to be sent to friends, or kept.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupScreenshot : public HVUIPanelInterface
{
public:
    void StartScreenShotShare(const TexturePtr& picture, const std::string& file);
    void ShareBtnClick();
    void SaveBtnClick();

    static void describe(Class<UIPanelPopupScreenshot>);

private:
    Sequence Share();
    Sequence Save();
    void NativeCallBack(bool saved);

    std::string screenShotLocalURL; // the picture's file
    Ref<TextureView> screenShot;
    Ref<Button> shareBtn, saveBtn; // each rests while it is at work
};

} // namespace quillhaven

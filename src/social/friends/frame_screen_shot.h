// The frame in which a picture of the town is shared.
#pragma once

#include "engine/canvas.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class FrameScreenShot : public HVUIPanelInterface
{
public:
    void SetScreenShot(TexturePtr picture);

    void CloseUI();
    void AndroidBackBtnClick() override { CloseUI(); }
    void SystemCloseCall() override { CloseUI(); }

    static void describe(Class<FrameScreenShot>);

private:
    Ref<TextureView> screenShot;
};

} // namespace quillhaven

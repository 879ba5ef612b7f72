#include "social/friends/frame_screen_shot.h"

#include "ui/ui_manager.h"

namespace quillhaven
{

// As wide as the frame: what is too high for it lies behind the border.
void FrameScreenShot::SetScreenShot(TexturePtr picture)
{
    screenShot->height = screenShot->width * picture->height() / picture->width();
    screenShot->texture = std::move(picture);
}

void FrameScreenShot::CloseUI()
{
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

void FrameScreenShot::describe(Class<FrameScreenShot> c)
{
    c.field("screenShot", &FrameScreenShot::screenShot);
}

} // namespace quillhaven

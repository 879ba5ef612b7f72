#include "social/friends/ui_panel_popup_screenshot.h"

#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void UIPanelPopupScreenshot::describe(Class<UIPanelPopupScreenshot> c)
{
    c.field("screenShot", &UIPanelPopupScreenshot::screenShot);
    c.click("cancelBtn", &UIPanelPopupScreenshot::ExitBtnClick);
}

void UIPanelPopupScreenshot::StartScreenShotShare(const TexturePtr& picture, const std::string& /*file*/)
{
    constexpr int widest = 1260, highest = 709;
    screenShot->texture = picture;
    screenShot->width = widest;
    screenShot->height = picture->height() * widest / picture->width();
    if (screenShot->height <= highest)
        return;
    screenShot->width = picture->width() * highest / picture->height();
    screenShot->height = highest;
}

void UIPanelPopupScreenshot::ExitBtnClick()
{
    constexpr int click = 2;
    HVSoundManager::Instance()->StartSound(click);
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven

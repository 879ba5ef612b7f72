#include "social/friends/ui_panel_popup_screenshot.h"

#include "engine/device.h"
#include "engine/services.h"
#include "rewards/text_hud.h"
#include "social/friends/invitation.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

std::string Invitation()
{
    constexpr int look = 1742;
    return Text(look) + "\n\n" + StoreLink();
}

} // namespace

const GameScreen<UIPanelPopupScreenshot> popupScreenshotScreen{e_UiPanel_ScreenShotShare, "UIPanelPopupScreenshot"};

void UIPanelPopupScreenshot::describe(Class<UIPanelPopupScreenshot> c)
{
    using T = UIPanelPopupScreenshot;
    c.fields<&T::screenShot, &T::shareBtn, &T::saveBtn>();
    c.click("cancelBtn", &T::ExitBtnClick).click("shareBtn", &T::ShareBtnClick).click("saveBtn", &T::SaveBtnClick);
}

void UIPanelPopupScreenshot::StartScreenShotShare(const TexturePtr& picture, const std::string& file)
{
    constexpr int widest = 1260, highest = 709;
    screenShotLocalURL = file;
    screenShot->texture = picture;
    FitInto(*screenShot, widest, highest);
    for (const auto& button : {shareBtn, saveBtn})
        button->setEnabled(!file.empty()); // the disk may be full
}

void UIPanelPopupScreenshot::ShareBtnClick()
{
    PlayClick();
    if (shareBtn->enabled())
        start(Share());
}

Sequence UIPanelPopupScreenshot::Share()
{
    constexpr int subject = 1739;
    shareBtn->setEnabled(false);
    co_await frameEnd();
    services().share->picture(screenShotLocalURL, Invitation(), Text(subject));
    shareBtn->setEnabled(true);
}

void UIPanelPopupScreenshot::SaveBtnClick()
{
    PlayClick();
    if (saveBtn->enabled())
        start(Save());
}

Sequence UIPanelPopupScreenshot::Save()
{
    saveBtn->setEnabled(false);
    co_await frameEnd();
    services().gallery->save(screenShotLocalURL, device().productName,
                             callOf(this, &UIPanelPopupScreenshot::NativeCallBack));
    co_await seconds(2);
    saveBtn->setEnabled(true);
}

void UIPanelPopupScreenshot::NativeCallBack(bool saved)
{
    constexpr int isSaved = 2037;
    if (saved)
        UiTextHudMulti(screenShot->object(), Text(isSaved), {.depth = 5000});
}

} // namespace quillhaven

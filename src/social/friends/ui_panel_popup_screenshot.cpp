#include "social/friends/ui_panel_popup_screenshot.h"

#include <algorithm>
#include <filesystem>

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

constexpr int click = 2;

// The latest picture of the album has this name; an empty text where the device doesn't tell its place.
std::string CopyOf(const std::string& file)
{
    const auto name = std::filesystem::path(file).filename();
    const auto kept = services().gallery->pictures(device().productName).value_or(std::vector<std::string>());
    const auto copy = std::ranges::find(
        kept, name, [](const std::string& picture) { return std::filesystem::path(picture).filename(); });
    return copy == kept.end() ? "" : *copy;
}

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
    shareBtn->setEnabled(true);
    saveBtn->setEnabled(true);
}

void UIPanelPopupScreenshot::ShareBtnClick()
{
    HVSoundManager::Instance()->StartSound(click);
    if (shareBtn->enabled())
        start(Share());
}

Sequence UIPanelPopupScreenshot::Share()
{
    constexpr int subject = 1739;
    shareBtn->setEnabled(false);
    co_await frameEnd();
    services().share->picture(screenShotLocalURL, Invitation(), Text(subject));
    TellPlace(screenShotLocalURL);
    co_await seconds(2);
    shareBtn->setEnabled(true);
}

void UIPanelPopupScreenshot::SaveBtnClick()
{
    HVSoundManager::Instance()->StartSound(click);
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
    if (saved)
        TellPlace(CopyOf(screenShotLocalURL));
}

void UIPanelPopupScreenshot::TellPlace(const std::string& file)
{
    constexpr int isSaved = 2037, liesHere = 26012;
    constexpr float reads = 3;
    const std::string text = file.empty() ? Text(isSaved) : Text(liesHere, file);
    UiTextHudMulti(screenShot->object(), text, {.fontSize = 36, .stay = reads, .depth = 5000});
}

} // namespace quillhaven

/*
 * Gets one picture from the player: through the game's own gallery screen when the service hands
 * over a list of files, and through the device's picker otherwise. Both ways end in Picked, which
 * loads the file, keeps the texture and opens the editor. SetData then ties the editor's two
 * outcomes to the profile screen in userInfo.
 */
#include "services/device/image_video_pick_manager.h"

#include "engine/device.h"
#include "engine/services.h"
#include "services/device/ui_panel_gallery.h"
#include "social/profiles/ui_panel_photo.h"
#include "social/profiles/ui_panel_user_info.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/texture_tools.h"
#include "ui/ui_main.h"

namespace quillhaven
{

void ImageVideoPickManager::PickImage()
{
    constexpr int title = 54071;
    const auto picked = [self = Ref(this)](const std::string& file) { self->Picked(file); };
    if (const auto files = services().gallery->pictures(device().productName))
        OpenScreen<UIPanelGallery>()->StartGallery(*files, picked);
    else
        services().gallery->pick(Text(title), picked);
}

void ImageVideoPickManager::Picked(const std::string& file)
{
    constexpr int longest = 2048;
    // An empty name, like a picture that fails to load, leaves the earlier texture in place and
    // opens no editor.
    if (!file.empty())
        LoadPicture(file, longest, [self = Ref(this)](const TexturePtr& picture) {
            if (!picture)
                return;
            self->gImgTex = picture;
            self->SetData();
        });
}

void ImageVideoPickManager::SetData()
{
    if (const auto hud = UiManager::Instance()->GetUiMainScript())
        hud->UiPanelAlpha(0, false);
    const auto editor = OpenScreen<UIPanelPhoto>();
    editor->StartEditing();
    if (!userInfo)
        return;
    if (userInfo->charParent)
        userInfo->charParent->setActive(false);
    // A callback that the editor has already is kept, and only an empty one is filled.
    if (!editor->EditCompleteCallBack)
        editor->EditCompleteCallBack = callOf(userInfo, &UIPanelUserInfo::MyPhotoLoadOk);
    if (!editor->EditCancelCallBack)
        editor->EditCancelCallBack = callOf(userInfo, &UIPanelUserInfo::MyPhotoLoadCancel);
}

} // namespace quillhaven

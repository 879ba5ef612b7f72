#include "social/friends/frame_screen_shot.h"

#include "core/resolution_manager.h"
#include "social/friends/profile_pictures.h"
#include "ui/number_texts.h"
#include "ui/screen_list.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<FrameScreenShot> frameScreenShotScreen{e_UiPanel_FrameScreenShot, "UIPanelFrameScreenshot"};

void FrameScreenShot::describe(Class<FrameScreenShot> c)
{
    using T = FrameScreenShot;
    c.fields<&T::bannerObj, &T::bannerObj2, &T::logoTex, &T::border, &T::screenShot, &T::faceShot, &T::levelLabel,
             &T::nameLabel, &T::levelLabel2, &T::nameLabel2>();
}

void FrameScreenShot::on_create()
{
    ResolutionManager::Instance()->SetResPos(*bannerObj, false, false);
    ResolutionManager::Instance()->SetResPos(*logoTex, true, false);
}

// The picture has the proportions of the screen, and so has the frame.
void FrameScreenShot::SetScreenShot(TexturePtr picture)
{
    const vec2 size = ResolutionManager::Instance()->UINeedSizeVec();
    screenShot->width = border->width = int(size.x);
    screenShot->height = border->height = int(size.y);
    screenShot->texture = std::move(picture);
    Show(bannerObj);
}

void FrameScreenShot::SetLevelShot()
{
    Show(bannerObj2);
}

void FrameScreenShot::Show(const Ref<Object>& banner)
{
    const auto user = UserDataManager::Instance();
    bannerObj->setActive(banner == bannerObj);
    bannerObj2->setActive(banner == bannerObj2);
    screenShot->object().setActive(banner == bannerObj);
    faceShot->texture = GetProfileTexture(user->ProfileIndex(), user->UserGuid());
    levelLabel->text = levelLabel2->text = LevelText(user->UserLevel());
    nameLabel->text = nameLabel2->text = user->NickName();
}

} // namespace quillhaven

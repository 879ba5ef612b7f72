// The frame in which a picture of the town is shared: it tells whose town that is.
#pragma once

#include "engine/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class FrameScreenShot : public HVUIPanelInterface
{
public:
    void SetScreenShot(TexturePtr picture);
    void SetLevelShot(); // no picture, but the player's level

    void ExitBtnClick() override { Close(); }

    void on_create() override;

    static void describe(Class<FrameScreenShot>);

private:
    void Show(const Ref<Object>& banner);

    Ref<Object> bannerObj, bannerObj2, logoTex;
    Ref<Sprite> border;
    Ref<TextureView> screenShot, faceShot;
    Ref<Label> levelLabel, nameLabel, levelLabel2, nameLabel2;
};

} // namespace quillhaven

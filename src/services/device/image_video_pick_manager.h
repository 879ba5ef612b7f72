// Lets the player choose a picture of their own for their profile, and hands it to the editor.
#pragma once

#include "core/singletons.h"
#include "engine/canvas.h"

namespace quillhaven
{

class UIPanelUserInfo;

class ImageVideoPickManager : public HVSingleton<ImageVideoPickManager>
{
public:
    Ref<UIPanelUserInfo> userInfo; // who asks for it, and gets it

    void PickImage();

    const TexturePtr& ImgTex() const { return gImgTex; } // as picked, or as edited since
    void SetEditTexture(TexturePtr edited) { gImgTex = std::move(edited); }

private:
    void Picked(const std::string& file);
    void SetData();

    TexturePtr gImgTex;
};

} // namespace quillhaven

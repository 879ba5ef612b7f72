// The film that opens the game, where the game plays it itself.
#pragma once

#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelVideo : public HVUIPanelInterface
{
public:
    void StartVideo();
    void VideoEndCallback();

    void ExitBtnClick() override {} // it ends by itself

    static void describe(Class<UIPanelVideo>);

private:
    Ref<Sprite> videoTexture;
};

} // namespace quillhaven

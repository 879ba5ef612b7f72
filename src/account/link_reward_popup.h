// Offers a reward for linking Facebook.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupFacebook : public HVUIPanelInterface
{
public:
    void StartPopupFacebookReward();

    void DoNotLookBtnClick(); // never again
    void InterworkingBntClick();
    void SystemCloseCall() override { Close(); }

    static void describe(Class<UIPanelPopupFacebook>);

private:
    Ref<Label> titleLabel, rewardLabel, doNotLookLabel, interworkingLabel;
    Ref<TextureView> rewardTexture;
    Ref<Object> buttonGroup, doNotLookObj;
};

} // namespace quillhaven

// Explains what something needs, and how much of it is still missing.
// Who tells it, and the way to where the player finds it, are still to come.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIUserGuidePopup : public HVUIPanelInterface
{
public:
    void UIUserGuidePopupStart(int guideIndex, int needValue, int baseUIType = 0);
    void UIUserGuidePopupExit();
    void AndroidBackBtnClick() override { UIUserGuidePopupExit(); }
    void SystemCloseCall() override { UIUserGuidePopupExit(); }

    static void describe(Class<UIUserGuidePopup>);

private:
    Ref<Label> title, firstText, secondText, needLabel;
    Ref<Sprite> leftIcon;
};

void ShowUserGuide(int guideIndex, int needValue);

} // namespace quillhaven

// Tells that a season of missions against the clock has begun.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupTimeAttackSeasonStart : public HVUIPanelInterface
{
public:
    void SetPopupTimeAttackSeasonStart();
    void ExitBtnClick() override;                                           // somebody in the town tells how it works
    void SystemCloseCall() override { HVUIPanelInterface::ExitBtnClick(); } // who needs room to talk hears nobody else

    static void describe(Class<UIPanelPopupTimeAttackSeasonStart>);

private:
    Ref<Label> titleLabel, textLabel;
    Ref<TextureView> backTexture, iconTexture;
};

} // namespace quillhaven

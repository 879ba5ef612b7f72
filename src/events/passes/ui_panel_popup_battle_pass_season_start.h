// Greets a new season of the battle pass.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupBattlePassSeasonStart : public HVUIPanelInterface
{
public:
    void SetPopupBattlePassSeasonStart();

    static void describe(Class<UIPanelPopupBattlePassSeasonStart>);

private:
    void Close() override;

    Ref<TextureView> startTexture;
    Ref<Label> titleLabel, mentLabel;
};

void GreetPassSeason(); // if it is new to the player

} // namespace quillhaven

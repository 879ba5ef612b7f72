// An animal has grown fonder of the player.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelAnimalUpgradePopup : public HVUIPanelInterface
{
public:
    void StartUIPanelAnimalUpgradePopup(int house);
    void SystemCloseCall() override {}

    static void describe(Class<UIPanelAnimalUpgradePopup>);

private:
    Ref<Label> fAnimalName, fFriendShipLevel, fBeforeTime, fAfterTime;
    Ref<TextureView> fAnimalTexture;
};

} // namespace quillhaven

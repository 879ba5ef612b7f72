// Asks whether to leave the game. The character who will ask is still to come.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPopupGamePlayEndScript : public HVUIPanelInterface
{
public:
    void ZazevPlayEndPopup();

    void PopupConfirm();

    static void describe(Class<UIPopupGamePlayEndScript>);

private:
    Ref<Label> ContLabel;
};

} // namespace quillhaven

// Asks whether to leave the game.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPopupGamePlayEndScript : public HVUIPanelInterface
{
public:
    // Somebody of the town asks: devtools/exit/ui_popup_game_play_end_guest.cpp
    void ZazevPlayEndPopup(bool isDemonstration = false); // after a demonstration nothing of it is kept
    void PopupConfirm();

    static void describe(Class<UIPopupGamePlayEndScript>);

private:
    Ref<Object> heroModelFrame, bubble, confirmButton;
    Ref<Label> ContLabel;
    bool endsDemonstration = false;
};

} // namespace quillhaven

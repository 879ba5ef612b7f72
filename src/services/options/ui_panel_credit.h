// Who has made the game: the names rise past the player.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelCredit : public HVUIPanelInterface
{
public:
    void StartPanelCredit();

    static void describe(Class<UIPanelCredit>);

private:
    Ref<Label> creditText;
};

} // namespace quillhaven

// Sells for clovers what helps in a play.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelMiniGameStore : public HVUIPanelInterface
{
public:
    void StartUI() {} // with gCurrentMiniItemList
    void UpdateClover() {}
};

} // namespace quillhaven

// The animals' board.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelAnimalDungeon : public HVUIPanelInterface
{
public:
    void AdBtnCallback() {} // a video has brought a key
};

} // namespace quillhaven

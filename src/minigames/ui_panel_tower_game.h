// The game of the tower that grows floor by floor.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelTowerGame : public HVUIPanelInterface
{
public:
    void ServerViewBtnCallback() {} // a video has brought another try
};

} // namespace quillhaven

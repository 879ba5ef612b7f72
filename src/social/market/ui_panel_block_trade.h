// Trade by the load.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelBlockTrade : public HVUIPanelInterface
{
public:
    void StartUI() {}
};

} // namespace quillhaven

// Founds a guild, or changes how the player's own presents itself.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildMakeScript : public HVUIPanelInterface
{
public:
    void StartUIPanelGuildMake() {}
    void StartUIPanelGuildModify() {}
};

} // namespace quillhaven

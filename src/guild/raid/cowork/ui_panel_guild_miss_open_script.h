// Tells a player without a guild that others are at a race.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildMissOpenScript : public HVUIPanelInterface
{
public:
    void PopupGuildMissionOpen() {}
};

} // namespace quillhaven

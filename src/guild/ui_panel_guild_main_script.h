// The guild's hall: its name, its notice, and its floors.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildMainScript : public HVUIPanelInterface
{
public:
    void StartGuildMainPanel() {}
    void StartGuildMainPanelUpdate() {} // its settings have changed
    void Show_GuildMember() {}          // who belongs to it has changed
    void GuildFloorClick(Object& /*floor*/) {}
};

} // namespace quillhaven

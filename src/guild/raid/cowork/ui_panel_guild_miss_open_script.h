// Tells a player without a guild that others are at a race.
#pragma once

#include "engine/classes.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildMissOpenScript : public HVUIPanelInterface
{
public:
    void PopupGuildMissionOpen();
    void GuildMakeOpen(); // to the guilds

    static void describe(Class<UIPanelGuildMissOpenScript>);

private:
    Ref<Object> heroModelFrame;
};

} // namespace quillhaven

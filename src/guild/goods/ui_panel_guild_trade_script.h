// What members ask one another for.
#pragma once

#include "guild/guild_floor_h_prefab_script.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildTradeScript : public HVUIPanelInterface
{
public:
    void StartGuildTradePanel(Ref<GuildFloorHPrefabScript> /*opener*/) {}
};

} // namespace quillhaven

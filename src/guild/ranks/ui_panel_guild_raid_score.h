// What each member has done in the raid.
#pragma once

#include "guild/raid/guild_raids.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildRaidScore : public HVUIPanelInterface
{
public:
    void StartUI() {}
    void CallBackStartUI(std::vector<sGuildRaidScoreData>) {}
};

} // namespace quillhaven

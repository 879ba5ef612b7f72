// What a place in the raid is worth.
#pragma once

#include "guild/raid/guild_raids.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildRaidRewardInfo : public HVUIPanelInterface
{
public:
    void StartUI() {}
    void CallBackStartUI(std::vector<sGuildRaidRewardInfoData>) {}
};

} // namespace quillhaven

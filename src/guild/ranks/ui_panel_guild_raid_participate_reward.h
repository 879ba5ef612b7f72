// Rewards for taking part in the raid.
#pragma once

#include "guild/raid/guild_raids.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildRaidParticipateReward : public HVUIPanelInterface
{
public:
    void StartUI() {}
    void CallBackAcceptReward(const s_RewardItemData&) {}
};

} // namespace quillhaven

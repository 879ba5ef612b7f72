// What a place in the raid is worth.
#pragma once

#include "guild/raid/guild_raids.h"
#include "guild/ranks/guild_reward_rank.h"

namespace quillhaven
{

class UIPanelGuildRaidRewardInfo : public GuildKeysScreen
{
public:
    void StartUI();
    void CallBackStartUI(const std::vector<sGuildRaidRewardInfoData>& places);

    static void describe(Class<UIPanelGuildRaidRewardInfo> c) { c.base<GuildKeysScreen>(); }
};

} // namespace quillhaven

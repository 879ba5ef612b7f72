// What a place in the raid is worth.
#pragma once

#include "guild/ranks/guild_reward_rank.h"

namespace quillhaven
{

class UIPanelGuildRaidRewardInfo : public GuildKeysScreen
{
public:
    void StartUI();

    static void describe(Class<UIPanelGuildRaidRewardInfo> c) { c.base<GuildKeysScreen>(); }

private:
    Sequence CallBackStartUI();
};

} // namespace quillhaven

// What a place in the race is worth, and how much a member has to do for a share in it.
#pragma once

#include "guild/ranks/guild_reward_rank.h"

namespace quillhaven
{

class UIPanelGuildRewardScript : public GuildKeysScreen
{
public:
    void ShowRewardInfo();

    static void describe(Class<UIPanelGuildRewardScript>);

private:
    Sequence LoadPlaces(int league);
    void CallBackStartUI(int leastMissions, const std::vector<sGuildMissionRewardInfo>& places);

    Ref<Label> gMinimumMissionLabel;
};

} // namespace quillhaven

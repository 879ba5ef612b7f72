// What each member has done in the raid.
#pragma once

#include "guild/raid/guild_raids.h"
#include "guild/ranks/member_scores.h"

namespace quillhaven
{

class UIPanelGuildRaidScore : public MemberScoreScreen
{
public:
    void StartUI();
    void CallBackStartUI(const std::vector<sGuildRaidScoreData>&);

    static void describe(Class<UIPanelGuildRaidScore> c) { c.base<MemberScoreScreen>(); }
};

} // namespace quillhaven

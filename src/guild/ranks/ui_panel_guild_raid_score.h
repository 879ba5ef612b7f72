// What each member has done in the raid.
#pragma once

#include "guild/ranks/member_scores.h"

namespace quillhaven
{

class UIPanelGuildRaidScore : public MemberScoreScreen
{
public:
    void StartUI();

    static void describe(Class<UIPanelGuildRaidScore> c) { c.base<MemberScoreScreen>(); }

private:
    Sequence CallBackStartUI();
};

} // namespace quillhaven

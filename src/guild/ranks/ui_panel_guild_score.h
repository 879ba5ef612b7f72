// What each member has done in a league's race.
#pragma once

#include "guild/ranks/member_scores.h"

namespace quillhaven
{

class UIPanelGuildScore : public MemberScoreScreen
{
public:
    void StartUI(int guild, int league);

    static void describe(Class<UIPanelGuildScore> c) { c.base<MemberScoreScreen>(); }

private:
    Sequence Load(int guild, int league);

    Running loading;
};

} // namespace quillhaven

// What the server is asked about heroes.
#pragma once

#include <string_view>
#include <vector>

#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_GetMyHero(e_ServerPHPType, bool netLock = false); // those of the town that is shown
void DBSend_GetMyHeroCollect(e_ServerPHPType);

// One that is given to the player: in a conversation, whose line pays once, or as the one they chose of several.
struct HeroGift
{
    int kind = 0, grade = 1;
    int conversation = -1;
    bool isChosen = false;
};
void DBSend_GetBuyHeroEvent(e_ServerPHPType, const HeroGift&);
void MarkNewHero(int kind); // where the player will look for them

inline void DBSend_GetGachaData(e_ServerPHPType, const std::vector<int>& /*jobs*/, bool /*noPanel*/)
{}
inline void DBSend_ResetInnHeroBuyList(e_ServerPHPType, int /*resetType*/, bool /*fromEventObject*/)
{}
inline void DBSend_UnSetLabHero(e_ServerPHPType, int /*unitIndex*/, std::string_view /*unitGuid*/,
                                int /*heroUserIndex*/)
{}
inline void DBSend_UpdateNewMarkHero(e_ServerPHPType, int /*userIndex*/, int /*heroKind*/, bool /*onlyThis*/)
{}

extern const std::vector<ServerMode> heroModes;

} // namespace quillhaven

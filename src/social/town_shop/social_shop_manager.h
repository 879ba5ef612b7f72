// What the town's shops, order boards and mailbox do for others. Each method stands beside its feature, and so does
// what it knows: `My<NpcShop>()`, `My<OrderBoards>()`, `My<MailLists>()`, `My<GuestBookLists>()`,
// `My<SeasonalBuildings>()`.
#pragma once

#include <vector>

#include "core/singletons.h"

namespace quillhaven
{

class SocialShopManager : public NamedManager<SocialShopManager>
{
public:
    static constexpr const char* objectName = "SocialShopManager";

    void SocialShopTimerStart(); // once a second
    void SocialShopInit();       // the player leaves the game's world
    void ReloadData();           // or this town

    // The balloon over the town's shop shows or forgets one of NpcShop's marks. `reset`: only draws it anew.
    void ShowReadyNpcShopSet(int mark, int state, bool reset);
    int DragonAniKeySet() const; // a dragon who brings no other order, if there is one

    // Shows those of the marks (dragon, elephant, whale, daily mission, season pass) whose owners want more of the
    // material than the player holds.
    void SocialMarketNeedMtrlChk(int material, const std::vector<Ref<Object>>& marks);

    void CheckMainUIPostNew() const;
    void CheckMainUIGuestBookNew() const;
    void CheckMainUIProfileRedDot() const; // the same, but never takes the mark away

    void SeasonBuildChk(); // marks what is new in the open building shop
};

} // namespace quillhaven

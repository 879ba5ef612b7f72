// The inn, where heroes look for work.
// The feature itself is still to come.
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct s_RewardItemData;

class UIPanelHeroHotelScript : public Component
{
public:
    void StartHeroHotel(int /*hero*/) {} // -1: none in particular
    void StartHeroHotelServerCallback() {}
    void GachaServerCallBack(const std::vector<s_RewardItemData>&, int /*gachaMileage*/) {}
    void CallbackBuyHero(int /*heroUserIndex*/) {}
    void CallbackResetHeroList() {}
};

} // namespace quillhaven

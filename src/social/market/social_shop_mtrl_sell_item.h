// A slot of the player's own shop on the market.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class SocialShopMtrlSellItem : public Component
{
public:
    int slotIdex = 0; // from 1

    void itemAdd() {} // shows what is on sale there now
};

} // namespace quillhaven

// One item in the shop of the seasons, as its list shows it.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class SeasonShopItem : public Component
{
public:
    int itemBuyCount = 0; // how often the player has bought it
    Ref<TextureView> gTradeTexture;
};

} // namespace quillhaven

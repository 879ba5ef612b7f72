// Tells the player that gold or cash is short, and leads to the store.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPopupLackGoldCash : public Component
{
public:
    enum LACK_KIND
    {
        LACK_GOLD,
        LACK_CASH,
    };

    LACK_KIND lackKind = LACK_GOLD;

    void UIPopupLackGold() { lackKind = LACK_GOLD; }
    void UIPopupLackCash() { lackKind = LACK_CASH; }
};

} // namespace quillhaven

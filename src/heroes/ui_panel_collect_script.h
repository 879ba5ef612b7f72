// The book of the heroes that the player has met.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelCollectScript : public Component
{
public:
    void HeroCollectRewardNext() {} // shows the next reward, while there is one
};

} // namespace quillhaven

// The book of the heroes that the player has met.
// The feature itself is still to come.
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct s_RewardItemData;

class UIPanelCollectScript : public Component
{
public:
    void CollectServerCallBack(const std::vector<s_RewardItemData>&) {} // a page's reward has come
    void HeroCollectRewardNext() {}                                     // shows the next reward, while there is one
};

} // namespace quillhaven

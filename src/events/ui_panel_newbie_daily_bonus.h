// The gifts of the first days.
// The feature itself is still to come.
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/object.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_RewardItemData;

class UIPanelNewbieDailyBonus : public Component
{
public:
    void StartNewbieDailyBonus(const std::vector<s_RewardItemData>& /*days*/, int /*today*/, bool /*isGiven*/,
                               Instant /*reset*/, bool /*byPlayer*/)
    {}
};

} // namespace quillhaven

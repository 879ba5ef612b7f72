// The gift of the day, and those of the days to come.
// The feature itself is still to come.
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/object.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_RewardItemData;

class UIDailyBonus : public Component
{
public:
    void StartDailyBonus(const std::vector<s_RewardItemData>& /*days*/, const std::vector<s_RewardItemData>& /*bonus*/,
                         int /*today*/, bool /*isGiven*/, Instant /*reset*/, bool /*byPlayer*/)
    {}
};

} // namespace quillhaven

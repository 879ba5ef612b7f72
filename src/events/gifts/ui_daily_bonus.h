// The gift of the day, and those of the days to come.
// The feature itself is still to come.
#pragma once

#include <vector>

#include "engine/time_values.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct s_RewardItemData;

class UIDailyBonus : public HVUIPanelInterface
{
public:
    void StartDailyBonus(const std::vector<s_RewardItemData>& /*days*/, const std::vector<s_RewardItemData>& /*bonus*/,
                         int /*today*/, bool /*isGiven*/, Instant /*reset*/, bool /*byPlayer*/)
    {}
};

} // namespace quillhaven

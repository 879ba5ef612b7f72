// The gifts of the first days.
// The feature itself is still to come.
#pragma once

#include <vector>

#include "engine/time_values.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct s_RewardItemData;

class UIPanelNewbieDailyBonus : public HVUIPanelInterface
{
public:
    void StartNewbieDailyBonus(const std::vector<s_RewardItemData>& /*days*/, int /*today*/, bool /*isGiven*/,
                               Instant /*reset*/, bool /*byPlayer*/)
    {}
};

} // namespace quillhaven

// The gifts of the three-day event.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UITreeReward : public HVUIPanelInterface
{
public:
    void UITreeRewardStart(bool) {}
};

} // namespace quillhaven

// What a place in the race is worth.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildRewardScript : public HVUIPanelInterface
{
public:
    void ShowRewardInfo() {}
};

} // namespace quillhaven

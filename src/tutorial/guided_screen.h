// A screen in which the tutorial may hold the player, and hears when they leave.
#pragma once

#include <string_view>

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class GuidedScreen : public HVUIPanelInterface
{
public:
    void ExitBtnClick() override; // clicks, also where the tutorial holds the player

protected:
    // Closes it if the tutorial, which calls that `action`, lets the player.
    void Leave(std::string_view action = "ExitButton");
    void LeaveWithClick(std::string_view action = "ExitButton");
};

} // namespace quillhaven

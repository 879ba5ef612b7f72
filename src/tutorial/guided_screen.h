// A screen in which the tutorial may hold the player, and hears when they leave.
#pragma once

#include <string_view>

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class GuidedScreen : public HVUIPanelInterface
{
public:
    void ExitBtnClick() override; // clicks in any case

protected:
    static constexpr int click = 2;

    // Closes it if the tutorial, which calls that `action`, lets the player. Only then the sound is heard.
    void Leave(std::string_view action = "ExitButton", int sound = 0);
};

} // namespace quillhaven

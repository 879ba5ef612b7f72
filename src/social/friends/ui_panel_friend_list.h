// The player's friends.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelFriendList : public HVUIPanelInterface
{
public:
    void StartUIPanelFriendList() {}
    void SelectToggle(int /*tab*/) {}
};

} // namespace quillhaven

// The player's friends.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelFriendList : public Component
{
public:
    void StartUIPanelFriendList() {}
};

} // namespace quillhaven

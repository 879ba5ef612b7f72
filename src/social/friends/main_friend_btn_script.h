// The HUD's button that leads to the friends.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class MainFriendBtnScript : public Component
{
public:
    void FriendBtnClick();
    void EnableAlramDot(bool) {} // somebody waits for a visit
    void ShowAlram(bool) {}      // and says so

    static void describe(Class<MainFriendBtnScript>);
};

} // namespace quillhaven

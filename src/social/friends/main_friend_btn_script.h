// The HUD's button that leads to the friends. It tells when somebody waits for a visit.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "user/records/friend_data.h"

namespace quillhaven
{

class MainFriendBtnScript : public Component
{
public:
    void FriendBtnClick();
    void EnableAlramDot(bool on) { alramDot->setActive(on); }
    void ShowAlram(bool);
    void AlramFriendData(const s_FriendData& waiting) { friendData = waiting; }

    static void describe(Class<MainFriendBtnScript>);

private:
    void AlramGroupOnClick();

    Ref<Object> alramDot, alramGroup;
    s_FriendData friendData; // whom a touch on the notice marks in the list
};

} // namespace quillhaven

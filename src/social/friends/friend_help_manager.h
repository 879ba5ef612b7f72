// What waits for the player in a friend's town, besides care: monsters of the night, boards that lack something, or
// just a greeting.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class FriendHelpManager : public NamedManager<FriendHelpManager>
{
public:
    static constexpr const char* objectName = "FriendHelpManager";

    bool is_Help = false, is_Normal = false; // the friend asks for help, or for nothing
    int NightAction_KillCount = 0;           // monsters that the player has driven off there

    void StartFriendHelpWork(); // the town stands

private:
    Sequence UpdateFriendHelpWork(int board);

    Running help_coroutine;
};

} // namespace quillhaven

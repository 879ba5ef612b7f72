// Help with the deliveries of a friend.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class FriendHelpManager : public NamedManager<FriendHelpManager>
{
public:
    static constexpr const char* objectName = "FriendHelpManager";

    bool is_Help = false, is_Normal = false;

    void StartFriendHelpWork() {}
};

} // namespace quillhaven

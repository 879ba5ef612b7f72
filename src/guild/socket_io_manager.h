// The chat of the guild.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class SocketIOManager : public HVSingleton<SocketIOManager>
{
public:
    bool socketConnectState = false;
    int totalTryConnectCount = 0;
    int guildHelpUnit = 0; // the board for which a member has asked for help, on the way to their town
    Ref<Object> uiChat;    // its window, once there is one

    void ChatClose() {}
    void ChatGuildMoveBtnActive(bool) {}
    void UiChatReset() {}
    void StartChatConnectHide(const std::string& /*text*/, int /*line*/) {} // tells the members, unseen by the player
    void ChatSendDataSet(int /*type*/, const std::string& /*text*/, int /*line*/) {} // only members of a guild
};

} // namespace quillhaven

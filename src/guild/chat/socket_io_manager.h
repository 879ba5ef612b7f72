// The chat of the guild.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "guild/guild_records.h"

namespace quillhaven
{

class SocketIOManager : public HVSingleton<SocketIOManager>
{
public:
    std::vector<s_chatData> chatList; // the oldest first
    bool socketConnectState = false;
    int totalTryConnectCount = 0;
    int guildHelpUnit = 0; // the board for which a member has asked for help, on the way to their town
    Ref<Object> uiChat;    // its window, once there is one

    int guildRequestId = 0; // the guild in whose room the player is; 0: in none
    int guildMarkId = 0;
    std::string guildName;
    std::string guildJoinMemberName;       // whom the next line welcomes
    bool guildMemberListLoadState = false; // the members are being asked for

    void StartChatConnect(bool /*joinState*/) {} // `joinState`: the player has just joined
    void ChatClose() {}
    void ChatGuildMoveBtnActive(bool) {}
    void UiChatReset() {}
    void StartChatConnectHide(const std::string& /*text*/, int /*line*/) {} // tells the members, unseen by the player
    void ChatSendDataSet(eChatType, const std::string& /*text*/, int /*line*/ = -1) {} // only members of a guild
};

} // namespace quillhaven

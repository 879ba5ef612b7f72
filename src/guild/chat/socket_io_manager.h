// The guild's chat: the connection to its server, what was said, and what the player has said and the server has not
// told back yet. That is said again after a break, unless the others have heard it.
// Only our server numbers the lines as its list does and tells them back as they were: elsewhere, each is said once.
#pragma once

#include <functional>

#include "core/singletons.h"
#include "guild/guild_records.h"

namespace engine
{
class Answer;
class SocketIo;
} // namespace engine

namespace quillhaven
{

class UIChat;

class SocketIOManager : public HVSingleton<SocketIOManager>
{
public:
    std::vector<s_chatData> chatList; // the oldest first
    std::function<void()> UpdateChatCallback;
    int64_t chatUserGuid = 0; // while it is called for a line of the player's own: the player
    void ChatListHasCome(std::vector<s_chatData>, int64_t newest); // what was said before
    void RenameOwnLines();                                         // by which the others find what the player asks for

    int chatCount = 0;         // unread lines
    int64_t lastChatIndex = 0; // of the newest of them
    void SetMsgCount();        // they are read now
    bool gIsShowNotice = true; // nobody has been greeted yet

    bool socketConnectState = false; // the player is in the room
    int totalTryConnectCount = 0;    // after breaks
    int guildRequestId = 0;          // the guild in whose room the player belongs; 0: in none
    int guildMarkId = 0;
    std::string guildName;
    std::string guildJoinMemberName;       // whom the next line welcomes
    bool guildMemberListLoadState = false; // the members are being asked for
    int guildHelpUnit = 0;                 // the board for which a member has asked for help, on the way to their town

    Ref<Object> uiChat;   // its window, once there is one
    Ref<UIChat> Window(); // the same, made at its first use in a town
    void ChatGuildMoveBtnActive(bool);
    void UiChatReset(); // soon

    void StartChatConnect(bool joinState); // `joinState`: the player has just joined
    void ChatClose();                      // and the player belongs in no room
    void ChatSendDataSet(eChatType, const std::string& text, int line = -1);
    void StartChatConnectHide(const std::string& text, int line); // what only the others' lists need to know

    void on_pause(bool) override;

private:
    struct Said // by the player
    {
        eChatType kind = eChatType::NORMAL;
        std::string text;
        int line = -1;
        bool isSent = false; // over this connection
    };

    void ChatConnectInit();
    void Join(const std::string& name, int room, int64_t user, int level);
    Sequence BeepBoop(bool joinState, bool resetState);
    Sequence BeepBoopHide();
    Sequence sendhealthcheck();
    Sequence ResetWindow();
    Sequence offCheck();
    void Reconnect();
    void Disconnect();
    void SendUnsent();
    void Confirm(const s_chatData&);

    void UpdateChat(const Answer&);
    void HearRemoval(const s_chatData&);
    void LeaveGuild();
    void ChatHelpItemDel(const s_chatData& told);
    void Count(const s_chatData&);

    Ref<SocketIo> socket;
    Running joining, sendChk;
    bool _joinState = false;
    bool bPaused = false;
    int joinedRoom = 0;
    int64_t newestLine = 0;   // that is in the list
    bool isListKnown = false; // since the connection stands
    std::vector<Said> unconfirmed;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::SocketIOManager>();

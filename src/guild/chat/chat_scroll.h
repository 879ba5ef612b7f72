// The lines of the guild's chat, the newest at the bottom, and the field in which the player writes.
#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/toggle.h"
#include "guild/guild_records.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class ChatItem;

class ChatScroll : public VKScroll
{
public:
    enum eTabState
    {
        ALL,
        SYSTEM, // calls for help, and shares in a battle pass
        CHAT,
    };

    Ref<ChatItem> visitChatItem; // whose button was touched last
    s_chatData visitChatData;    // what it showed then
    void Remember(ChatItem&);

    void StartChatScroll();
    void Reload(); // the tab stays
    using Method = void (ChatScroll::*)();
    void AskForLines(Method); // and for the offers that stand in them. Then calls the method
    void ChatItemRemoveScrollUpdata();
    void ChatScrollReset();
    void ChatHelpScroll(); // lines have come, changed or gone
    void ChatItemMaterlRefresh();
    void ExpiredBattlePassReward(); // the season has ended
    void ChatHelp(ChatItem&);       // the player gives a good
    void InputOkClick();            // what is written is said

    void on_create() override;

    static void describe(Class<ChatScroll>);

protected:
    void itemCustom(Object& row, int realIndex) override;

private:
    static bool IsHelpTabKind(eChatType);
    void ChangeToggle(eTabState);
    void InputText();

    void ChatScrollSet();
    void ChatScrollUpdata();
    void SetShowChat();
    void ShowNewest();
    bool IsReadingBack();

    bool FindVisitChatData() const;
    void ChatItemRemove();
    void ChatHelpItemRemoveScrollUpdata();

    Sequence HearLines(Method);
    void ChatHelpMove();
    Sequence CoGuildExchangeWait();

    Ref<InputField> input;
    std::vector<Ref<Toggle>> gChatToggleList;

    eTabState gTabState = ALL;
    std::vector<s_chatData> gShowChatDataList; // of the tab
    float newestOffset = 0;                    // of the window while it shows the newest line
    Running exchange;
};

} // namespace quillhaven

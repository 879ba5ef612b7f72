// The window of the guild's chat: it slides over the town from the right, where its handle counts what is unread.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "guild/chat/chat_scroll.h"

namespace engine
{
class PositionTween;
}

namespace quillhaven
{

class UIChat : public Component
{
public:
    Ref<Object> chatMainUI;
    Ref<ChatScroll> chatScroll;
    bool openState = false;

    void StartUIChat();
    void ChatUiSlide(); // in or out
    void ChatCountSet();
    void UIChatScrollReset() { chatScroll->ChatScrollReset(); }
    void UIChatTradeReset() { chatScroll->ChatHelpScroll(); }

    // To a member whose board lacks something
    void helpFriendVisit(ChatItem&);
    void helpFriendVisitMove();

    // Shares in battle passes for which the server is being asked
    void ChatBattlePassReward(bool _isAdd, int64_t _chatUserID);
    bool IsContainChatBattlePassReward(int64_t user) const;
    void BattlePassRewardTime();

    void on_create() override;
    void on_update() override;

    static void describe(Class<UIChat>);

private:
    void ChatUiOpen();
    void GuildMove();
    Sequence TouchGuildHouse();

    void SendBtnClick() { chatScroll->InputOkClick(); }
    void EmoticonBtnClick();
    void EmoticonIconClick(Ref<Object> icon);
    void ChatEmoticonSet();

    Sequence GuildMemberLoadCo();
    bool FindMember();
    void Button_Visit();
    void Button_Visit_OK();
    Sequence CoBattlePassRewardTime();

    Ref<PositionTween> uiMoveTween;
    Ref<Sprite> cahtArrow, guildMarkSprite;
    Ref<Object> chatCountObj, emoticonPanelObj, emoticonMainObj, gBottomGroupTrf;
    Ref<Label> chatCountLabel, guildName;
    Ref<Button> guildMoveBoxCollider;
    Ref<Panel> chatScrollPanel;

    s_chatData m_chatData;           // the call for help that the player follows
    s_GuildMListData guildMListData; // who calls
    Running guildMemberLoad, passTime;
    std::vector<int64_t> gBattlePassRewardChatUserIDList;
};

} // namespace quillhaven

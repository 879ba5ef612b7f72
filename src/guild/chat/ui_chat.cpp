#include "guild/chat/ui_chat.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/resolution_manager.h"
#include "core/state_manager.h"
#include "data/shared_tables.h"
#include "engine/input.h"
#include "engine/ui/tween.h"
#include "guild/chat/chat_item.h"
#include "guild/chat/chat_requests.h"
#include "guild/chat/help_numbers.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/hv_guild_manager.h"
#include "guild/people/member_requests.h"
#include "guild/people/ui_panel_guild_join_popup_script.h"
#include "quests/quest_manager.h"
#include "shops/orders/board_rules.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses uiChatClass{classOf<UIChat>};

void UIChat::describe(Class<UIChat> c)
{
    using T = UIChat;
    c.fields<&T::chatMainUI, &T::chatScroll, &T::uiMoveTween, &T::cahtArrow, &T::guildMarkSprite, &T::chatCountObj,
             &T::chatCountLabel, &T::guildName, &T::guildMoveBoxCollider, &T::emoticonPanelObj, &T::emoticonMainObj,
             &T::gBottomGroupTrf, &T::chatScrollPanel>();
    c.click("handle", &T::ChatUiOpen).click("guildMoveBoxCollider", &T::GuildMove);
    c.click("emoticonBtn", &T::EmoticonBtnClick).click("sendBtn", &T::SendBtnClick);
}

// The screen may be higher than 16:9.
void UIChat::on_create()
{
    constexpr float listHeight = 776;
    ResolutionManager::Instance()->Follow(*this, [this] {
        const float beyond = ResolutionManager::Instance()->ResVec().y;
        gBottomGroupTrf->setPosition({0, -2 * beyond, 0});
        chatScrollPanel->clipSize.y = listHeight + 2 * beyond;
    });
}

void UIChat::StartUIChat()
{
    const auto chat = SocketIOManager::Instance();
    const s_UserGuildData& guild = HVGuildManager::Instance()->userGuildData;
    const bool isKnown = guild.guildIndex >= 1;
    chat->guildHelpUnit = 0;
    guildMemberLoad.stop();
    object().setActive(true);
    ChatCountSet();
    ChatEmoticonSet();
    guildName->text = isKnown ? guild.guildName : chat->guildName;
    guildMarkSprite->spriteName = GuildMarkSprite(isKnown ? guild.guildMark : chat->guildMarkId);
    chatScroll->StartChatScroll();
}

// --- In and out

void UIChat::ChatUiSlide()
{
    constexpr vec3 out{1416, 0, -1000}, in{507, 0, -1000};
    const auto chat = SocketIOManager::Instance();
    openState = !openState;
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->UIGoldCashEffect(!openState);
    cahtArrow->mirrored = openState;
    if (openState)
    {
        chat->SetMsgCount();
        ChatCountSet();
        UIChatTradeReset(); // the player may have got goods, or begun a season
    }
    uiMoveTween->from = uiMoveTween->object().position();
    uiMoveTween->to = openState ? in : out;
    uiMoveTween->replay();
}

void UIChat::ChatUiOpen()
{
    if (TutorialManager::Instance()->TutorialState())
        return;
    PlayClick();
    if (const auto guild = HVGuildManager::Instance(); guild->userGuildData.guildIndex != 0)
        guild->UpdateMyData(0);
    ChatUiSlide();
}

void UIChat::GuildMove()
{
    if (!IsOwnTown() || input().touches().size() > 1)
        return;
    ChatUiOpen();
    UiManager::Instance()->CloseUIExceptMain();
    start(TouchGuildHouse());
}

Sequence UIChat::TouchGuildHouse()
{
    co_await seconds(0.2);
    HVGuildManager::Instance()->TouchGuildObject();
}

void UIChat::ChatCountSet()
{
    const int unread = SocketIOManager::Instance()->chatCount;
    chatCountObj->setActive(unread > 0);
    chatCountLabel->text = std::to_string(unread);
}

// --- Emoticons

void UIChat::ChatEmoticonSet()
{
    emoticonPanelObj->setActive(false);
    const auto fill = [this](const Object& icons, const auto& emoticons) {
        const auto buttons = icons.children();
        for (size_t i = 0; i < buttons.size(); ++i)
        {
            buttons[i]->setActive(i < emoticons.size());
            if (i >= emoticons.size())
                continue;
            buttons[i]->child(size_t(0))->template get<Sprite>()->spriteName = emoticons[i]->chatEmoticonName;
            buttons[i]->template get<Button>()->onClick = {callOf(this, &UIChat::EmoticonIconClick, buttons[i])};
        }
    };
    fill(*emoticonMainObj, chatEmoticonMainList.rows());
    fill(*emoticonPanelObj->child(size_t(0)), chatEmoticonList.rows());
}

void UIChat::EmoticonBtnClick()
{
    PlayClick();
    emoticonPanelObj->setActive(!emoticonPanelObj->activeSelf());
}

void UIChat::EmoticonIconClick(Ref<Object> icon)
{
    SocketIOManager::Instance()->ChatSendDataSet(eChatType::EMOTICON,
                                                 icon->child(size_t(0))->get<Sprite>()->spriteName);
    emoticonPanelObj->setActive(false);
}

// A touch elsewhere puts them away.
void UIChat::on_update()
{
    if (!emoticonPanelObj->activeSelf() || input().touches().empty() ||
        input().touches().front().phase != Touch::Phase::Began)
        return;
    auto touched = touchEvents().topmostAt(input().touches().front().at);
    while (touched && touched != emoticonPanelObj && touched->name != "emoticonBtn")
        touched = touched->parent();
    emoticonPanelObj->setActive(bool(touched));
}

// --- Visits to those who call for help

void UIChat::helpFriendVisit(ChatItem& row)
{
    chatScroll->Remember(row);
    chatScroll->AskForLines(&ChatScroll::ChatItemRemoveScrollUpdata);
}

void UIChat::helpFriendVisitMove()
{
    if (guildMemberLoad.lasts())
        return;
    m_chatData = chatScroll->visitChatData;
    if (FindMember())
        return Button_Visit();
    if (HVGuildManager::Instance()->userGuildData.guildIndex != 0)
        restart(guildMemberLoad, GuildMemberLoadCo());
}

bool UIChat::FindMember()
{
    const auto& members = HVGuildManager::Instance()->guildMListData;
    const auto caller = std::ranges::find(members, m_chatData.chatUserId, &s_GuildMListData::userid);
    guildMListData = caller != members.end() ? *caller : s_GuildMListData();
    return guildMListData.userid >= 1;
}

Sequence UIChat::GuildMemberLoadCo()
{
    co_await DBSend_GuildMList();
    if (FindMember())
        Button_Visit();
}

void UIChat::Button_Visit()
{
    PlayClick();
    const auto popup = OpenScreen<UIPanelGuildJoinPopupScript>();
    popup->StartUIPanelGuildMemberVisitPopup(guildMListData.username);
    popup->object().setPosition({0, 0, -4500});
    popup->OkbtnClickCallBack = callOf(this, &UIChat::Button_Visit_OK);
}

void UIChat::Button_Visit_OK()
{
    const std::vector<int> numbers = HelpNumbers(m_chatData.chatData);
    SocketIOManager::Instance()->guildHelpUnit = m_chatData.chatKind == eChatType::WHALE_HELP ? whaleBoard
                                                 : numbers.size() > 2                         ? numbers[2]
                                                                                              : firstElephantBoard;
    HVGuildManager::Instance()->VisitMemberHome(guildMListData);
}

// --- Shares in battle passes

void UIChat::ChatBattlePassReward(bool _isAdd, int64_t _chatUserID)
{
    std::erase(gBattlePassRewardChatUserIDList, _chatUserID);
    if (_isAdd)
        gBattlePassRewardChatUserIDList.push_back(_chatUserID);
}

bool UIChat::IsContainChatBattlePassReward(int64_t user) const
{
    return std::ranges::count(gBattlePassRewardChatUserIDList, user) > 0;
}

void UIChat::BattlePassRewardTime()
{
    if (!passTime.lasts())
        passTime = start(CoBattlePassRewardTime());
}

Sequence UIChat::CoBattlePassRewardTime()
{
    const auto isOver = [] {
        return QuestManager::Instance()->battlePassData.season_mission_end_timedate <=
               GameTimeManager::Instance()->g_ServerTime;
    };
    do
        co_await seconds(1);
    while (!isOver());
    gBattlePassRewardChatUserIDList.clear();
    chatScroll->ExpiredBattlePassReward();
}

} // namespace quillhaven

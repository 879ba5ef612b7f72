#include "guild/chat/chat_scroll.h"

#include <algorithm>

#include "core/state_manager.h"
#include "engine/text.h"
#include "guild/chat/chat_item.h"
#include "guild/chat/chat_requests.h"
#include "guild/chat/help_numbers.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/chat/ui_chat.h"
#include "guild/goods/goods_requests.h"
#include "guild/goods/trade_gifts.h"
#include "guild/hv_guild_manager.h"
#include "production/storehouse/material_stock.h"
#include "quests/quest_manager.h"
#include "rewards/text_hud.h"
#include "ui/localization_manager.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/typed_text.h"

namespace quillhaven
{

const LayoutClasses chatScrollClass{classOf<ChatScroll>};

void ChatScroll::describe(Class<ChatScroll> c)
{
    using T = ChatScroll;
    c.base<VKScroll>();
    c.fields<&T::input, &T::gChatToggleList>();
}

void ChatScroll::on_create()
{
    constexpr int saySomething = 42204;
    input->onSubmit = {callOf(this, &ChatScroll::InputOkClick)};
    input->onChange = {callOf(this, &ChatScroll::InputText)};
    input->hint = Text(saySomething);
    for (size_t i = 0; i < gChatToggleList.size(); ++i)
        gChatToggleList[i]->onChange = {callOf(this, &ChatScroll::ChangeToggle, eTabState(i))};
}

// --- Writing

void ChatScroll::InputText()
{
    input->setValue(CheckInputTextWithSpace(input->value()));
}

void ChatScroll::InputOkClick()
{
    PlayClick();
    const std::string text = WordFilteringChat(input->value());
    input->setValue("");
    if (text.find_first_not_of(' ') != text.npos)
        SocketIOManager::Instance()->ChatSendDataSet(eChatType::NORMAL, text);
}

// --- Which lines are shown

bool ChatScroll::IsHelpTabKind(eChatType kind)
{
    return (eChatType::TRADE <= kind && kind <= eChatType::TRADE_HELP_DELETE) || kind == eChatType::BATTLE_PASS;
}

void ChatScroll::ChangeToggle(eTabState tab)
{
    if (!gChatToggleList[tab]->value() || tab == gTabState)
        return;
    PlayClick();
    gTabState = tab;
    ChatScrollReset();
}

void ChatScroll::StartChatScroll()
{
    gTabState = ALL;
    gChatToggleList[ALL]->setValue(true);
    ChatScrollReset();
    Reload();
}

void ChatScroll::Reload()
{
    AskForLines(&ChatScroll::ChatScrollSet);
}

void ChatScroll::AskForLines(Method method)
{
    start(HearLines(method));
}

Sequence ChatScroll::HearLines(Method method)
{
    co_await HearOffers();
    if (HVGuildManager::Instance()->userGuildData.guildIndex == 0)
        co_return;
    co_await DBSend_GuildChatList();
    const auto isPlayed = [state = StateManager::Instance()] {
        return state->GetLevel_2_State() == L2_PLAY_FIELD_GAME && !state->activeLoading;
    };
    co_await until(isPlayed);
    (this->*method)();
}

void ChatScroll::ChatScrollSet()
{
    SocketIOManager::Instance()->UpdateChatCallback = callOf(this, &ChatScroll::ChatScrollUpdata);
    ChatHelpScroll();
}

// Shares in a battle pass are for whoever plays the season.
void ChatScroll::SetShowChat()
{
    const bool isSeasonPlayed = QuestManager::Instance()->battlePassData.season_mission_index != 0;
    const size_t before = gShowChatDataList.size();
    gShowChatDataList = SocketIOManager::Instance()->chatList;
    std::erase_if(gShowChatDataList, [&](const s_chatData& line) {
        return (line.chatKind == eChatType::BATTLE_PASS && !isSeasonPlayed) ||
               (gTabState != ALL && IsHelpTabKind(line.chatKind) != (gTabState == SYSTEM));
    });
    newestOffset += float((int(before) - int(gShowChatDataList.size())) * itemSize);
}

void ChatScroll::ChatScrollReset()
{
    SetShowChat();
    ShowNewest();
}

void ChatScroll::ChatScrollUpdata()
{
    if (SocketIOManager::Instance()->chatUserGuid != 0)
        ChatScrollReset();
    else
        ChatHelpScroll();
}

// Whoever reads what was said before isn't disturbed, but by their own words.
void ChatScroll::ChatHelpScroll()
{
    const bool wasReadingBack = IsReadingBack();
    SetShowChat();
    const int count = int(gShowChatDataList.size());
    if (!wasReadingBack || !IsReadingBack() || count < baseCount)
        return ShowNewest();
    minIndex = 1 - count;
    ResetChildItems();
}

bool ChatScroll::IsReadingBack()
{
    return mPanel && mPanel->clipOffset().y > newestOffset + float(itemSize) / 2;
}

void ChatScroll::ShowNewest()
{
    const int count = int(gShowChatDataList.size());
    ShowRows(count);
    if (!mPanel)
        return;
    for (int i = 0; i < baseCount && count > baseCount; ++i)
    {
        const int index = baseCount - count - i;
        mChildren[size_t(i)]->setPosition({0, index * itemSize, 0});
        itemCustom(*mChildren[size_t(i)], index);
    }
    mScroll->resetPosition();
    newestOffset = mPanel->clipOffset().y;
}

void ChatScroll::itemCustom(Object& row, int realIndex)
{
    const size_t line = size_t(std::abs(realIndex));
    row.setActive(line < gShowChatDataList.size());
    if (row.activeSelf())
        row.get<ChatItem>()->itemSet(gShowChatDataList[line]);
}

void ChatScroll::ChatItemMaterlRefresh()
{
    for (const auto& row : mChildren)
        if (row->activeSelf())
            row->get<ChatItem>()->RefreshMaterialCount();
}

void ChatScroll::ExpiredBattlePassReward()
{
    std::erase_if(SocketIOManager::Instance()->chatList,
                  [](const s_chatData& line) { return line.chatKind == eChatType::BATTLE_PASS; });
    ChatScrollReset();
}

// --- The line whose button was touched may be gone by now

void ChatScroll::Remember(ChatItem& row)
{
    visitChatItem = row;
    visitChatData = row.chatData;
}

bool ChatScroll::FindVisitChatData() const
{
    const s_chatData& touched = visitChatData;
    const std::vector<int> wanted = HelpNumbers(touched.chatData);
    return std::ranges::any_of(SocketIOManager::Instance()->chatList, [&](const s_chatData& line) {
        const std::vector<int> numbers = HelpNumbers(line.chatData);
        return eChatType::TRADE <= line.chatKind && line.chatKind <= eChatType::ELEPHANT_HELP &&
               line.chatUserId == touched.chatUserId && line.chatKind == touched.chatKind && !numbers.empty() &&
               !wanted.empty() && numbers.front() == wanted.front();
    });
}

void ChatScroll::ChatItemRemove()
{
    constexpr int alreadyDone = 1232;
    if (visitChatItem)
        UiTextHudMulti(visitChatItem->mtrlTexture->object(), Text(alreadyDone), {.depth = overScreens});
}

void ChatScroll::ChatItemRemoveScrollUpdata()
{
    if (FindVisitChatData())
        object().getAbove<UIChat>()->helpFriendVisitMove();
    else
        ChatItemRemove();
    ChatScrollReset();
}

void ChatScroll::ChatHelpItemRemoveScrollUpdata()
{
    if (FindVisitChatData())
        return ChatHelpMove();
    ChatItemRemove();
    ChatScrollReset();
}

// --- Giving a good to whoever asks for it

void ChatScroll::ChatHelp(ChatItem& row)
{
    PlayClick();
    Remember(row);
    row.gHelpBtn->setEnabled(false);
    AskForLines(&ChatScroll::ChatHelpItemRemoveScrollUpdata);
}

void ChatScroll::ChatHelpMove()
{
    if (HVGuildManager::Instance()->userGuildData.guildIndex != 0)
        restart(exchange, CoGuildExchangeWait());
}

Sequence ChatScroll::CoGuildExchangeWait()
{
    co_await DBSend_GuildExchangeMy(0);
    const auto& offers = HVGuildManager::Instance()->guildTradeMemberList;
    const auto offer = std::ranges::find(offers, visitChatData.chatUserId, &s_TradeMemberData::userid);
    if (offer == offers.end())
        co_return;
    if (MaterialInvenCountByIndex(offer->mtrlIndex) < 1) // it was used up while the chat was open
        co_return ChatItemMaterlRefresh();
    const s_TradeAcceptData gift = co_await DBSend_GuildExchaneAccept(*offer);
    visitChatItem->gHelpBtn->setEnabled(true);
    if (gift.retun_code != 0)
        co_return ShowMessage(WhyGiftIsRefused(gift.retun_code));
    ShowTradeGift(gift, visitChatItem->mtrlTexture->object());
    ChatItemMaterlRefresh();
}

} // namespace quillhaven

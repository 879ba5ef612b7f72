#include "guild/chat/socket_io_manager.h"

#include <algorithm>
#include <sstream>

#include "core/game_util_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "engine/json.h"
#include "engine/socket_io.h"
#include "engine/text.h"
#include "guild/chat/chat_requests.h"
#include "guild/chat/help_numbers.h"
#include "guild/chat/ui_chat.h"
#include "guild/goods/goods_requests.h"
#include "guild/guild_requests.h"
#include "guild/hv_guild_manager.h"
#include "guild/toast_guild_notice.h"
#include "net/app_client_manager.h"
#include "net/envelope.h"
#include "social/friends/social_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

template const engine::ClassInfo& engine::classOf<quillhaven::SocketIOManager>();

namespace quillhaven
{

namespace
{

bool IsOwnLine(const s_chatData& line)
{
    return line.chatUserId >= 1 && line.chatUserId == UserDataManager::Instance()->UserGuid();
}

// Notices come from the server alone.
std::string TextToSend(eChatType kind, const std::string& text)
{
    using enum eChatType;
    if (kind == ENTER_GUILD)
        return SocketIOManager::Instance()->guildJoinMemberName;
    if (kind == EXIT_GUILD)
        return UserDataManager::Instance()->NickName();
    return kind <= EMOTICON || kind == BATTLE_PASS ? text : "";
}

s_chatData ReadLine(const Answer& line)
{
    return {.chatUserId = line["userid"].AsInt(),
            .chatNickName = line["username"].AsText(),
            .chatData = line["data"].AsText(),
            .chatKind = eChatType(line["gtype"].AsInt()),
            .chatUserLv = Number(line["lvl"]),
            .chatLineNum = Number(line["linenum"]),
            .chatIdx = line["idx"].AsInt()};
}

// None once the member has what they have asked for.
const s_TradeMemberData* FindOffer(const s_chatData& line)
{
    const std::vector<int> numbers = HelpNumbers(line.chatData);
    const auto& offers = HVGuildManager::Instance()->guildTradeMemberList;
    const auto offer = std::ranges::find_if(offers, [&](const s_TradeMemberData& each) {
        return each.userid == line.chatUserId && !numbers.empty() && each.mtrlIndex == numbers.front();
    });
    return offer != offers.end() ? &*offer : nullptr;
}

// Whoever enters the chat or leaves it need not say so.
bool IsSilent(const s_chatData& line)
{
    using enum eChatType;
    return (line.chatKind == ENTER_CHAT || line.chatKind == EXIT_CHAT) && line.chatData.empty();
}

bool IsOver(const s_chatData& line)
{
    using enum eChatType;
    return IsSilent(line) || line.chatKind == TRADE_HELP_DELETE ||
           (line.chatKind == BATTLE_PASS && line.chatUserId == 0) || (line.chatKind == TRADE && !FindOffer(line));
}

s_chatData Greeting()
{
    constexpr int us = 1636, welcome = 2024;
    return {.chatUserId = 1, .chatNickName = Text(us), .chatData = Text(welcome), .chatLineNum = 0};
}

void SlideAway(const Ref<Object>& window)
{
    if (const auto chat = ScreenOf<UIChat>(window); chat && chat->openState)
        chat->ChatUiSlide();
}

std::vector<std::string> PartsOf(const std::string& text)
{
    std::vector<std::string> parts;
    std::istringstream all(text);
    for (std::string part; std::getline(all, part, ',');)
        parts.push_back(part);
    return parts;
}

// It may be away for long: it is asked again and again, but ever more seldom.
Sequence ReachServer(Ref<SocketIo> socket, std::function<void()> connect)
{
    constexpr double longest = 600;
    double pause = 10;
    co_await seconds(1);
    while (!socket->open())
    {
        if (!socket->active())
        {
            co_await seconds(pause);
            pause = std::min(2 * pause, longest);
            connect();
        }
        co_await seconds(1);
    }
}

} // namespace

std::vector<int> HelpNumbers(const std::string& chatData)
{
    std::vector<int> numbers;
    for (const std::string& part : PartsOf(chatData))
    {
        const auto number = parseNumber<int>(part);
        if (!number)
            return {};
        numbers.push_back(*number);
    }
    return numbers;
}

// --- The connection

void SocketIOManager::ChatConnectInit()
{
    if (!socket)
        socket = object().add<SocketIo>();
    isListKnown = false;
    for (Said& said : unconfirmed)
        said.isSent = false;
    const auto user = UserDataManager::Instance();
    socket->connect(AppClientManager::Instance()->ChatUrl(),
                    {{"userid", user->UserGuid()}, {"q", sealRequest("chat", user->Session_Key())}});
    socket->on("disconnect", [this](const Answer&) { Disconnect(); });
    socket->on("updatechat", [this](const Answer& line) { UpdateChat(line); });
}

void SocketIOManager::StartChatConnect(bool joinState)
{
    const bool isThere = joinedRoom == guildRequestId && socket && (socket->open() || joining.lasts());
    if (isThere || AppClientManager::Instance()->ChatUrl().empty())
        return;
    if (joinedRoom != guildRequestId)
    {
        chatList.clear();
        unconfirmed.clear();
        newestLine = 0;
    }
    joinedRoom = guildRequestId;
    socketConnectState = false;
    ChatConnectInit();
    restart(joining, BeepBoop(joinState, false));
}

void SocketIOManager::Join(const std::string& name, int room, int64_t user, int level)
{
    socket->emit(
        "adduser",
        {{"username", name}, {"room", room}, {"userid", user}, {"gtype", eChatType::ENTER_CHAT}, {"lvl", level}});
}

Sequence SocketIOManager::BeepBoop(bool joinState, bool resetState)
{
    _joinState = joinState;
    co_await ReachServer(socket, callOf(this, &SocketIOManager::ChatConnectInit));
    const auto user = UserDataManager::Instance();
    Join(user->NickName(), guildRequestId, user->UserGuid(), user->UserLevel());
    if (joinState)
    {
        co_await seconds(1);
        ChatSendDataSet(eChatType::ENTER_GUILD, "");
        _joinState = false;
    }
    sendChk.stop();
    if (!socket->open())
        co_return;
    socket->emit("sendhealthcheck");
    co_await seconds(1);

    co_await DBSend_MyGuildId();
    co_await until([] { return GameUtilManager::Instance()->IsLoadedChatFilter; });

    restart(sendChk, sendhealthcheck());
    socketConnectState = true;
    const auto window = Window();
    if (window && resetState && window->object().active())
        window->chatScroll->Reload();
    else if (window)
        window->StartUIChat();
}

Sequence SocketIOManager::sendhealthcheck()
{
    constexpr double period = 120;
    for (co_await seconds(period); socket->active(); co_await seconds(period))
        socket->emit("sendhealthcheck");
}

const SessionEnds chatEnds{{[] {
    SocketIOManager::Instance()->ChatClose();
    SocketIOManager::Instance()->totalTryConnectCount = 0;
}}};
const TownEnds chatOfTownEnds{{[] { SocketIOManager::Instance()->ChatGuildMoveBtnActive(false); }}};

// Unless it is connected, or on the way. Whoever says something doesn't wait until it is looked for again.
void SocketIOManager::Reconnect()
{
    if (guildRequestId < 1 || !socket || socket->open() || (joining.lasts() && socket->active()))
        return;
    ChatConnectInit();
    restart(joining, BeepBoop(_joinState, true));
}

void SocketIOManager::Disconnect()
{
    constexpr int most = 3;
    if (!IsOwnTown() || totalTryConnectCount > most)
        return;
    ++totalTryConnectCount;
    joining.stop();
    Reconnect();
}

void SocketIOManager::on_pause(bool paused)
{
    if (paused)
    {
        SlideAway(uiChat);
        bPaused = true;
    }
    else if (bPaused)
        start(offCheck());
}

Sequence SocketIOManager::offCheck()
{
    co_await seconds(0.1);
    if (std::exchange(bPaused, false))
        Reconnect();
}

void SocketIOManager::ChatClose()
{
    SlideAway(uiChat);
    ChatGuildMoveBtnActive(false);
    uiChat = nullptr;
    joining.stop();
    sendChk.stop();
    if (socket)
        socket->close();
    socketConnectState = false;
    guildRequestId = joinedRoom = guildHelpUnit = 0;
    chatList.clear();
    unconfirmed.clear();
    newestLine = lastChatIndex = chatCount = 0;
}

// --- What the player says

void SocketIOManager::ChatSendDataSet(eChatType kind, const std::string& text, int line)
{
    if (!socket)
        return;
    unconfirmed.push_back({kind, TextToSend(kind, text), line});
    if (isListKnown || kind == eChatType::ENTER_GUILD || kind == eChatType::EXIT_GUILD)
        SendUnsent();
    if (kind == eChatType::EXIT_GUILD)
        ChatClose(); // what was sent still leaves
    else
        Reconnect();
}

void SocketIOManager::SendUnsent()
{
    if (!socket->open())
        return;
    for (Said& said : unconfirmed)
        if (!std::exchange(said.isSent, true))
            socket->emit("sendchat", {{"data", said.text},
                                      {"gtype", said.kind},
                                      {"lvl", UserDataManager::Instance()->UserLevel()},
                                      {"linenum", said.line}});
    if (!My<ChatRules>().areLinesCounted)
        unconfirmed.clear();
}

void SocketIOManager::Confirm(const s_chatData& heard)
{
    const auto said = std::ranges::find_if(unconfirmed, [&](const Said& each) {
        return each.kind == heard.chatKind && each.text == heard.chatData && each.line == heard.chatLineNum;
    });
    if (IsOwnLine(heard) && said != unconfirmed.end())
        unconfirmed.erase(said);
}

// Also from a friend's town, to the members of their guild.
void SocketIOManager::StartChatConnectHide(const std::string& text, int line)
{
    const s_FriendData& host = StateManager::Instance()->visitfriendData;
    const s_UserInfoData& card = SocialManager::Instance()->hostData;
    if (joinedRoom != 0)
        return ChatSendDataSet(eChatType::TRADE_HELP_DELETE, text, line);
    if (!IsFriendTown() || card.friendUserId != host.friendUserId || card.friendGuildIndex == 0 ||
        AppClientManager::Instance()->ChatUrl().empty())
        return;
    unconfirmed.push_back({eChatType::TRADE_HELP_DELETE, text, line});
    socketConnectState = false;
    ChatConnectInit();
    restart(joining, BeepBoopHide());
}

Sequence SocketIOManager::BeepBoopHide()
{
    const s_FriendData host = StateManager::Instance()->visitfriendData;
    const int room = SocialManager::Instance()->hostData.friendGuildIndex;
    co_await ReachServer(socket, callOf(this, &SocketIOManager::ChatConnectInit));
    Join(host.friendNickName, room, host.friendUserId, host.friendLevel);
    sendChk.stop();
    socketConnectState = true;
    SendUnsent();
}

void SocketIOManager::SetMsgCount()
{
    chatCount = 0;
    if (lastChatIndex > 0 && socket)
        socket->emit("msgcount", {{"idx", std::exchange(lastChatIndex, 0)}});
}

// --- What comes

void SocketIOManager::ChatListHasCome(std::vector<s_chatData> lines, int64_t newest)
{
    const bool areCounted = My<ChatRules>().areLinesCounted;
    for (const s_chatData& line : lines)
        if (areCounted && line.chatIdx > newestLine)
            Confirm(line);
    if (!lines.empty())
    {
        std::erase_if(lines, IsOver);
        for (s_chatData& line : lines)
            if (line.chatKind == eChatType::TRADE)
                line.chatMtrlCount = FindOffer(line)->get_mtrlCount;
        if (std::exchange(gIsShowNotice, false))
            lines.push_back(Greeting());
        for (const s_chatData& line : chatList)
            if (areCounted && line.chatIdx > newest) // it has come while the server was asked
                lines.push_back(line);
        chatList = std::move(lines);
    }
    newestLine = std::max(newest, newestLine);
    isListKnown = true;
    if (socket)
        SendUnsent();
}

void SocketIOManager::RenameOwnLines()
{
    for (s_chatData& line : chatList)
        if (IsOwnLine(line))
            line.chatNickName = UserDataManager::Instance()->NickName();
    if (const auto window = ScreenOf<UIChat>(uiChat))
        window->UIChatScrollReset();
}

void SocketIOManager::UpdateChat(const Answer& told)
{
    const s_chatData line = ReadLine(told);
    const bool isKnown = My<ChatRules>().areLinesCounted && line.chatIdx != 0 && line.chatIdx <= newestLine;
    if (isKnown || (line.chatKind == eChatType::BATTLE_PASS && line.chatUserId == 0))
        return;
    newestLine = std::max(newestLine, line.chatIdx);
    Confirm(line);
    if (line.chatKind == eChatType::TRADE_HELP_DELETE)
        return HearRemoval(line);

    if (IsOwnLine(line) && line.chatKind == eChatType::ENTER_CHAT)
        socketConnectState = true;
    if (IsSilent(line))
        return;

    chatList.push_back(line);
    chatUserGuid = IsOwnLine(line) ? line.chatUserId : 0;
    if (UpdateChatCallback)
        UpdateChatCallback();
    Count(line);
    if (IsOwnLine(line) && line.chatKind == eChatType::EXIT_GUILD)
        ChatClose();
}

void SocketIOManager::Count(const s_chatData& line)
{
    const auto window = Window();
    if (IsOwnLine(line) || (window && window->openState))
        return socket->emit("msgcount", {{"idx", line.chatIdx}});
    lastChatIndex = line.chatIdx;
    ++chatCount;
    if (window)
        window->ChatCountSet();
}

// That somebody is sent away, or that a call for help has brought something or is over.
void SocketIOManager::HearRemoval(const s_chatData& told)
{
    if (PartsOf(told.chatData).size() < 2)
    {
        if (told.chatData == std::to_string(UserDataManager::Instance()->UserGuid()))
            LeaveGuild();
        return;
    }
    if (const auto window = ScreenOf<UIChat>(uiChat))
    {
        ChatHelpItemDel(told);
        window->UIChatTradeReset();
    }
    if (guildRequestId == 0 && unconfirmed.empty())
        ChatClose();
}

void SocketIOManager::LeaveGuild()
{
    if (const s_TradeMemberData& asked = HVGuildManager::Instance()->userTradeOwnerData; asked.mtrlIndex >= 1)
        StartChatConnectHide(formatText("{0},{1},{2}", asked.mtrlIndex, asked.mtrlCount, int(eChatType::TRADE)), -1);
    ChatSendDataSet(eChatType::EXIT_GUILD, "");
    DBSend_GetUserGuildData(GuildDataFor::Town);
}

// "material,count,kind" ends a call for help; with its owner's name behind, somebody has given one.
void SocketIOManager::ChatHelpItemDel(const s_chatData& told)
{
    const std::vector<std::string> parts = PartsOf(told.chatData);
    if (parts.size() < 3)
        return;
    const bool isGift = parts.size() > 3;
    const std::vector<int> wanted = HelpNumbers(parts[0] + ',' + parts[1] + ',' + parts[2]);
    const auto line = std::ranges::find_if(chatList, [&](const s_chatData& each) {
        const std::vector<int> numbers = HelpNumbers(each.chatData);
        return wanted.size() == 3 && numbers.size() >= 2 && int(each.chatKind) == wanted[2] &&
               each.chatLineNum == told.chatLineNum && numbers[0] == wanted[0] && numbers[1] == wanted[1] &&
               (!isGift || each.chatNickName == parts[3]);
    });
    if (line == chatList.end())
        return;
    if (!isGift)
    {
        chatList.erase(line);
        return;
    }
    ++line->chatMtrlCount;
    if (!IsOwnLine(*line) || told.chatNickName == UserDataManager::Instance()->NickName())
        return;
    HVGuildManager::Instance()->UpdateMyData(0);
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->notiGuild->get<ToastGuildNotice>()->StartToastGuildNotice();
}

// --- Its window

Ref<UIChat> SocketIOManager::Window()
{
    const auto hud = uiChat ? nullptr : FindScreen<UIMain>(e_UiPanel_Main);
    if (hud)
        uiChat = Ref<Object>(hud->GetChatScrt()->object());
    return ScreenOf<UIChat>(uiChat);
}

void SocketIOManager::ChatGuildMoveBtnActive(bool active)
{
    if (uiChat)
        uiChat->setActive(active);
}

void SocketIOManager::UiChatReset()
{
    start(ResetWindow());
}

Sequence SocketIOManager::ResetWindow()
{
    co_await seconds(0.5);
    if (const auto window = Window())
        window->StartUIChat();
}

} // namespace quillhaven

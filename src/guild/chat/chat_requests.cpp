#include "guild/chat/chat_requests.h"

#include <algorithm>

#include "core/state_manager.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/chat/ui_chat.h"
#include "guild/hv_guild_manager.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "ui/open_screen.h"

namespace quillhaven
{

namespace
{

s_chatData ReadPastLine(const Answer& row)
{
    return {.chatUserId = row[7].AsInt(),
            .chatNickName = row[1].AsText(),
            .chatData = row[3].AsText(),
            .chatKind = eChatType(row[4].AsInt()),
            .chatUserLv = int(row[2].AsInt()),
            .chatLineNum = int(row[5].AsInt()),
            .chatIdx = row[6].AsInt()};
}

Sequence CoDelayChatset(s_RPC_DATA asker)
{
    const auto state = StateManager::Instance();
    while (state->GetLevel_2_State() != L2_PLAY_FIELD_GAME || state->activeLoading || !asker.rt_Object ||
           !asker.rt_Object->active())
    {
        if (!asker.rt_Object)
            co_return;
        co_await seconds(0.1);
    }
    asker.Call();
}

void DBCallBack_GuildChatList(const Answer& answer)
{
    const Answer& data = answer["data"];
    const auto chat = SocketIOManager::Instance();
    std::vector<s_chatData> lines;
    for (const Answer& row : data[1])
        lines.push_back(ReadPastLine(row));
    std::ranges::reverse(lines);
    chat->ChatListHasCome(std::move(lines), data[2].AsInt());
    chat->chatCount = int(data[0].AsInt());
    chat->lastChatIndex = data[2].AsInt();
    if (const auto window = ScreenOf<UIChat>(chat->uiChat); window && window->openState)
        chat->SetMsgCount();
    chat->start(CoDelayChatset(TakeReturnTarget(answer)));
}

void DBCallBack_GuildChatBattlePassReward(const Answer& answer)
{
    if (answer["data"][0].AsInt() != 1)
        return;
    AddInvenItem(QuestManager::Instance()->battlePassData.bp_chat_reward_data);
    if (const auto window = ScreenOf<UIChat>(SocketIOManager::Instance()->uiChat))
        window->ChatBattlePassReward(false, answer["pong"][2].AsInt());
    TakeReturnTarget(answer).Call();
}

} // namespace

void DBSend_GuildChatList(const Asker& asker)
{
    if (const int guild = HVGuildManager::Instance()->userGuildData.guildIndex)
        Send("guildchatlist", {guild}, {.ping = {ReturnTarget(asker)}});
}

void DBSend_GuildChatBattlePassReward(const s_chatData& line, const Asker& asker)
{
    Send("purchaserewardguild", {HVGuildManager::Instance()->userGuildData.guildIndex, line.chatIdx, line.chatUserId},
         {.ping = {ReturnTarget(asker), line.chatUserId}});
}

const ServerModes chatModes{
    {"guildchatlist", Script::Guild, DBCallBack_GuildChatList},
    {"purchaserewardguild", Script::Battle, DBCallBack_GuildChatBattlePassReward},
};

} // namespace quillhaven

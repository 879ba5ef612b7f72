#include "guild/chat/chat_requests.h"

#include <algorithm>

#include "guild/chat/socket_io_manager.h"
#include "guild/chat/ui_chat.h"
#include "guild/hv_guild_manager.h"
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
            .chatUserLv = Number(row[2]),
            .chatLineNum = Number(row[5]),
            .chatIdx = row[6].AsInt()};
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
    chat->chatCount = Number(data[0]);
    chat->lastChatIndex = data[2].AsInt();
    const auto window = ScreenOf<UIChat>(chat->uiChat);
    if (window && window->openState)
        chat->SetMsgCount();
    if (window)
        window->ChatCountSet();
}

bool IsShareTaken(const Answer& answer)
{
    return answer["data"][0].AsInt() == 1;
}

void DBCallBack_GuildChatBattlePassReward(const Answer& answer)
{
    if (!IsShareTaken(answer))
        return;
    AddInvenItem(QuestManager::Instance()->battlePassData.bp_chat_reward_data);
    if (const auto window = ScreenOf<UIChat>(SocketIOManager::Instance()->uiChat))
        window->ChatBattlePassReward(false, answer["pong"][2].AsInt());
}

} // namespace

PendingAnswer DBSend_GuildChatList()
{
    return Send("guildchatlist", {HVGuildManager::Instance()->userGuildData.guildIndex});
}

Pending<bool> DBSend_GuildChatBattlePassReward(const s_chatData& line)
{
    return {Send("purchaserewardguild",
                 {HVGuildManager::Instance()->userGuildData.guildIndex, line.chatIdx, line.chatUserId},
                 {.ping = {line.chatUserId}}),
            IsShareTaken};
}

const ServerModes chatModes{
    {"guildchatlist", Script::Guild, DBCallBack_GuildChatList, {.target = {1}}},
    {"purchaserewardguild", Script::Battle, DBCallBack_GuildChatBattlePassReward, {.target = {1}}},
};

} // namespace quillhaven

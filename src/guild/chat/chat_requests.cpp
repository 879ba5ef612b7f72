#include "guild/chat/chat_requests.h"

#include "guild/hv_guild_manager.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"

namespace quillhaven
{

void DBSend_GuildChatList(Ref<Object> asker, std::string method)
{
    if (const int guild = HVGuildManager::Instance()->userGuildData.guildIndex)
        Send("guildchatlist", {guild}, {.ping = {ReturnTarget(std::move(asker), std::move(method))}});
}

// What is done with the answer is still to come.
const ServerModes chatModes{{"guildchatlist", Script::Guild}};

} // namespace quillhaven

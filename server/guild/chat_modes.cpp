// What was said in the guild, and what members share there.
#include <algorithm>

#include "server/game_tables.h"
#include "server/guild/chatter.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

Reply tellChat(const Request& request)
{
    enterGuild(request);
    letMembersTalk(request.player, request.tables);
    const GuildChat& chat = ofGuild<GuildChat>(request.player);
    int unread = 0;
    Json lines = Json::array();
    for (auto line = chat.lines.rbegin(); line != chat.lines.rend(); ++line)
    {
        unread += line->number > chat.read && line->who != request.player.guid &&
                  line->kind != int(eChatType::TRADE_HELP_DELETE);
        const std::string name = line->who != 0 ? nameOfMember(request, line->who) : line->name; // as it is now
        lines.push_back({0, name, line->level, line->data, line->kind, line->row, line->number, line->who});
    }
    return {.data = {unread, lines, chat.last}};
}

// The line stays, but nothing is left of it.
Reply takeShare(const Request& request)
{
    enterGuild(request);
    std::vector<GuildLine>& lines = ofGuild<GuildChat>(request.player).lines;
    const auto line = std::ranges::find(lines, request.data[2].AsInt(), &GuildLine::number);
    if (line == lines.end() || line->who != request.data[3].AsInt() || !isOpenShare(request.player, *line))
        return {.data = {0}};
    line->data.clear();
    credit(request.player, tableRows(request.tables, "server/battle_pass.json", "chat"));
    return {.data = {1}};
}

} // namespace

const Modes chatModes{
    {"guildchatlist", tellChat},
    {"purchaserewardguild", takeShare},
};

} // namespace quillhaven

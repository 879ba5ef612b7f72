/*
 * Answers one request from start to end: finds the mode by its name, finds the account by the
 * session key, runs the mode, and wraps its reply with the mode's name, the return code and the
 * echoed ping. Modes change accounts in place. A good reply is saved before it leaves and any
 * other is undone, so a mode may refuse halfway without tidying up.
 */
#include "server/modes.h"

#include "engine/report.h"
#include "engine/text.h"
#include "server/quests/deeds.h"

namespace quillhaven
{

namespace
{

// Features that the server does not know yet have nothing to tell.
const Mode& findMode(std::string_view name)
{
    static const Mode unknown{"", "[]"};
    if (const Mode* known = Modes::find<&Mode::name>(name))
        return *known;
    report("Server: nothing to answer to \"", name, "\" yet");
    return unknown;
}

Reply ask(const Mode& mode, const Request& request)
{
    // Failed until the mode has assigned its own reply, so one that is cut short by an exception
    // leaves this behind.
    Reply reply{.retcd = Reply::Failed};
    guarded("Server mode " + std::string(mode.name), [&] {
        if (const auto* data = std::get_if<std::string_view>(&mode.reply))
            reply = {.data = parseJson(*data, mode.name).value()};
        else
            reply = std::get<1>(mode.reply)(request);
    });
    return reply;
}

constexpr int anySource = -1; // of gold: only the game knows

Reply ask(const Mode& mode, const Answer& request, Accounts& accounts, const Folder& tables)
{
    // Stands in where a mode for anybody is asked without a session. It lives only as long as this
    // call, and so does what the mode changes in it.
    Account nobody;
    Account* player = accounts.bySession(request["skey"].AsText());
    if (!player && mode.asker == Mode::Anybody)
        player = &nobody;
    if (!player)
        return {.retcd = Reply::SessionRefused};
    if (mode.asker == Mode::Developer && !accounts.arePlayersDevelopers)
        return refused();
    // Taken before the mode runs, as only the net gain is a deed: from 100 to 250 counts 150,
    // while spending counts nothing. The deed is counted before the save below, so gold and count
    // are stored or undone together.
    const int64_t gold = player->gold;
    const Reply reply = ask(mode, {request["data"], *player, accounts, tables, request["ping"]});
    if (player->gold > gold)
        countDeed(*player, tables, {eMissionKind::ACQUIRE_GOLD, anySource, player->gold - gold});
    if (reply.retcd == Reply::Good)
        return accounts.save() ? reply : Reply{.retcd = Reply::Failed};
    accounts.undo();
    return reply;
}

// The game's own numbers and words, by which it finds who asked.
Json pongOf(const Answer& ping)
{
    Json pong = Json::array();
    for (const Answer& value : ping)
    {
        const std::string text = value.AsText();
        // The text 17 goes back as a number, a word as the text that it was.
        const auto number = parseNumber<int64_t>(text);
        pong.push_back(number ? Json(*number) : Json(text));
    }
    return pong;
}

} // namespace

Account& Request::host() const
{
    // A guid without an account falls back to the player who asks.
    Account* named = accounts.byGuid(data[0].AsInt());
    return named ? *named : player;
}

Json answer(const Answer& request, Accounts& accounts, const Folder& tables)
{
    const std::string mode = request["mode"].AsText();
    Reply reply = ask(findMode(mode), request, accounts, tables);
    if (reply.retcd == Reply::Refused)
        report("Server: refused \"", mode, "\" at ", std::filesystem::path(reply.file).filename().native(), ":",
               reply.line);
    Json answer = std::move(reply.members);
    // Set after the mode's own members, so these names win over a member of the same name.
    answer.update({{"mode", mode}, {"pong", pongOf(request["ping"])}, {"retcd", reply.retcd}});
    answer["data"] = std::move(reply.data);
    return answer;
}

} // namespace quillhaven

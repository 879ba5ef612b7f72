#include "game/white_list_requests.h"

#include "core/game_util_manager.h"
#include "core/state_manager.h"
#include "engine/text.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "net/settings.h"
#include "ui/in_game_notice_requests.h"

namespace quillhaven
{

namespace
{

constexpr const char* unknownAddress = "0.0.0.0";

// The page tells the caller's address after its first ":" and a blank.
std::string ReadAddress(const std::string& page)
{
    const size_t colon = page.find(':');
    if (colon == page.npos || colon + 2 > page.size())
        return unknownAddress;
    const std::string address = page.substr(colon + 2, page.find('<', colon) - colon - 2);
    std::istringstream in(address);
    for (std::string part; std::getline(in, part, '.');)
        if (!parseNumber<int>(part))
            return unknownAddress;
    return address.empty() ? unknownAddress : address;
}

} // namespace

const ServerModes whiteListModes{{"whiteipcheck", Script::User, DBCallBack_WhiteInfo, {.beginsWith = NoId}}};

void DBSend_WhiteInfo(const std::string& address, const std::string& socialId, int pingPong)
{
    Send("whiteipcheck", {socialId, address}, {.ping = {pingPong}});
}

void DBCallBack_WhiteInfo(const Answer& answer)
{
    const auto state = StateManager::Instance();
    const bool mayPlay = answer["data"].AsText() != "false";
    state->gWhitePingPong = Number(answer["pong"][1]);
    if (state->gWhitePingPong == 0)
    {
        state->gIsWhiteCheckNeed = false;
        state->gIsWhiteCheckSuccess = GameUtilManager::Instance()->gWhiteCheck = mayPlay;
    }
    else if (!mayPlay)
        TellMaintenance(); // in the town: the server has closed meanwhile
}

void StateManager::CheckExitIP(int pingPong)
{
    start(AskForWhiteList(pingPong));
}

Sequence StateManager::AskForWhiteList(int pingPong)
{
    const std::string page = readSettings(packageFiles()).addressEcho;
    const auto request = http().get(page, 20);
    co_await finished(request);
    const std::string address = request->error().empty() ? ReadAddress(request->body()) : unknownAddress;
    DBSend_WhiteInfo(address, "0", pingPong);
}

} // namespace quillhaven

#include "game/white_list_requests.h"

#include "core/game_util_manager.h"
#include "core/state_manager.h"
#include "net/db_send_manager.h"
#include "ui/in_game_notice_requests.h"

namespace quillhaven
{

const std::vector<ServerMode> whiteListModes = {{"whiteipcheck", DBCallBack_WhiteInfo}};

void DBSend_WhiteInfo(e_ServerPHPType script, const std::string& address, const std::string& socialId, int pingPong)
{
    Send(script, "whiteipcheck", {socialId, address}, {.ping = {pingPong}});
}

void DBCallBack_WhiteInfo(const Answer& answer)
{
    const auto state = StateManager::Instance();
    const bool mayPlay = answer["data"].AsText() != "false";
    state->gWhitePingPong = int(answer["pong"][1].AsInt());
    if (state->gWhitePingPong == 0)
    {
        state->gIsWhiteCheckNeed = false;
        state->gIsWhiteCheckSuccess = GameUtilManager::Instance()->gWhiteCheck = mayPlay;
    }
    else if (!mayPlay)
        TellMaintenance(); // in the town: the server has closed meanwhile
}

} // namespace quillhaven

#include "core/white_list_requests.h"

#include "core/app_services.h"
#include "core/game_util_manager.h"
#include "core/state_manager.h"
#include "net/db_send_manager.h"
#include "ui/error_popup.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

// In the town, the server has closed meanwhile.
void TellMaintenance()
{
    const auto texts = LocalizationManager::Instance();
    const bool loaded = texts->IsLoadedLocalization();
    const bool korean = texts->GetNowLanguageEnum() == LocalizationManager::KOREAN;
    const std::string quit = loaded ? texts->GetJsonLabelTextByIndex(356) : korean ? "종료" : "Quit";
    const std::string text = loaded   ? texts->GetJsonLabelTextByIndex(1288)
                             : korean ? "서버점검으로 인해\n게임을 종료합니다."
                                      : "Maintenance is in progress.\nPlease Try Again";
    ShowErrorPopup(quit, text, [] { MoveToIntroGPTrue(true); });
}

} // namespace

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
        TellMaintenance();
}

} // namespace quillhaven

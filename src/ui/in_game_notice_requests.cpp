/*
 * Sends one request for two purposes and sorts out the answer. A flag sent as the ping is read
 * back from the pong and tells the login's check from the ticker's question. A ban is dealt with
 * before either: it opens a popup that closes the game, and neither the login nor the notices go
 * on.
 */
#include "ui/in_game_notice_requests.h"

#include "core/app_services.h"
#include "core/game_util_manager.h"
#include "core/state_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "ui/in_game_notice.h"
#include "ui/localization_manager.h"
#include "ui/popups/error_popup.h"

namespace quillhaven
{

namespace
{

// The values are compared with the number in the answer, so their order must stay: 2 is
// Restricted.
enum Ban
{
    None,
    Maintenance,
    Restricted,
    WhiteListOnly,
};

// May come before there is a text table.
void TellWhyNot(int64_t ban)
{
    const auto texts = LocalizationManager::Instance();
    std::string button = ByLanguage("종료", "Quit");
    std::string message =
        ByLanguage("서버점검으로 인해\n게임을 종료합니다.", "Maintenance is in progress.\nPlease Try Again");
    if (ban == Restricted)
        message = ByLanguage("접속이 제한되었습니다.\n고객센터에 문의바랍니다.",
                             "Access is restricted.\nPlease contact\nthe customer center.");
    // WhiteListOnly and unknown numbers keep the built-in maintenance text, even when the table is
    // loaded.
    if (texts->IsLoadedLocalization() && (ban == Maintenance || ban == Restricted))
    {
        button = texts->GetJsonLabelTextByIndex(356);
        message = texts->GetJsonLabelTextByIndex(ban == Maintenance ? 1288 : 1289);
    }
    ShowErrorPopup(button, message, [] { CloseApp(true); });
}

} // namespace

void TellMaintenance()
{
    TellWhyNot(Maintenance);
}

const ServerModes inGameNoticeModes{{"ingamenotice", Script::User, DBCallBack_InGameNotice}};

void DBSend_InGameNotice(bool checkBanStateOnly)
{
    Send("ingamenotice", {LocalizationManager::Instance()->GetNowLanguageNameCode()},
         {.ping = {checkBanStateOnly ? "1" : "0"}, .netLock = false});
}

void DBCallBack_InGameNotice(const Answer& answer)
{
    const int64_t ban = answer["ban"].AsInt();
    // With gWhiteCheck set, a player passes every ban but Restricted: 1 and 3 are ignored, 2 still
    // stops the game.
    if (ban != None && (!GameUtilManager::Instance()->gWhiteCheck || ban == Restricted))
    {
        if (ban == WhiteListOnly)
            StateManager::Instance()->CheckExitIP(1);
        return TellWhyNot(ban);
    }

    const bool checkedBanStateOnly = answer["pong"][1].AsInt() != 0;
    if (checkedBanStateOnly)
        return StateManager::Instance()->SetLogin_State(LI_USER_BAN_CHECK_SUCCESS);
    std::vector<std::string> lines;
    // Each notice is a list of lines; all of them are joined into one list in the order of the
    // answer.
    for (const Answer& notice : answer["data"])
        for (const Answer& line : notice)
            lines.push_back(line.AsText());
    // Starting with an empty list would still create the ticker or move it back to the screen.
    if (!lines.empty())
        StartInGameNotice(lines);
}

} // namespace quillhaven

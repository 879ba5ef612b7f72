// What the player is told when the road to the server breaks, and where it leads.
#include "account/auth_manager.h"
#include "core/analytics.h"
#include "core/app_services.h"
#include "core/state_manager.h"
#include "engine/device.h"
#include "engine/json.h"
#include "engine/log.h"
#include "net/db_send_manager.h"
#include "net/network_crash_log_manager.h"
#include "ui/in_game_notice.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/popup_new.h"
#include "ui/question.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

using Log = NetworkCrashLogManager;
using WayOut = void (DBSendManager::*)();

constexpr int okLabel = 198;
constexpr vec3 beforeAllElse{0, 0, -6000};

// The popup has one button, and no other way past it.
Ref<UIPanelHVPopupNewScript> OpenErrorPopup(WayOut out)
{
    const auto popup = OpenScreen<UIPanelHVPopupNewScript>(e_UiPanel_HVPopupError);
    popup->object().setPosition(beforeAllElse);
    popup->OkBtnRetutn = popup->CancelBtnRetutn = [out](const std::string&) { (*DBSendManager::Instance().*out)(); };
    return popup;
}

// Before the text table is there, the texts are those built in.
void ShowError(int label, const std::string& builtInButton, const std::string& builtInText, const std::string& mark,
               WayOut out)
{
    const auto texts = LocalizationManager::Instance();
    const bool loaded = texts->IsLoadedLocalization();
    const std::string text = loaded ? texts->GetJsonLabelTextByIndex(label) : builtInText;
    OpenErrorPopup(out)->StartHVPopupNewScriptOneBtn(loaded ? texts->GetJsonLabelTextByIndex(okLabel) : builtInButton,
                                                     text + mark);
}

bool IsTownPlayed()
{
    const auto state = StateManager::Instance();
    return state->GetLevel_2_State() == L2_PLAY_FIELD_GAME && !state->activeLoading;
}

} // namespace

// Only the first failure acts; the game then waits for its restart.
void DBSendManager::NetworkFailed(bool timeOut, const std::string& error)
{
    if (std::exchange(isNetworkError, true))
        return;
    note(timeOut ? "The server doesn't answer" : "The server can't be reached: " + error);
    Log::Instance()->SendCrash(timeOut ? Log::TimeOut_AppSelf : Log::UnstableNetwork, error);
    ClearCallCount();
    StateManager::Instance()->HideNetLoading();

    const auto texts = LocalizationManager::Instance();
    const bool signedIn = AuthManager::Instance()->isFirstSocialCallOK;
    const WayOut out = timeOut && !signedIn ? &DBSendManager::CloseApp : &DBSendManager::MoveStartScene;
    const std::string text = timeOut ? texts->GetLanguageMessageByErrCode(_ERROR_ON_A05, !signedIn) + "....."
                             : device().network() == Network::None ? texts->GetNowLanguageMessage_Error_2()
                                                                   : texts->GetNowLanguageMessage_Error_1();
    OpenErrorPopup(out)->StartHVPopupNewScriptOneBtnLocal(texts->GetNowLanguageMessage_Yes(), text);
    StateManager::Instance()->activeGameClose |= timeOut;
    ClearSendMsgList();
}

void DBSendManager::SessionKeyRefused(int ping)
{
    constexpr int otherDevice = 1156;

    if (isFBSate)
        return;
    Log::Instance()->SendCrash(Log::SessionKeyDiffErr, "", ping, 6);
    const auto texts = LocalizationManager::Instance();
    ShowError(otherDevice, texts->GetNowLanguageMessage_Confirm(), texts->GetNowLanguageMessage_Error_4(), "",
              &DBSendManager::CloseApp);
}

void DBSendManager::ReturnCodeFailed(const Answer& answer)
{
    const int64_t code = answer["retcd"].AsInt();
    if (code == offerEnded)
        return OfferEnded();
    Log::Instance()->SendCrash(Log::ReturnCodeErr, "", Number(answer["pong"][0]), code);
    ReturnCodeErrorPopup(code);
}

void DBSendManager::ReturnCodeErrorPopup(int64_t code)
{
    constexpr int restart = 1913, tryLater = 1915;

    SendAllAnalyticsCustomEvent("SVR_EXCEPTION", {{"Exception_Index", code}});
    const auto texts = LocalizationManager::Instance();
    const std::string mark = " [" + std::to_string(code) + "]";
    if (IsTownPlayed())
        ShowError(restart, texts->GetNowLanguageMessage_Confirm(), texts->GetNowLanguageMessage_Error_A07(false), mark,
                  &DBSendManager::MoveStartScene);
    else
        ShowError(tryLater, texts->GetNowLanguageMessage_Yes(), texts->GetNowLanguageMessage_Error_A07(true), mark,
                  &DBSendManager::CloseApp);
}

void DBSendManager::CodeRefused()
{
    constexpr int refused = 384;
    PopupError(Text(refused));
}

// It was there when the player was asked, and ended before the answer. Nothing has been paid: the game says so and goes
// on, without the screens that still show it.
void DBSendManager::OfferEnded(int text)
{
    if (StateManager::Instance()->activeLoading)
        return; // the town that comes knows what there is
    UiManager::Instance()->CloseUIExceptMain();
    ShowMessage(Text(text));
}

void DBSendManager::UnknownMode(const std::string& mode, int ping)
{
    const auto texts = LocalizationManager::Instance();
    OpenErrorPopup(&DBSendManager::MoveStartScene)
        ->StartHVPopupNewScriptOneBtn(texts->GetNowLanguageMessage_Yes(), texts->GetNowLanguageMessage_Error_2());
    Log::Instance()->SendCrash(Log::CallbackParseErr, "mode : " + mode, ping);
    isNetworkError = true;
}

void DBSendManager::PopupError(const std::string& text)
{
    OpenErrorPopup(&DBSendManager::MoveStartScene)->StartHVPopupNewScriptOneBtn(Text(okLabel), text);
}

void DBSendManager::CloseApp()
{
    quillhaven::CloseApp(true);
}

void DBSendManager::PreStopCoroutine()
{
    StopInGameNotice();
    isFBSate = true;
}

} // namespace quillhaven

// The start scene asks whether the servers are open and this build may play.
#include "core/analytics.h"
#include "core/app_services.h"
#include "core/asset_bundle_manager.h"
#include "core/game_res_manager.h"
#include "core/resolution_manager.h"
#include "core/state_manager.h"
#include "engine/json.h"
#include "engine/services.h"
#include "engine/text.h"
#include "game/start_scene_controller.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "net/network_crash_log_manager.h"
#include "services/ad_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/error_popup.h"
#include "ui/popups/game_check_popup.h"

namespace quillhaven
{

namespace
{

enum ServerType
{
    Invited, // open to devices on the white list
    Open,
    Maintenance,
};

int NumberOf(const std::string& text)
{
    return parseNumber<int>(text).value_or(0);
}

// 1.10 is newer than 1.9.
bool IsOlder(const std::string& version, const std::string& other)
{
    const auto parts = [](const std::string& text) {
        std::vector<int> numbers;
        std::istringstream in(text);
        for (std::string part; std::getline(in, part, '.');)
            numbers.push_back(NumberOf(part));
        return numbers;
    };
    return parts(version) < parts(other);
}

// The dots tell us which error a player saw.
std::string DownloadError(const std::string& error)
{
    const auto texts = LocalizationManager::Instance();
    const auto has = [&](const char* part) { return error.find(part) != error.npos; };
    if (has("<html>"))
        return texts->GetLanguageMessageByErrCode(_ERROR_ON_A05) + ".....";
    if (has("Couldn't"))
        return texts->GetLanguageMessageByErrCode(_ERROR_ON_A02) + "..";
    if (has("404"))
        return texts->GetLanguageMessageByErrCode(_ERROR_ON_A03) + "...";
    return texts->GetLanguageMessageByErrCode(_ERROR_ON_A01) + ".";
}

// Only what is a web address is opened.
void LinkUrlApp(const std::string& url)
{
    OpenURL(url);
    CloseApp(false);
}

void LeaveThrough(UIPanelGameCheckPopup& popup)
{
    popup.OkBtnReturn = LinkUrlApp;
    popup.CancelBtnReturn = [](const std::string&) { CloseApp(false); };
}

} // namespace

// The game closes; nothing of the road comes after this.
Sequence StartSceneController::TheEnd()
{
    const auto never = [] { return false; };
    co_await until(never);
}

// A new try can be seen, however soon it fails.
Sequence StartSceneController::Try(Http::Request request)
{
    constexpr double tooShortToShow = 0.3, leastToSee = 1.3;
    const auto state = StateManager::Instance();
    const double begin = Time::clock;
    state->ShowNetLoading(tooShortToShow);
    co_await finished(request);
    const auto seen = [request, begin] { return request->error().empty() || Time::clock - begin > leastToSee; };
    co_await until(seen);
    state->HideNetLoading();
}

Sequence StartSceneController::AskToRetry(std::string message)
{
    const auto wanted = std::make_shared<bool>(false);
    ShowErrorPopup(LocalizationManager::Instance()->GetNowLanguageMessage_Yes(), message, [wanted] { *wanted = true; });
    const auto pressed = [wanted] { return *wanted; };
    co_await until(pressed);
    co_await seconds(0.5);
}

Sequence StartSceneController::ServerCheck()
{
    const auto server = DBSendManager::Instance();
    const auto state = StateManager::Instance();
    AppClientManager::Instance()->StartAppSetting();
    ActivitePanel(panelDown);
    HVAssetBundleManager::Instance()->IntroMovieFileCheck("intro_1.mp4");

    std::optional<s_ServerCheckData> info;
    while (!info)
    {
        server->isNetworkError = state->activeGameClose = false;
        SendAllAnalyticsCustomEvent("GameInfo_Download_Start");
        const std::string address =
            AppClientManager::URLAntiCacheRandomizer(AppClientManager::Instance()->GetGameInfoJsonUrl());
        const auto request = http().get(address, int(server->mTimeout));
        co_await Try(request);
        SendAllAnalyticsCustomEvent("Gameinfo_Download_End");
        if (request->error().empty())
            info = GetServerData(request->body());
        if (info && NumberOf(info->serverType) > Maintenance)
            info.reset();
        if (info)
            break;
        server->isNetworkError = true;
        const std::string message = DownloadError(request->error());
        co_await AskToRetry(message);
    }
    pServerData = state->gServerData = *info;
    const auto texts = LocalizationManager::Instance();
    state->gServerCheckInfo = {readInstant(info->chkEndTime), texts->GetNowLanguageTimeFormat(),
                               texts->GetNowLanguageTimeFormat_M()};
    ShowBuild();
    if (pServerData.marketType.empty())
    {
        state->activeGameClose = true;
        const std::string message =
            LocalizationManager::Instance()->GetLanguageMessageByErrCode(_ERROR_ON_A04) + "....";
        co_await AskToRetry(message);
        CloseApp(false);
        co_await TheEnd();
    }
}

void StartSceneController::ShowBuild()
{
    const auto client = AppClientManager::Instance();
    const auto edges = ResolutionManager::Instance();
    NetworkCrashLogManager::Instance()->showNetworkCrash = pServerData.showNetworkCrash == "1";
    if (!pServerData.buildType.empty())
        client->SetServer(NumberOf(pServerData.buildType));

    edges->SetResPos(devVersionLabel->object(), true, true);
    edges->SetResPos(devUserIDLabel->object(), false, true);
    edges->SetResPos(countryLanLabel->object(), false, true);
    devVersionLabel->text = "v" + client->GetVersionString();
    devVersionLabel->object().setActive(true);
    devUserIDLabel->text = countryLanLabel->text = "";
}

Sequence StartSceneController::WhiteIPCheck()
{
    const auto state = StateManager::Instance();
    SendAllAnalyticsCustomEvent("Server_Stat_Check_Start");
    const int server = NumberOf(pServerData.serverType);
    if (server == Maintenance)
        co_await ServerServiceCheck();

    state->gProgStr = " (2/10)";
    AdManager::Instance()->Init();
    state->gIsWhiteCheckNeed = server == Invited; // an earlier question may have got no answer
    if (state->gIsWhiteCheckNeed)
        state->CheckExitIP(0);
    SendAllAnalyticsCustomEvent("Server_Stat_Check_End");
    services().pushMessages->listen([](std::string) {}, [](std::string) {});

    const auto answered = [state] { return !state->gIsWhiteCheckNeed; };
    co_await until(answered);
    if (!state->gIsWhiteCheckSuccess)
        co_await ServerServiceCheck();
}

Sequence StartSceneController::ServerServiceCheck()
{
    const auto popup = OpenScreen<UIPanelGameCheckPopup>();
    popup->StartGameCheckPopup(pServerData, false);
    LeaveThrough(*popup);
    StateManager::Instance()->activeGameClose = true;
    co_await TheEnd();
}

Sequence StartSceneController::ServerInfoCheck()
{
    const std::string own = AppClientManager::Instance()->GetAppVersion();
    const bool mayWait =
        pServerData.updateType == "1" && (pServerData.buildType.empty() || !IsOlder(own, pServerData.miniClientVer));
    if (mayWait || !IsOlder(own, pServerData.clientVer))
        co_return;
    const auto popup = OpenScreen<UIPanelGameCheckPopup>();
    popup->StartGameUpdatePopup(pServerData, false);
    LeaveThrough(*popup);
    co_await TheEnd();
}

} // namespace quillhaven

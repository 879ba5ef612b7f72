// The start scene downloads what the game needs, and finds the player's account or makes a new one.
#include "account/account_requests.h"
#include "account/agree_popup.h"
#include "account/user_info_requests.h"
#include "core/analytics.h"
#include "core/asset_bundle_manager.h"
#include "core/log_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "data/local_json_call_manager.h"
#include "engine/jobs.h"
#include "engine/json.h"
#include "engine/preferences.h"
#include "game/start_scene_controller.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "ui/in_game_notice_requests.h"
#include "ui/loading_images.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_alert.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// What the player reads, hears and sees before the town loads all tables.
std::vector<std::shared_ptr<const Job>> LoadFirstTables()
{
    return {LocalizationManager::localizationData.loadOnWorker(), HVSoundManager::soundAllDataDic.loadOnWorker(),
            loadingImgData.loadOnWorker()};
}

} // namespace

Sequence StartSceneController::DataDownloadStart()
{
    const auto store = HVAssetBundleManager::Instance();
    const auto texts = LocalizationManager::Instance();
    StateManager::Instance()->gProgStr = " (6/10)";
    preferences().set("isDownloadAgree", 1);
    if (const auto sound = HVSoundManager::Instance(); !sound->IsBGMPlaying() && !sound->IsBGMMute())
        sound->StartIntroSound(); // a town's music plays on
    ActivitePanel(panelDown);
    bundleDownSliser->setValue(0);

    SendAllAnalyticsCustomEvent("Bundle_Data_Start");
    const std::string address = AppClientManager::Instance()->GetCdnUrl() + "BundleList/AssetListData.json";
    store->SetSlider(bundleDownSliser);
    store->SetGuageLabel(downloadGuageLabel);
    for (;;)
    {
        const std::string fresh = AppClientManager::URLAntiCacheRandomizer(address);
        const auto request = http().get(fresh);
        co_await Try(request);
        if (auto list = request->error().empty() ? GetAssetListData(request->body()) : std::nullopt)
        {
            store->UseAssetList(std::move(*list));
            co_await store->DownloadJsonAssetBundle();
            if (store->IsLoadBundle(texts->GetJsonLanguageBundleName()))
                break;
        }
        const std::string message = texts->GetLanguageMessageByErrCode(_ERROR_ON_A01) + ".";
        co_await AskToRetry(message);
    }
    const auto tables = LoadFirstTables();
    for (const auto& table : tables)
        co_await finished(table);
    // The others begin anew, too: a town that was there before waits for them.
    StateManager::Instance()->isReloadLocalizationFiles = GameDataManager::Instance()->GameFirstLoading;
    bundleDownSliser->setValue(1);
    downloadGuageLabel->text = "100%";
    SendAllAnalyticsCustomEvent("Bundle_Data_End");
}

Sequence StartSceneController::AgreeToTerms()
{
    StateManager::Instance()->gProgStr = " (8/10)";
    if (preferences().number("TermsAgree") == 1)
        co_return;
    if (!AppClientManager::Instance()->isUseGameTerms)
    {
        UserDataManager::Instance()->SavePassGameTerms();
        co_return;
    }
    const auto agreed = std::make_shared<bool>(false);
    const auto popup = OpenScreen<UIPanelPopupAgree>();
    popup->StartPopupAgree(true);
    popup->agreeBtnCallback = [agreed] { *agreed = true; };
    const auto done = [agreed] { return *agreed; };
    co_await until(done);
}

// The server's answers bring the login on, see the requests.
Sequence StartSceneController::Account()
{
    constexpr int touchToStart = 332;

    const auto state = StateManager::Instance();
    while (state->GetLogin_State() != LI_USER_BAN_CHECK_SUCCESS)
    {
        Do_Proc_Account();
        co_await nextFrame();
    }
    touchStartLabel->text = touchStartLabel_Login->text = Text(touchToStart);
    ActivitePanel(panelLoginStart);
}

void StartSceneController::Do_Proc_Account()
{
    const auto state = StateManager::Instance();
    switch (state->GetLogin_State())
    {
    case LI_LOGIN_START:
        state->gProgStr = " (9/10)";
        return FindAccount();
    case LI_INPUT_NAME_START:
        ActivitePanel({});
        state->SetLogin_State(LI_INPUT_NAME_WAIT);
        return DBSend_Get_Account_HV();
    case LI_LOGIN_COMPLETE:
        devUserIDLabel->text = UserDataManager::Instance()->NickName();
        countryLanLabel->text = LocalizationManager::Instance()->GetNowCountryCode();
        state->gProgStr = " (10/10)";
        return state->SetLogin_State(LI_USER_BAN_CHECK);
    case LI_USER_BAN_CHECK:
        SendAllAnalyticsCustomEvent("User_Kick_Check");
        state->SetLogin_State(LI_USER_BAN_CHECK_WAIT);
        return DBSend_InGameNotice(true);
    case LI_POPUP_ALERT:
        state->SetLogin_State(LI_POPUP_ALERT_WAIT);
        return panelPopupAlert->LoginPopupAlert();
    default:
        return;
    }
}

void StartSceneController::FindAccount()
{
    const auto state = StateManager::Instance();
    const auto user = UserDataManager::Instance();
    state->SetLogin_State(LI_USERINFO_WAIT);
    if (!user->LoadLocalUserData())
    {
        ActivitePanel({});
        return DBSend_Get_Newsid();
    }
    const auto tools = LogManager::Instance();
    if (tools->IsChangeUser())
        user->qh_LUD.social_id = tools->ChangeUserSID();
    DBSend_Get_UserInfo();
}

} // namespace quillhaven

#include "game/start_scene_controller.h"

#include "account/auth_manager.h"
#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/local_push.h"
#include "core/resolution_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/services.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "net/app_client_manager.h"
#include "town/ground/season_mood.h"
#include "ui/localization_manager.h"
#include "ui/popups/error_popup.h"
#include "ui/popups/ui_popup_alert.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const LayoutClasses startSceneControllerClass{classOf<StartSceneController>};

void StartSceneController::describe(Class<StartSceneController> c)
{
    using C = StartSceneController;
    c.fields<&C::panelDown, &C::panelLoginStart, &C::panelGameReady, &C::panelPopupAlert, &C::titleLogo>();
    c.field<&C::titleLogo_img>("titleLogo");
    c.fields<&C::touchStartLabel, &C::touchStartLabel_Login, &C::downloadLabel, &C::downloadGuageLabel,
             &C::bundleDownSliser, &C::serverTypeLabel, &C::clientVerLabel, &C::devVersionLabel, &C::devUserIDLabel,
             &C::countryLanLabel>();
    c.click("panelGameReady", &C::ChangeNextStateAddSound);
}

void StartSceneController::on_start()
{
    UiManager::Instance()->HideAllActiveUiObject();
    devVersionLabel->object().setActive(false);
    SendAllAnalyticsCustomEvent("Keyboard_Init");
    services().softKeyboard->setLook({.ownTextLine = false});
    GameDataManager::Instance()->ResetRetryCount();
    titleLogo_img->spriteName = LocalizationManager::Instance()->GetStartTitleName();
    ActivitePanel({});
    ShowLastSeason(object());

    const auto state = StateManager::Instance();
    state->SetLevel_1_State(L1_TITLE_MENU);
    state->Set_Game_scene_num(START_SCENE);
    state->SetLogin_State(LI_LOGIN_START); // whatever led here: what the town forgot comes with the login
    state->gProgStr = " (1/10)";
    start(ShowProgress());
    InitLocalNotification();
    start(Road());
}

Sequence StartSceneController::Road()
{
    const auto state = StateManager::Instance();
    const auto clock = GameTimeManager::Instance();

    co_await ServerCheck();
    co_await WhiteIPCheck();
    co_await CreateID();

    state->gProgStr = " (5/10)";
    const auto serverTold = [clock] { return clock->firstTimeLoad; };
    co_await until(serverTold);
    co_await DataDownloadStart();
    state->gProgStr = " (7/10)"; // the film is shown on the way into the town
    co_await AgreeToTerms();
    co_await Account();
    co_await TitleMenu();
    const auto isRoadClear = [] { return !IsErrorPopupOpen(); };
    co_await until(isRoadClear);
    CallFieldLoadingScene();
}

Sequence StartSceneController::CreateID()
{
    co_await ServerInfoCheck();
    const auto client = AppClientManager::Instance();
    const auto account = AuthManager::Instance();
    StateManager::Instance()->gProgStr = " (3/10)";
    account->Init();
    GameTimeManager::Instance()->StartGameTimer();
    client->SetAssertFolder(pServerData.assertfolder);
    serverTypeLabel->text = client->GetServerUrl();
    clientVerLabel->text = client->GetAppVersion();

    const auto signedIn = [account] { return account->IsGPLoginEnd() && account->isFirstSocialCallOK; };
    co_await until(signedIn);
    SendAllAnalyticsCustomEvent("PLATFORM_CONNECT");
}

Sequence StartSceneController::ShowProgress()
{
    for (size_t dots = 1;; dots = dots % 5 + 1)
    {
        const std::string progress = StateManager::Instance()->gProgStr + std::string(dots, '.');
        downloadLabel->text = formatText(LocalizationManager::Instance()->GetNowLanguageMessage_News(), progress);
        co_await realSeconds(0.7);
    }
}

// The first title of a run leads on by itself; back from the town, the player decides.
Sequence StartSceneController::TitleMenu()
{
    if (!StateManager::Instance()->isBackToGame)
    {
        SetTitleLogo(true);
        co_await seconds(1.2);
        co_return;
    }
    SetTitleLogo(false);
    ActivitePanel(panelGameReady);
    const auto left = [this] { return isTitleLeft; };
    co_await until(left);
}

void StartSceneController::ChangeNextStateAddSound()
{
    later(0.5, callOf(this, &StartSceneController::ChangeNextState));
}

void StartSceneController::CallFieldLoadingScene()
{
    const auto state = StateManager::Instance();
    state->ChangeScene(LOADING_SCENE);
    state->SetLevel_2_State(L2_EXIT_START_SCENE);
    state->SetLevel_2_State_Next(L2_LOAD_FIELD_GAME);
}

void StartSceneController::SetTitleLogo(bool entrance)
{
    const auto play = [](Ref<Tween> tween) { tween->replay(); };
    titleLogo->setActive(true);
    titleLogo_img->color.a = entrance ? 0 : 1;
    titleLogo->setScale(vec3(entrance ? 5 : 1));
    for (const Ref<Tween> tween : {Ref<Tween>(titleLogo->get<AlphaTween>()), Ref<Tween>(titleLogo->get<ScaleTween>()),
                                   Ref<Tween>(titleLogo->get<RotationTween>())})
    {
        if (entrance)
            play(tween);
        else
            tween->setEnabled(false);
    }
    play(titleLogo->get<PositionTween>());
}

// They belong at the lower edge of the screen; those that aren't shown wait below it, as far as they take touches.
void StartSceneController::ActivitePanel(Ref<Object> shown)
{
    constexpr float outOfReach = -4000;
    for (const auto& panel : {panelDown, panelLoginStart, panelGameReady})
    {
        ResolutionManager::Instance()->SetResYPos(*panel, false);
        panel->setPosition({0, panel == shown ? 0 : outOfReach, 0});
    }
}

} // namespace quillhaven

#include "game/main_logo.h"

#include "account/auth_manager.h"
#include "core/field_load_manager.h"
#include "core/resolution_manager.h"
#include "core/state_manager.h"
#include "engine/gui.h"
#include "engine/runtime.h"
#include "engine/text.h"
#include "net/app_client_manager.h"
#include "net/settings.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

constexpr double logoTime = 1.5;
constexpr int lastLevelWithoutPrompt = 32;
constexpr const char* notificationPermission = "android.permission.POST_NOTIFICATIONS";

// A phone names its system like "Android OS 13 / API-33"; others have no such level.
int ApiLevel(const std::string& system)
{
    const size_t level = system.find("API-");
    return level == system.npos ? 0 : parseNumber<int>(system.substr(level + 4, 2)).value_or(0);
}

} // namespace

const LayoutClasses mainLogoClass{classOf<CMainLogo>};

void CMainLogo::describe(Class<CMainLogo> c)
{
    c.fields<&CMainLogo::panel_DevLogo, &CMainLogo::greeting, &CMainLogo::gIsNotchTest>();
}

void CMainLogo::on_create()
{
    runtime().frameRate = 60;
    FieldLoadManager::Instance();
    ResolutionManager::Instance()->gIsNotchTest = gIsNotchTest;
    if (gIsNotchTest)
        start(WaitForNotchTest());
    else
        GameStart();
}

Sequence CMainLogo::WaitForNotchTest()
{
    const auto passed = [this] { return gIsNotchTestPassOn; };
    co_await until(passed);
    GameStart();
}

void CMainLogo::GameStart()
{
    const int build = AppClientManager::Instance()->buildType;
    const Settings settings = readSettings(packageFiles());
    services().attribution->start({.token = settings.attributionToken,
                                   .secret = settings.attributionSecret,
                                   .production = build == 100 || build == 30});
    AuthManager::Instance()->InitCI();

    WorkState& state = StateManager::Instance()->PopWorkState();
    if (state.level_1_w_s == L1_NO_WORK)
    {
        state.level_1_w_s = L1_LOGO;
        state.level_2_w_s = L2_CHECK_PERMISSION;
    }
    if (state.level_2_w_s == L2_CHECK_PERMISSION)
        start(CheckAndroidPermission());
}

Sequence CMainLogo::CheckAndroidPermission()
{
    co_await seconds(0.2);
    Permissions& permissions = *services().permissions;
    if (ApiLevel(device().system) > lastLevelWithoutPrompt && !permissions.granted(notificationPermission))
    {
        permissions.request(notificationPermission); // the logo does not wait for the answer
        co_await seconds(0.1);
    }
    co_await SetLogoCompany();
}

Sequence CMainLogo::SetLogoCompany()
{
    const auto state = StateManager::Instance();
    state->SetLevel_2_State(L2_PLAY_Logo_Company);
    if (greeting)
        greeting->text = ByLanguage("나만의 마을", "A town of your own");
    if (panel_DevLogo)
        panel_DevLogo->alpha = 1;
    co_await seconds(logoTime);
    state->SetLevel_2_State(L2_EXIT_Logo_Company);
    state->SetLevel_2_State_Next(L2_LOAD_START_SCENE);
    state->ChangeScene(START_SCENE);
}

void CMainLogo::on_gui()
{
    if (!gIsNotchTest)
        return;
    struct Row
    {
        const char* name;
        std::string& value;
        float y;
    };
    for (const Row& row :
         {Row{"Device : ", gTestDevice, 10}, {"Notch : ", gTestNotch, 90}, {"Margin : ", gTestMargin, 170}})
    {
        gui().label({10, row.y}, row.name);
        gui().textField({{150, row.y}, {270, row.y + 80}}, row.value, 20);
    }
    const vec2 screen = screenSize();
    gui().label({10, screen.y - 100}, device().model);
    if (!gIsNotchTestPassOn && gui().button({{screen.x - 200, 100}, {screen.x - 150, 150}}, "Start"))
    {
        ResolutionManager::Instance()->SetTestNotch(gTestDevice, gTestNotch, gTestMargin);
        gIsNotchTestPassOn = true;
    }
}

} // namespace quillhaven

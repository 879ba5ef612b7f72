// What the state manager does for everybody: the network indicator, the strip of news, the greeting, the white list.
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "game/white_list_requests.h"
#include "net/settings.h"
#include "social/friends/friend_requests.h"
#include "tutorial/ui_conv.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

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

// None between two scenes, when there is no screen.
Ref<Object> StateManager::PanelOfScreen(Ref<Object>& kept, const char* name)
{
    const auto screen = UiManager::Instance()->GetUiRoot2D();
    if (!kept && screen)
        kept = addChild(screen, GameDataManager::uiPrefabUrl + name);
    return kept;
}

void StateManager::ShowNetLoading()
{
    constexpr vec3 beforeAllElse{0, 0, -8000};
    const auto panel = PanelOfScreen(uiPanelNetInfo, "UIPannelNetInfo");
    if (!panel)
        return;
    panel->setPosition(beforeAllElse);
    panel->setActive(true);
    panel->child(1)->setActive(false);
    restart(Co_ShowInfoInfoGage, ShowIndicator());
}

Sequence StateManager::ShowIndicator()
{
    co_await seconds(1);
    if (!uiPanelNetInfo)
        co_return;
    UiManager::Instance()->DisableLoadingActiveUI();
    uiPanelNetInfo->child(1)->setActive(true);
}

void StateManager::HideNetLoading()
{
    Co_ShowInfoInfoGage.stop();
    if (uiPanelNetInfo)
        uiPanelNetInfo->setActive(false);
}

void StateManager::SetPlayBlock(bool block)
{
    PanelOfScreen(uiPanelPlayBlock, "UIPannelPlayBlock")->setActive(block);
}

void StateManager::ShowInfoString(const std::string& text, bool play)
{
    const auto strip = PanelOfScreen(uiPanelLoadInfo, "UIPannelLoadInfo");
    strip->setActive(true);
    strip->child(0)->child(0)->get<Label>()->text = text;
    if (!play)
        return;
    const auto slide = strip->child(0)->get<PositionTween>();
    slide->replay();
}

void StateManager::HideInfoGage()
{
    if (uiPanelLoadInfo)
        uiPanelLoadInfo->setActive(false);
}

void StateManager::StopInfoGageCo()
{
    Co_CheckEndInfoGage.stop();
    Co_CheckEndInfoGage = later(1, callOf(this, &StateManager::HideInfoGage));
}

void StateManager::StartGamePlay()
{
    constexpr int greeting = 1;
    activeFullUI = true;
    Co_GamePlayCheck.stop();
    Co_GamePlayCheck = later(1, [] {
        UiManager::Instance()->GetUIPanelGameObjectActive(
            e_UiPanel_Conv,
            [](Ref<Object> panel) { panel->get<UIConv>()->StartOpenConv(greeting, CONV_NIGHT_ACTION_NONE); },
            {.loadingUI = true});
    });
}

void StateManager::PopUpIntro(int picture)
{
    ShowPicture("StageIntro", formatText("images/intro{0:D1}", picture));
}

void StateManager::PopUpStageMap(int stage)
{
    ShowPicture("StageMap", formatText("images/scenario_{0:D3}", stage));
}

void StateManager::ShowPicture(const char* tag, const std::string& picture)
{
    const auto frame = world().findTagged(tag);
    frame->setWorldPosition(frame->worldPosition() - vec3(0, 2000, 0));
    frame->get<Sprite>()->spriteName = picture;
    activeFullUI = true;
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
    DBSend_WhiteInfo(e_ServerPHPType::User, address, "0", pingPong);
}

void StateManager::UserInfoUpdateCheck()
{
    constexpr int ownProfile = 10;
    if (std::exchange(isReloadUserInfo, false))
        DBSend_GetFriendInfo(e_ServerPHPType::Social, UserDataManager::Instance()->UserGuid(), 0, ownProfile);
}

} // namespace quillhaven

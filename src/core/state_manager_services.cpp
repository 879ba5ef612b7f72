// What the state manager does for everybody: the network indicator and the strip of news.
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "ui/ui_manager.h"
#include "ui/widgets/covers_town.h"

namespace quillhaven
{

// None between two scenes, when there is no screen.
Ref<Object> StateManager::PanelOfScreen(Ref<Object>& kept, const char* name)
{
    const auto screen = UiManager::Instance()->GetUiRoot2D();
    // The caller's own reference is filled, so a panel is made once and reused until that
    // reference is empty again. With no screen and nothing kept, the result is empty.
    if (!kept && screen)
        kept = addChild(screen, GameDataManager::uiPrefabUrl + name);
    return kept;
}

void StateManager::ShowNetLoading(double after)
{
    constexpr vec3 beforeAllElse{0, 0, -8000};
    const auto panel = PanelOfScreen(uiPanelNetInfo, "UIPannelNetInfo");
    if (!panel)
        return;
    panel->setPosition(beforeAllElse);
    panel->setActive(true);
    // Child 1 is what ShowIndicator() turns on after the wait. It is hidden here in case an
    // earlier call has already shown it: with `after` at 1, the panel is there at once and the
    // child a second later.
    panel->child(1)->setActive(false);
    restart(Co_ShowInfoInfoGage, ShowIndicator(after));
}

Sequence StateManager::ShowIndicator(double after)
{
    co_await seconds(after);
    // The panel may have gone with its scene during the wait.
    if (!uiPanelNetInfo)
        co_return;
    UiManager::Instance()->DisableLoadingActiveUI();
    uiPanelNetInfo->child(1)->setActive(true);
}

void StateManager::HideNetLoading()
{
    // A wait still running would otherwise go on to call DisableLoadingActiveUI() after the
    // loading is over.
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
    // Without `play` the new text just replaces the old one, and the strip doesn't slide again.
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
    // The earlier timer goes first, so that after several calls the second counts from the latest
    // one.
    Co_CheckEndInfoGage.stop();
    Co_CheckEndInfoGage = later(1, callOf(this, &StateManager::HideInfoGage));
}

void StateManager::PopUpIntro(int picture)
{
    ShowPicture("StageIntro", formatText("images/intro{0:D1}", picture));
}

void StateManager::PopUpStageMap(int stage)
{
    // Padded to three digits: stage 7 gives "images/scenario_007".
    ShowPicture("StageMap", formatText("images/scenario_{0:D3}", stage));
}

void StateManager::ShowPicture(const char* tag, const std::string& picture)
{
    const auto frame = world().findTagged(tag);
    frame->setWorldPosition(frame->worldPosition() - vec3(0, 2000, 0));
    frame->get<Sprite>()->spriteName = picture;
    // The same frame serves each picture of its tag, so it may have the component from an earlier
    // one.
    if (!frame->get<CoversTown>())
        frame->add<CoversTown>();
}

} // namespace quillhaven

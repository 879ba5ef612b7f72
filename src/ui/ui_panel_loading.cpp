/*
 * Shows a changing picture with a tip, the progress, and a fog that opens at the end.
 * StartUIPanelLoading clears what an earlier run left and starts the picture loop, while
 * IndicatorLabelUpdate takes the progress. LoadingFadeStart ends it, through the fog if isPlayFx
 * is set and otherwise by closing at once. The loop has no end of its own, so stopSequences has to
 * come before the next stage. FieldLoadManager holds the flags shared with the rest of the game.
 */
#include "ui/ui_panel_loading.h"

#include <algorithm>

#include "core/field_load_manager.h"
#include "core/game_engine_manager.h"
#include "core/resolution_manager.h"
#include "data/game_data_manager.h"
#include "ui/loading_images.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/ui_manager.h"
#include "ui/widgets/hv_cut_camara.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelLoading> loadingScreen{e_UiPanel_Loading, "UIPanelLoading", {.z = 0}};
const LayoutClasses loadingActiveUIClass{classOf<UIPanelLoadingActiveUI>};

void UIPanelLoading::describe(Class<UIPanelLoading> c)
{
    using C = UIPanelLoading;
    c.fields<&C::loadingBG, &C::indicatorLabel, &C::tipSprite, &C::tipLabel, &C::nickNameLabel, &C::countryLanLabel,
             &C::progressBar, &C::loadingGObj, &C::fogFx, &C::rightFog, &C::leftFog, &C::blackFx>();
}

// Out to the edges of a wide or a tall screen.
void UIPanelLoading::on_start()
{
    const auto edges = ResolutionManager::Instance();
    for (const auto& label : {nickNameLabel, countryLanLabel})
        edges->SetResPos(label->object(), false, true);
    for (Object* below : {&tipSprite->object(), &indicatorLabel->object(), &tipLabel->object(), &progressBar->object()})
        edges->SetResYPos(*below, false);
    edges->Follow(*this, [this, edges] {
        constexpr float halfHeight = 540;
        // The fog grows with the extra height: 108 gives 1 + 108 / 540 = 1.2.
        fogFx->setScale(vec3(1 + edges->ResVec().y / halfHeight));
    });
}

void UIPanelLoading::StartUIPanelLoading(LoadingImage image)
{
    if (GameEngineManager::Instance()->activeEngineEditor)
        return;
    // Without this a second start would leave two picture loops running side by side.
    stopSequences();
    ResetFogFx(); // a loading that was broken off may have left it half-way
    loadingGObj->setActive(true);
    // The former occasion decides whether a change is asked for: Visit (2) after OwnTown (1)
    // passes true, OwnTown after OwnTown passes false.
    const int occasion = int(image), former = GameDataManager::Instance()->loadingImgType;
    loadingBG->texture = GetLoadingImgTexture2D(occasion, occasion != former, *tipLabel);
    const bool own = image == LoadingImage::OwnTown;
    // Both labels are emptied for a visit, or they would still show the text of the last own-town
    // loading.
    nickNameLabel->text = own ? UserDataManager::Instance()->NickName() : "";
    countryLanLabel->text = own ? LocalizationManager::Instance()->GetNowCountryCode() : "";
    IndicatorLabelUpdate(FieldLoadManager::Progress());
    start(ChangeBackground());
}

Sequence UIPanelLoading::ChangeBackground()
{
    for (;;)
    {
        // The wait comes first, so the picture set by StartUIPanelLoading gets its full time.
        co_await realSeconds(LoadingImageSeconds());
        loadingBG->texture = GetLoadingImgTexture2D(GameDataManager::Instance()->loadingImgType, true, *tipLabel);
    }
}

void UIPanelLoading::IndicatorLabelUpdate(int percent)
{
    // Out-of-range values are held at the ends: 130 reads 100% with a full bar, and 37 sets the
    // bar to 0.37.
    percent = std::clamp(percent, 0, 100);
    indicatorLabel->text = std::to_string(percent) + "%";
    progressBar->setValue(float(percent) / 100);
}

void UIPanelLoading::SetAlpha(float alpha)
{
    object().get<Panel>()->alpha = alpha;
}

void UIPanelLoading::ShowLoadingBG(bool show)
{
    // Without a fog to come the picture must stay, so the call changes nothing.
    if (!FieldLoadManager::Instance()->isPlayFx)
        return;
    loadingGObj->setActive(show);
    fogFx->setActive(!show);
}

void UIPanelLoading::ShowFogFx()
{
    fogFx->setActive(true);
    for (const auto& fog : {rightFog, leftFog})
    {
        // Stopped and put back to the start, the two halves stand still until PlayFx moves them.
        fog->setEnabled(false);
        fog->resetToBeginning();
    }
    loadingGObj->setActive(false);
}

void UIPanelLoading::LoadingFadeStart()
{
    const auto town = FieldLoadManager::Instance();
    // Reads the flag and clears it in one step, so a second call closes the screen without fog
    // unless the flag is set again.
    if (!std::exchange(town->isPlayFx, false))
        return PanelClose();
    town->isLoadFxEnd = true;
    stopSequences();
    loadingGObj->setActive(false);
    fogFx->setActive(true);
    start(PlayFx());
}

// Takes about 1.5 seconds: the fog stands for 0.5 and moves for 1. isLoadFxEnd stays true until
// just before the screen closes.
Sequence UIPanelLoading::PlayFx()
{
    CoverMargins();
    co_await seconds(0.5);
    rightFog->playForward();
    leftFog->playForward();
    co_await seconds(1);
    rightFog->setEnabled(false);
    leftFog->setEnabled(false);
    FieldLoadManager::Instance()->isLoadFxEnd = false;
    Close();
}

void UIPanelLoading::PanelClose()
{
    stopSequences();
    CoverMargins();
    Close();
}

void UIPanelLoading::Close()
{
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

void UIPanelLoading::CoverMargins()
{
    if (const auto cover = world().first<HVCutCamara>())
        cover->SetMarginCutOnOff(true);
}

void UIPanelLoading::ResetFogFx()
{
    FieldLoadManager::Instance()->isLoadFxEnd = false;
    rightFog->setEnabled(false);
    leftFog->setEnabled(false);
}

void UIPanelLoading::PrevChangeSceneReset(bool blackCover)
{
    SetAlpha(1);
    blackFx->setActive(blackCover);
    loadingGObj->setActive(true);
    IndicatorLabelUpdate(0);
}

void UIPanelLoading::UseBlackScreen(bool use)
{
    blackFx->setActive(use);
    // Turning black on makes the panel opaque and leaves it open; turning it off also closes the
    // whole loading screen.
    if (use)
        return SetAlpha(1);
    FieldLoadManager::Instance()->isLoadFxEnd = false;
    Close();
}

void UIPanelLoadingActiveUI::describe(Class<UIPanelLoadingActiveUI> c)
{
    c.field<&UIPanelLoadingActiveUI::loadingLabel>();
}

Sequence UIPanelLoadingActiveUI::CountDots()
{
    // Runs 1, 2, 3 and back to 1, as 3 % 3 + 1 is 1.
    for (size_t dots = 1;; dots = dots % 3 + 1)
    {
        loadingLabel->text = "Loading" + std::string(dots, '.');
        co_await realSeconds(0.7);
    }
}

} // namespace quillhaven

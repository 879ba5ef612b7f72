// The loading screen. It stays up from the title until the town stands, and draws back like fog the first time.
#pragma once

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

enum class LoadingImage
{
    OwnTown = 1,
    Visit = 2, // and the way home
};

class UIPanelLoading : public HVUIPanelInterface
{
public:
    void StartUIPanelLoading(LoadingImage);
    void IndicatorLabelUpdate(int percent);
    void SetAlpha(float);

    void ShowLoadingBG(bool); // as long as the fog is still to come
    void ShowFogFx();
    void LoadingFadeStart(); // the town stands
    void PanelClose();
    void ResetFogFx();

    void PrevChangeSceneReset(bool blackCover);
    void UseBlackScreen(bool);
    void HideBlackCover() { blackFx->setActive(false); }

    // Nobody leaves while the game loads.
    void AndroidBackBtnClick() override {}
    void SystemCloseCall() override {}

    void on_start() override;

    static void describe(Class<UIPanelLoading>);

private:
    Sequence ChangeBackground();
    Sequence PlayFx();
    void Close() override;
    void CoverMargins();

    Ref<TextureView> loadingBG;
    Ref<Label> indicatorLabel, tipLabel, nickNameLabel, countryLanLabel;
    Ref<Sprite> tipSprite;
    Ref<Slider> progressBar;
    Ref<Object> loadingGObj, fogFx, blackFx;
    Ref<PositionTween> rightFog, leftFog;
};

// "Loading" with a growing row of dots.
class UIPanelLoadingActiveUI : public Component
{
public:
    void on_shown() override { start(CountDots()); }

    static void describe(Class<UIPanelLoadingActiveUI>);

private:
    Sequence CountDots();

    Ref<Label> loadingLabel;
};

} // namespace quillhaven

#include "core/video_player_manager.h"

#include "core/analytics.h"
#include "core/asset_bundle_manager.h"
#include "core/subtitles.h"
#include "engine/files.h"
#include "engine/layout.h"
#include "engine/preferences.h"
#include "engine/services.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_panel_loading.h"

namespace quillhaven
{

void VideoPlayerManager::PlayIntroVideo()
{
    constexpr auto seen = "IntroMovePlay";
    constexpr int question = 805, stay = 806, skip = 807;
    const auto film = playerFiles().path("intro_1.mp4");
    if (!preferences().has(seen))
        SendAllAnalyticsCustomEvent("Intro_Movie");
    preferences().set(seen, 1); // once is enough
    if (!film)
        return;
    const auto subtitles =
        TimelineOf(ParseSubtitleSRT(HVAssetBundleManager::Instance()->LoadBundleJsonTostring("subtitle")));
    HVSoundManager::Instance()->StopBgmSound();
    restart(covering, CoverScenes());
    isPlayIntro = true; // it may end at once
    const VideoTexts texts{.question = Text(question), .no = Text(stay), .yes = Text(skip)};
    services().video->play(film->string(), texts, [manager = Ref(this)](bool skipped) {
        skipped ? manager->onVideoClose() : manager->onVideoFinish();
    });
    if (!isPlayIntro)
        return;
    if (!subtitles.empty())
        services().video->setSubtitles(subtitles);
    start(ShowSkipBtn());
}

// A new scene has a new screen to cover.
Sequence VideoPlayerManager::CoverScenes()
{
    for (;;)
    {
        if (const auto root = UiManager::Instance()->GetUiRoot2D(); root && !bgSprite)
            bgSprite = addChild(root, "Prefabs/Q_UI_Prefabs/FilmCover");
        co_await nextFrame();
    }
}

Sequence VideoPlayerManager::ShowSkipBtn()
{
    co_await nextFrame();
    if (const auto loading = FindOpenScreen<UIPanelLoading>())
        loading->SetAlpha(1);
    services().video->showSkipButton();
}

void VideoPlayerManager::onVideoFinish()
{
    constexpr int townMusic = 1;
    Uncover();
    HVSoundManager::Instance()->StartSound(townMusic);
    if (const auto loading = FindOpenScreen<UIPanelLoading>())
        loading->HideBlackCover();
}

void VideoPlayerManager::onVideoClose()
{
    if (isPlayIntro)
        SendAllAnalyticsCustomEvent("Intro_Movie_Skip");
    onVideoFinish();
}

void VideoPlayerManager::onStopVideo()
{
    services().video->stop();
    Uncover();
}

void VideoPlayerManager::Uncover()
{
    isPlayIntro = false;
    covering.stop();
    if (bgSprite)
        bgSprite->destroy();
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::VideoPlayerManager>();

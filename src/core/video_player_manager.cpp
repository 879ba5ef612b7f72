#include "core/video_player_manager.h"

#include "engine/files.h"
#include "engine/preferences.h"
#include "engine/services.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

void VideoPlayerManager::PlayIntroVideo()
{
    preferences().set("IntroMovePlay", 1); // once is enough
    const auto film = playerFiles().path("intro_1.mp4");
    if (!film)
        return;
    isPlayIntro = true;
    services().video->play(film->string(), {}, [manager = Ref(this)](bool) {
        constexpr int townMusic = 1;
        manager->isPlayIntro = false;
        HVSoundManager::Instance()->StartSound(townMusic);
    });
}

void VideoPlayerManager::onStopVideo()
{
    services().video->stop();
    isPlayIntro = false;
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::VideoPlayerManager>();

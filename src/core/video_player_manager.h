// The film that opens the game. The town loads behind it.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class VideoPlayerManager : public HVSingleton<VideoPlayerManager>
{
public:
    bool videoFileCheck = false; // the film is on this device
    bool isPlayIntro = false;

    void PlayIntroVideo();
    void onVideoFinish();
    void onVideoClose(); // the player has seen enough
    void onStopVideo();  // the game begins anew

private:
    void Uncover();
    Sequence CoverScenes();
    Sequence ShowSkipBtn();

    Ref<Object> bgSprite; // black, behind the film
    Running covering;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::VideoPlayerManager>();

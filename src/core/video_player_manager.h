// The film that opens the game.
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
    void onStopVideo();
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::VideoPlayerManager>();

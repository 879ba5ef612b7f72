/*
 * Shows a video on a square as wide as the screen; when the video ends, VideoEndCallback tells
 * VideoPlayerManager first and then closes the panel.
 */
#include "services/device/ui_panel_video.h"

#include "core/video_player_manager.h"
#include "engine/device.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelVideo> videoScreen{"UIPanelVideo", {.isFresh = true}};

void UIPanelVideo::describe(Class<UIPanelVideo> c)
{
    c.field<&UIPanelVideo::videoTexture>();
    c.method<&UIPanelVideo::VideoEndCallback>();
}

void UIPanelVideo::StartVideo()
{
    videoTexture->width = videoTexture->height = device().screen.x;
    videoTexture->object().setActive(true);
}

void UIPanelVideo::VideoEndCallback()
{
    VideoPlayerManager::Instance()->onVideoFinish();
    Close();
}

} // namespace quillhaven

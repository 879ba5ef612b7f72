/*
 * Plays the part of a rewarded video with a panel whose sprite fills over five seconds. show opens
 * it, being shown starts the wait, and the results go back through the callbacks in
 * services().rewardedVideos.
 */
#include "services/quiet_videos.h"

#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "ui/open_screen.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelQuietVideo : public HVUIPanelInterface
{
public:
    void on_shown() override { start(Play()); }
    // Tied to hiding, so it is told after an early exit as well as after the full time.
    void on_hidden() override { Tell(services().rewardedVideos->onClosed); }

    static void describe(Class<UIPanelQuietVideo> c)
    {
        c.field<&UIPanelQuietVideo::time>();
        c.click("exitBtn", &UIPanelQuietVideo::ExitBtnClick);
    }

private:
    Sequence Play()
    {
        constexpr double length = 5;
        FillTween::begin(time->object(), length, 1);
        co_await seconds(length);
        // Told before closing, so the game hears of the reward before it hears that the video is
        // closed.
        Tell(services().rewardedVideos->onRewarded);
        Close();
    }

    static void Tell(const std::function<void()>& game)
    {
        // A callback may be unset, and calling an empty std::function would throw.
        if (game)
            game();
    }

    Ref<Sprite> time; // that has passed
};

const GameScreen<UIPanelQuietVideo> quietVideoScreen{
    e_UiPanel_QuietVideo, "UIPanelQuietVideo", {.isFresh = true, .z = -5000}};

void QuietVideos::show()
{
    OpenScreen<UIPanelQuietVideo>();
}

} // namespace quillhaven

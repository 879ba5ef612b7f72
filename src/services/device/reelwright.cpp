/*
 * Plays numbered pictures one after the other on a sprite, with an optional sound and subtitles.
 * Play drives the pictures and releases the subtitles' pause, after which SubtitleDisplayer counts
 * its own time frame by frame.
 */
#include "services/device/reelwright.h"

#include "core/asset_bundle_manager.h"
#include "engine/report.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses filmClasses{classOf<Reelwright>, classOf<SubtitleDisplayer>};

void SubtitleDisplayer::describe(Class<SubtitleDisplayer> c)
{
    c.fields<&SubtitleDisplayer::Subtitle, &SubtitleDisplayer::Text>();
}

void SubtitleDisplayer::on_start()
{
    if (!Subtitle.empty())
        SetSubtitle(HVAssetBundleManager::Instance()->LoadBundleJsonTostring(Subtitle));
}

void SubtitleDisplayer::on_update()
{
    if (Pause)
        return;
    elapsed += Time::frame;
    // The parser takes whole milliseconds, so 1.25 seconds become 1250. The label is written only
    // when the words change.
    if (const auto said = parser.GetForTime(int(elapsed * 1000)); Text->text != said)
        Text->text = said;
}

void Reelwright::describe(Class<Reelwright> c)
{
    using T = Reelwright;
    c.fields<&T::videoClip, &T::picturesPerSecond, &T::sound, &T::targetTexture, &T::subtitleDisplayer,
             &T::eventComplete>();
}

void Reelwright::on_start()
{
    if (videoClip.empty())
        return report("VideoClip is empty");
    start(Play());
}

Sequence Reelwright::Play()
{
    if (sound > 0)
        HVSoundManager::Instance()->StartSound(sound);
    if (subtitleDisplayer)
        subtitleDisplayer->Pause = false;
    // The first missing number ends the film: with pictures 1, 2 and 4 only two are shown, and
    // then eventComplete is called.
    for (int number = 1; pictures().find("", videoClip + std::to_string(number)); ++number)
    {
        targetTexture->spriteName = videoClip + std::to_string(number);
        co_await seconds(1 / picturesPerSecond);
    }
    callAll(*this, eventComplete);
}

} // namespace quillhaven

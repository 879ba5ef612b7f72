// Short films of the game's own: numbered pictures and a sound, and perhaps words below them.
//
//     {"name": "Film", "Sprite": {…}, "Reelwright": {"videoClip": "harvest_", "subtitleDisplayer": "Words"}}
#pragma once

#include "core/subtitles.h"
#include "engine/ui/calls.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class SubtitleDisplayer : public Component
{
public:
    bool Pause = true;

    void SetSubtitle(std::string_view text) { parser.Load(text); }

    void on_start() override;
    void on_update() override;

    static void describe(Class<SubtitleDisplayer>);

private:
    std::string Subtitle; // the asset that has them
    Ref<Label> Text;
    SRTParser parser;
    double elapsed = 0;
};

class Reelwright : public Component
{
public:
    Calls eventComplete;

    void on_start() override;

    static void describe(Class<Reelwright>);

private:
    Sequence Play();

    std::string videoClip; // with which the names of its pictures begin; they end in 1, 2 …
    double picturesPerSecond = 12;
    int sound = 0;
    Ref<Sprite> targetTexture;
    Ref<SubtitleDisplayer> subtitleDisplayer;
};

} // namespace quillhaven

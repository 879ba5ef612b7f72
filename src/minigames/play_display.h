// What a play looks like in all games. Each of these has a layout of its own name in Prefabs/Q_UI_Prefabs/UI_MiniGame;
// a game's screen lays them out, has them as fields and tells them what happens:
//
//     co_await countdown->Count(3);
//     clock->Begin(seconds);
//     clovers->Win(cart.worldPosition());
//
// They wait inside the sequence that waits for them, and end with it.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace engine
{
class AlphaTween;
class RotationTween;
class ScaleTween;
} // namespace engine

namespace quillhaven
{

// 3, 2, 1, GO!
class PlayCountdown : public Component
{
public:
    Sequence Count(int from);

    static void describe(Class<PlayCountdown>);

private:
    void Show(const std::string& number);

    Ref<Label> numberLabel;
    Ref<ScaleTween> beat;
    Ref<AlphaTween> fading;
};

// Tells of an item, a mission or the end: it slides in to where its layout has it, rests and leaves.
class PlayBanner : public Component
{
public:
    vec3 entrance{0}, exit{0}; // from its place; without an exit it leaves as it came
    vec3 overshoot{0};         // it swings so far beyond
    double moveTime = 0.5, swingTime = 0, stayTime = 1;

    void Write(const std::string& text, const std::string& icon = ""); // `icon`: a picture
    Sequence SlideIn();
    Sequence SlideOut();
    Sequence Pass(); // in, a rest, and out

    Object& Icon() const { return iconSprite->object(); }

    void on_create() override { place = object().position(); }

    static void describe(Class<PlayBanner>);

private:
    Sequence Slide(vec3 target, double time);

    Ref<Label> textLabel;
    Ref<Sprite> iconSprite;
    vec3 place{0};
};

// The time that is left, red towards the end.
class PlayClock : public Component
{
public:
    float alertTime = 10;
    int alertSound = 0;
    bool showsTenths = true; // else whole seconds, and none too few

    void Begin(float fullTime);
    void Show(float timeLeft);

    static void describe(Class<PlayClock>);

private:
    void ShowAlert(bool);

    Ref<Label> secondLabel, tenthLabel;
    Ref<Sprite> gauge;
    Ref<RotationTween> clock;
    float full = 1;
    int shown = -1; // tenths
    bool isAlert = false;
};

// For so many seconds, above all that `parent` shows.
Ref<Object> ShowEffect(Ref<Object> parent, const std::string& effect, vec3 place, double time);

// A star flies from there to where something changes, above all that `parent` shows.
Sequence FlyStar(Ref<Object> parent, vec3 from, vec3 target, double time);

// The score, and the best one so far. Beyond it, that one beats and grows along. Where all depends on single moves, the
// score beats with each of them.
class PlayScore : public Component
{
public:
    double beatTime = 0.5;
    bool beatsAlways = false;
    Color recordColor;

    void Begin(int best);
    void Show(int score);

    static void describe(Class<PlayScore>);

private:
    void ShowBest(int score);
    Sequence Beat(Ref<Label>, float size);

    Ref<Label> scoreLabel, bestLabel;
    Running beat;
    Color usualColor;
    int best = 0;
    bool isRecord = false;
};

// Clovers fly here from where they were won; each counts as it lands.
class PlayClovers : public Component
{
public:
    double flightTime = 0.5;
    int landingSound = 0;

    void Begin();
    void Win(vec3 worldPlace, int amount = 1);
    int Won() const { return won; }

    static void describe(Class<PlayClovers>);

private:
    Sequence Fly(vec3 from, int amount);
    void ShowCount(int count);

    Ref<Label> countLabel;
    Ref<Sprite> icon;
    Ref<Object> onTheirWay;
    int won = 0, landed = 0;
    double soundTime = 0; // of the last landing: those of one frame sound once
};

} // namespace quillhaven

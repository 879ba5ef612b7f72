#include "minigames/play_display.h"

#include <algorithm>
#include <cmath>

#include "core/game_res_manager.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

void PlayIfSet(int sound)
{
    if (sound != 0)
        HVSoundManager::Instance()->StartSound(sound);
}

} // namespace

const LayoutClasses playDisplayClasses{classOf<PlayCountdown>, classOf<PlayBanner>, classOf<PlayClock>,
                                       classOf<PlayScore>, classOf<PlayClovers>};

// --- The countdown

void PlayCountdown::describe(Class<PlayCountdown> c)
{
    using T = PlayCountdown;
    c.field<&T::numberLabel>();
    c.field<&T::beat>("numberLabel").field<&T::fading>("numberLabel");
}

Sequence PlayCountdown::Count(int from)
{
    constexpr int threeTwoOneGo = 84;
    object().setActive(true);
    for (int number = from; number > 0; --number)
    {
        if (number == 3)
            PlayIfSet(threeTwoOneGo);
        Show(std::to_string(number));
        co_await seconds(1);
    }
    Show("GO!");
    co_await seconds(0.5);
    object().setActive(false);
}

void PlayCountdown::Show(const std::string& number)
{
    numberLabel->text = number;
    beat->replay();
    fading->replay();
}

// --- Banners

void PlayBanner::describe(Class<PlayBanner> c)
{
    using T = PlayBanner;
    c.fields<&T::entrance, &T::exit, &T::overshoot, &T::moveTime, &T::swingTime, &T::stayTime>();
    c.fields<&T::textLabel, &T::iconSprite>();
}

void PlayBanner::Write(const std::string& text, const std::string& icon)
{
    constexpr float besideIcon = 50;
    textLabel->text = text;
    textLabel->object().setPosition({icon.empty() ? 0 : besideIcon, textLabel->object().position().y, 0});
    iconSprite->spriteName = icon;
}

Sequence PlayBanner::SlideIn()
{
    object().setActive(true);
    object().setPosition(place + entrance);
    co_await Slide(place + overshoot, moveTime);
    co_await Slide(place, swingTime);
}

Sequence PlayBanner::SlideOut()
{
    const vec3 way = exit == vec3(0) ? entrance : exit;
    co_await Slide(place + overshoot, swingTime);
    co_await Slide(place + way, moveTime);
    object().setActive(false);
}

Sequence PlayBanner::Pass()
{
    co_await SlideIn();
    co_await seconds(stayTime);
    co_await SlideOut();
}

Sequence PlayBanner::Slide(vec3 target, double time)
{
    if (time <= 0)
        co_return;
    PositionTween::begin(object(), time, target);
    co_await seconds(time);
}

// --- The clock

void PlayClock::describe(Class<PlayClock> c)
{
    using T = PlayClock;
    c.fields<&T::alertTime, &T::alertSound, &T::showsTenths, &T::secondLabel, &T::tenthLabel, &T::gauge, &T::clock>();
}

void PlayClock::Begin(float fullTime)
{
    full = std::max(fullTime, 0.1f);
    ShowAlert(false);
    Show(full);
}

void PlayClock::Show(float timeLeft)
{
    const float left = showsTenths ? std::max(timeLeft, 0.f) : std::ceil(std::max(timeLeft, 0.f));
    gauge->fillAmount = left / full;
    if (left <= alertTime && !isAlert)
    {
        PlayIfSet(alertSound);
        ShowAlert(true);
    }
    const int tenths = int(left * 10);
    if (tenths == std::exchange(shown, tenths))
        return;
    secondLabel->text = std::to_string(tenths / 10);
    tenthLabel->text = showsTenths ? std::to_string(tenths % 10) : "";
}

void PlayClock::ShowAlert(bool on)
{
    isAlert = on;
    const Color color = on ? Color{0.8f, 0.16f, 0.08f, 1} : Color{0.48f, 0.21f, 0.09f, 1};
    secondLabel->color = tenthLabel->color = color;
    gauge->spriteName = on ? "bar_red" : "bar_green";
    clock->setEnabled(on);
    if (on)
        clock->replay();
    else
        clock->object().setAngles(vec3(0));
}

// --- Effects

Ref<Object> ShowEffect(Ref<Object> parent, const std::string& effect, vec3 place, double time)
{
    const auto model = GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, effect);
    const Ref<Object> shown = instantiate(model, parent);
    shown->setWorldPosition(place);
    shown->destroyAfter(time);
    return shown;
}

Sequence FlyStar(Ref<Object> parent, vec3 from, vec3 target, double time)
{
    constexpr double glitter = 0.8;
    ShowEffect(parent, "Eff_enchant_start", from, glitter);
    PositionTween::begin(*ShowEffect(parent, "Eff_enchant_ing", from, time), time, target, true);
    co_await seconds(time);
    ShowEffect(parent, "Eff_enchant_comp", target, glitter);
}

// --- The score

void PlayScore::describe(Class<PlayScore> c)
{
    using T = PlayScore;
    c.fields<&T::beatTime, &T::beatsAlways, &T::recordColor, &T::scoreLabel, &T::bestLabel>();
}

void PlayScore::Begin(int bestSoFar)
{
    if (isRecord)
        bestLabel->color = usualColor;
    isRecord = false;
    best = bestSoFar;
    ShowBest(best);
    scoreLabel->text = "0";
}

void PlayScore::Show(int score)
{
    scoreLabel->text = toText(score);
    if (beatsAlways)
        restart(beat, Beat(scoreLabel, 1.3f));
    if (score <= best)
        return;
    ShowBest(score);
    if (std::exchange(isRecord, true))
        return;
    usualColor = std::exchange(bestLabel->color, recordColor);
    start(Beat(bestLabel, 1.5f));
}

void PlayScore::ShowBest(int score)
{
    bestLabel->text = toText(score);
}

Sequence PlayScore::Beat(Ref<Label> label, float size)
{
    ScaleTween::begin(label->object(), beatTime / 2, vec3(size));
    co_await seconds(beatTime / 2);
    ScaleTween::begin(label->object(), beatTime / 2, vec3(1));
}

// --- Clovers

void PlayClovers::describe(Class<PlayClovers> c)
{
    using T = PlayClovers;
    c.fields<&T::flightTime, &T::landingSound, &T::countLabel, &T::icon, &T::onTheirWay>();
}

void PlayClovers::Begin()
{
    stopSequences();
    onTheirWay->destroyChildren();
    won = landed = 0;
    ShowCount(0);
}

void PlayClovers::Win(vec3 worldPlace, int amount)
{
    won += amount;
    start(Fly(worldPlace, amount));
}

Sequence PlayClovers::Fly(vec3 from, int amount)
{
    const Ref<Object> clover = instantiate("Prefabs/Q_UI_Prefabs/UI_MiniGame/FlyingClover", onTheirWay);
    clover->setWorldPosition(from);
    PositionTween::begin(*clover, flightTime, icon->object().worldPosition(), true);
    co_await seconds(flightTime);
    clover->destroy();
    if (soundTime != std::exchange(soundTime, Time::clock))
        PlayIfSet(landingSound);
    landed += amount;
    ShowCount(landed);
}

void PlayClovers::ShowCount(int count)
{
    countLabel->text = std::to_string(count);
}

} // namespace quillhaven

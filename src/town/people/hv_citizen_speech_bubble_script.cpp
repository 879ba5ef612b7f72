/*
 * Puts speech bubbles over people and keeps them readable. Say adds a bubble to the field hud and
 * ties it to its speaker; SpeechBubbleUpdate fits the back to the words and restarts Speak, which
 * times the bubble. Each late update then shifts back and words, not the bubble itself, to keep
 * them inside the window.
 */
#include "town/people/hv_citizen_speech_bubble_script.h"

#include <algorithm>

#include "core/lessons.h"
#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "engine/field/hit_box.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/panel.h"
#include "ui/field_hud.h"

namespace quillhaven
{

namespace
{

constexpr vec2 margin{56, 36}; // around the words

float HeightOf(const Object& speaker)
{
    constexpr float usual = 1;
    const auto boxes = speaker.getBelow<HitBox>();
    if (boxes.empty())
        return usual;
    const HitBox& box = *boxes.front();
    // The upper side of the first hit box, taken through world space so that the scale of the
    // speaker counts, as a height above the speaker's place.
    return box.object().toWorld(box.centre + vec3(0, box.size.y / 2, 0)).y - speaker.worldPosition().y;
}

} // namespace

void FloatOverHead(Object& bubble, const Ref<Object>& somebody)
{
    const auto follow = bubble.get<UIFollowTargetGapPosition>();
    follow->target = somebody;
    follow->targetGapPos = {0, HeightOf(*somebody), 0};
}

bool MayTouchPeople()
{
    return !IsFriendTown() && !StateManager::Instance()->IsTownCovered() && !IsLed();
}

const LayoutClasses citizenSpeechBubbleClass{classOf<HVCitizenSpeechBubbleScript>};

void HVCitizenSpeechBubbleScript::describe(Class<HVCitizenSpeechBubbleScript> c)
{
    using T = HVCitizenSpeechBubbleScript;
    c.fields<&T::speech, &T::back, &T::label>();
}

void HVCitizenSpeechBubbleScript::SpeechBubbleSetting(const Ref<Object>& speaker, const std::string& text,
                                                      double endTime)
{
    FloatOverHead(object(), speaker);
    SpeechBubbleUpdate(text, endTime);
}

void HVCitizenSpeechBubbleScript::SpeechBubbleUpdate(const std::string& text, double endTime)
{
    label->text = text;
    // The text must be set before it is measured. Words of 100 by 30 make a back of 156 by 66.
    const vec2 size = label->printedSize() + margin;
    back->width = int(size.x);
    back->height = int(size.y);
    object().get<UIFollowTargetGapPosition>()->headroom = back->object().position().y + size.y;
    // Replaces the sequence that is running, so the end time of the former words no longer counts.
    restart(speaking, Speak(endTime));
}

// The words stay inside the window, and the tail with whoever says them.
void HVCitizenSpeechBubbleScript::on_late_update()
{
    const auto root = object().getAbove<UIRoot>();
    const vec2 size = back->size();
    const float at = root->object().toLocal(object().worldPosition()).x, edge = (root->visibleSize().x - size.x) / 2;
    const float most = (size.x - margin.x) / 2; // or the tail would hang in the air
    // With a back 156 wide and an edge of 260, a bubble at 300 moves its back by -40. At 330 it
    // would need -70 but gets -50, the most that keeps the tail attached.
    const float aside = std::clamp(std::clamp(at, -edge, edge) - at, -most, most);
    back->object().setPosition({aside, back->object().position().y, 0});
    label->object().setPosition(back->object().position() + vec3(0, size.y / 2, 0));
}

Sequence HVCitizenSpeechBubbleScript::Speak(double endTime)
{
    constexpr double speaks = 5, pauses = 5;
    speech->setActive(true);
    // With an end time the words are said once and the bubble goes. With zero or less they come
    // and go every five seconds until something else ends them.
    if (endTime > 0)
    {
        co_await seconds(endTime);
        SpeechBubbleDelete();
        co_return;
    }
    for (;;)
    {
        co_await seconds(speaks);
        speech->setActive(false);
        co_await seconds(pauses);
        speech->setActive(true);
    }
}

void HVCitizenSpeechBubbleScript::OnTouchClick()
{
    if (MayTouchPeople())
        SpeechBubbleDelete();
}

Ref<HVCitizenSpeechBubbleScript> Say(const Ref<Object>& speaker, const std::string& text, double endTime)
{
    // Without a hud object the result is null, so callers have to check it before they keep or
    // update the bubble.
    const auto made = AddFieldHud(e_FieldBalloonGroup::SpeechBubbleHUD, ResourcePaths::speechMainBubblePrefab);
    const auto bubble = made ? made->get<HVCitizenSpeechBubbleScript>() : nullptr;
    if (bubble)
        bubble->SpeechBubbleSetting(speaker, text, endTime);
    return bubble;
}

} // namespace quillhaven

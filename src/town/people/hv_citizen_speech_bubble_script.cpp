#include "town/people/hv_citizen_speech_bubble_script.h"

#include "core/lessons.h"
#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "engine/field/hit_box.h"
#include "engine/ui/follow_target.h"
#include "town/editing/field_input_manager.h"
#include "ui/field_hud.h"

namespace quillhaven
{

namespace
{

float HeightOf(const Object& speaker)
{
    constexpr float usual = 1;
    const auto boxes = speaker.getBelow<HitBox>();
    if (boxes.empty())
        return usual;
    const HitBox& box = *boxes.front();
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
    constexpr vec2 margin{56, 36};
    label->text = text;
    const vec2 size = label->printedSize() + margin;
    back->width = int(size.x);
    back->height = int(size.y);
    label->object().setPosition(back->object().position() + vec3(0, size.y / 2, 0));
    restart(speaking, Speak(endTime));
}

Sequence HVCitizenSpeechBubbleScript::Speak(double endTime)
{
    constexpr double speaks = 5, pauses = 5;
    speech->setActive(true);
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

void HVCitizenSpeechBubbleScript::on_drag_start()
{
    FieldInputManager::Instance()->Touch_Start_Position();
}

Ref<HVCitizenSpeechBubbleScript> Say(const Ref<Object>& speaker, const std::string& text, double endTime)
{
    const auto made = AddFieldHud(e_FieldBalloonGroup::SpeechBubbleHUD, ResourcePaths::speechMainBubblePrefab);
    const auto bubble = made ? made->get<HVCitizenSpeechBubbleScript>() : nullptr;
    if (bubble)
        bubble->SpeechBubbleSetting(speaker, text, endTime);
    return bubble;
}

} // namespace quillhaven

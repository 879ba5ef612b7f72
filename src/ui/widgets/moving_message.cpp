/*
 * Slides a text in from the right, lets it rest and slides it out to the left. The active flag
 * marks it as busy: a text that comes meanwhile is dropped.
 */
#include "ui/widgets/moving_message.h"

#include "engine/ui/tween.h"

namespace quillhaven
{

const LayoutClasses movingMessageClass{classOf<MovingMessage>};

void MovingMessage::describe(Class<MovingMessage> c)
{
    c.field<&MovingMessage::moveMsgLabel>();
}

void MovingMessage::Say(const std::string& text)
{
    if (object().activeSelf())
        return;
    moveMsgLabel->text = text;
    object().setActive(true);
    start(Run());
}

Sequence MovingMessage::Run()
{
    constexpr double way = 0.3;
    constexpr float outside = 1650;
    const vec3 middle(0, object().position().y, object().position().z), aside(outside, 0, 0);
    object().setPosition(middle + aside);
    PositionTween::begin(object(), way, middle);
    // The 0.3 seconds of the way in count here, so 1 second is left for the rest.
    co_await seconds(way + 1);
    PositionTween::begin(object(), way, middle - aside);
    co_await seconds(way);
    object().setActive(false);
}

} // namespace quillhaven

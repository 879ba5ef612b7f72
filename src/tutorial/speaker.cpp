#include "tutorial/speaker.h"

#include "engine/animation/animator.h"
#include "engine/layout.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

const LayoutClasses speakerClass{classOf<Speaker>};

void Speaker::describe(Class<Speaker> c)
{
    c.field<&Speaker::look>();
}

void Speaker::Come(const std::string& picture, float scale, float aside)
{
    Leave();
    figure = addChild(object(), look);
    figure->getBelow<Sprite>().front()->spriteName = picture;
    figure->setPosition({aside, 0, 0});
    figure->setScale(vec3(scale));
}

void Speaker::Leave()
{
    act.stop();
    if (figure)
        figure->destroy();
    figure = nullptr;
}

void Speaker::Act(std::string clip, bool again)
{
    if (figure)
        restart(act, CoAct(std::move(clip), again));
}

Sequence Speaker::CoAct(std::string clip, bool again)
{
    const auto body = figure->get<Animator>();
    const auto isDone = [body] { return !body || !body->playing(); };
    while (clip != "0")
    {
        body->forget();
        if (!body->play(clip))
            break;
        if (!body->playing())
            co_return; // it goes round by itself
        co_await until(isDone);
        if (!again)
            break;
    }
    body->play("Idle01");
}

} // namespace quillhaven

#include "heroes/jop_change_scroll.h"

#include "engine/ui/button.h"
#include "heroes/ui_hero.h"

namespace quillhaven
{

const LayoutClasses jopChangeScrollClass{classOf<JopChangeScroll>};

// Only cooks have a picture.
void JopChangeScroll::StartJopChangeScroll()
{
    constexpr int cook = 4;
    const auto panel = object().getAbove<UIHero>();
    for (const auto& entry : object().children())
    {
        entry->setActive(job_group == cook && entry->index() == 0);
        entry->get<Button>()->onClick = {callOf(panel, &UIHero::ClickJopChange, Ref<Object>(panel->object()))};
        if (const auto drag = entry->get<ScrollDrag>())
            drag->setEnabled(false);
    }
}

} // namespace quillhaven

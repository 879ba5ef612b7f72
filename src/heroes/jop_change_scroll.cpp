#include "heroes/jop_change_scroll.h"

namespace quillhaven
{

const LayoutClasses jopChangeScrollClass{classOf<JopChangeScroll>};

// Only cooks have a picture.
void JopChangeScroll::StartJopChangeScroll()
{
    constexpr int cook = 4;
    for (const auto& entry : object().children())
    {
        entry->setActive(job_group == cook && entry->index() == 0);
        if (const auto drag = entry->get<ScrollDrag>())
            drag->setEnabled(false);
    }
}

} // namespace quillhaven

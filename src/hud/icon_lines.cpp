#include "hud/icon_lines.h"

#include "engine/ui/widget.h"

namespace quillhaven
{

const LayoutClasses iconLinesClass{classOf<IconLines>};

void IconLine::describe(Class<IconLine> c)
{
    using T = IconLine;
    c.fields<&T::icons, &T::first, &T::step>();
}

void IconLines::describe(Class<IconLines> c)
{
    c.fields<&IconLines::lines>();
}

// One that is hidden waits where it will come.
void IconLine::Arrange() const
{
    int count = 0;
    for (const auto& icon : icons)
    {
        icon->setPosition(first + float(count) * step);
        count += icon->active() && !icon->getBelow<Widget>().empty();
    }
}

void IconLines::on_late_update()
{
    for (const IconLine& line : lines)
        line.Arrange();
}

} // namespace quillhaven

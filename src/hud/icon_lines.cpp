#include "hud/icon_lines.h"

#include "core/resolution_manager.h"
#include "engine/ui/widget.h"

namespace quillhaven
{

const LayoutClasses iconLinesClass{classOf<IconLines>};

void IconLine::describe(Class<IconLine> c)
{
    using T = IconLine;
    c.fields<&T::icons, &T::first, &T::step, &T::room>();
}

void IconLines::describe(Class<IconLines> c)
{
    c.fields<&IconLines::lines>();
}

// One that is hidden waits where it will come.
void IconLine::Arrange() const
{
    const int most = room > 0 ? room + int(2 * ResolutionManager::Instance()->ResVec().y / -step.y) : int(icons.size());
    const vec3 nextColumn(step.y, 0, 0);
    int count = 0;
    for (const auto& icon : icons)
    {
        icon->setPosition(first + float(count % most) * step + float(count / most) * nextColumn);
        count += icon->active() && !icon->getBelow<Widget>().empty();
    }
}

void IconLines::on_late_update()
{
    for (const IconLine& line : lines)
        line.Arrange();
}

} // namespace quillhaven

#include "hud/icon_column.h"

#include "core/resolution_manager.h"
#include "engine/ui/widget.h"

namespace quillhaven
{

const LayoutClasses iconColumnClass{classOf<IconColumn>};

void IconColumn::describe(Class<IconColumn> c)
{
    using T = IconColumn;
    c.fields<&T::icons, &T::first, &T::step, &T::room>();
}

void IconColumn::on_late_update()
{
    const int rows = room + int(2 * ResolutionManager::Instance()->ResVec().y / step);
    int count = 0;
    for (const auto& icon : icons)
    {
        icon->setPosition(first - step * vec3(count / rows, count % rows, 0)); // also where it would come
        count += icon->active() && !icon->getBelow<Widget>().empty();
    }
}

} // namespace quillhaven

#include "events/passes/pass_list.h"

namespace quillhaven
{

const LayoutClasses passListClass{classOf<PassList>};

void PassList::describe(Class<PassList> c)
{
    c.base<VKScroll>();
}

void PassList::itemCustom(Object& row, int realIndex)
{
    if (fill)
        fill(row, size_t(std::abs(realIndex)));
}

} // namespace quillhaven

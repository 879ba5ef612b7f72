/*
 * Splits the length of the line evenly among the children, keeps the share within the bounds, and
 * lets each child's helper take its place and size. Nothing here watches the children, so
 * ResetPosition has to be called.
 */
#include "ui/widgets/ui_limited_single_line_area.h"

namespace quillhaven
{

const LayoutClasses limitedSingleLineAreaClasses{classOf<LimitedSingleLineResizeHelper>,
                                                 classOf<UILimitedSingleLineArea>};

void LimitedSingleLineResizeHelper::describe(Class<LimitedSingleLineResizeHelper> c)
{
    c.fields<&LimitedSingleLineResizeHelper::sprite, &LimitedSingleLineResizeHelper::texture,
             &LimitedSingleLineResizeHelper::boxCollider>();
}

void LimitedSingleLineResizeHelper::Resize(vec3 position, int width, int height)
{
    for (const Ref<Widget>& widget : {Ref<Widget>(sprite), Ref<Widget>(texture)})
        if (widget)
        {
            object().setPosition(position);
            widget->width = width;
            widget->height = height;
        }
    if (boxCollider)
        boxCollider->size = {width, height};
}

void UILimitedSingleLineArea::describe(Class<UILimitedSingleLineArea> c)
{
    using T = UILimitedSingleLineArea;
    c.fields<&T::arrangement, &T::maxWidth, &T::maxHeight, &T::maxItemSize, &T::minItemSize, &T::margin>();
}

void UILimitedSingleLineArea::ResetPosition()
{
    const auto children = object().children();
    // The test for children also guards the division below.
    if (maxWidth == 0 || maxHeight == 0 || children.empty())
        return;
    const bool isRow = arrangement == Horizontal;
    const int share = (isRow ? maxWidth : maxHeight) / int(children.size());
    // With a width of 900, 6 children get 150 each, 3 get 200 instead of 300, and 12 get 100
    // instead of 75.
    const int size = std::max(std::min(share, maxItemSize), minItemSize);
    const int width = isRow ? size : maxWidth, height = isRow ? maxHeight : size;
    // Places are centres, so the first lies half an item in; y grows upwards, hence the minus.
    vec3 place(float(width) / 2, -float(height) / 2, 0);
    for (const auto& child : children)
    {
        if (const auto helper = child->get<LimitedSingleLineResizeHelper>())
            helper->Resize(place, width, height);
        // A child without a helper uses up its place too.
        place += isRow ? vec3(size + margin, 0, 0) : vec3(0, -size - margin, 0);
    }
}

} // namespace quillhaven

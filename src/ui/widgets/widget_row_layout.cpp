/*
 * Places widgets by their measured sizes. WidgetRowLayout takes one widget from each listed
 * object, sets them end to end from the row's own origin, and then shifts the whole row against
 * its start position; AutoMovePostion moves its sprite once, at the start.
 */
#include "ui/widgets/widget_row_layout.h"

namespace quillhaven
{

const LayoutClasses widgetRowLayoutClasses{classOf<AutoMovePostion>, classOf<WidgetRowLayout>};

void WidgetRowLayout::describe(Class<WidgetRowLayout> c)
{
    c.fields<&WidgetRowLayout::objLocalDistance, &WidgetRowLayout::gameObjectList>();
}

void WidgetRowLayout::on_create()
{
    if (!startPosition) // else it was laid out, or told where, before it was shown
        ResetStartPosition();
    if (widgetList.empty())
        EditWidgetList();
}

void WidgetRowLayout::EditWidgetList()
{
    widgetList.clear();
    for (const auto& member : gameObjectList)
        if (const auto widgets = member->getBelow<Widget>(true); !widgets.empty())
            widgetList.push_back(widgets.front());
}

void WidgetRowLayout::SetChildCenterPosition(bool center)
{
    // The row may be laid out before it is first shown. Calling this again is harmless, as it
    // fills only what is still unset.
    on_create();
    int length = 0, firstWidth = 0;
    for (const auto& widget : widgetList)
    {
        if (length > 0)
            length += objLocalDistance;
        // With the pivot at the left, the position is the widget's left edge, so widths simply add
        // up.
        widget->setPivot(Pivot::Left);
        widget->object().setPosition({length, 0, 0});
        length += int(widget->size().x);
        widget->setPivot(Pivot::Center);
        if (widget == widgetList.front())
            firstWidth = length;
    }
    // Widths of 30 and 50 with a distance of 10 make 90: the row moves 45 to the left, or 15 if
    // only the first widget is centred.
    object().setPosition(*startPosition - vec3((center ? length : firstWidth) / 2, 0, 0));
}

void AutoMovePostion::describe(Class<AutoMovePostion> c)
{
    c.fields<&AutoMovePostion::PosDir, &AutoMovePostion::PosGap, &AutoMovePostion::ChildSprite,
             &AutoMovePostion::ParentLabel>();
}

void AutoMovePostion::on_start()
{
    Object& sprite = ChildSprite->object();
    // A text 80 wide with a gap of 5 puts the sprite at 45, or at −45 on the left.
    const float away = ParentLabel->printedSize().x / 2 + float(PosGap);
    sprite.setPosition({away * float(PosDir), sprite.position().y, 0});
}

} // namespace quillhaven

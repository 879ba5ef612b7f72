/*
 * Renumbers the depths of the widgets below targetPanelObj and spaces them out in z.
 * AutoDepthApply either groups all of them by material or goes panel by panel, with pictures below
 * labels; both ways end in Number, which writes depth and position. DrawCallCheck then counts how
 * often the material changes in the drawing order of the whole world.
 */
#include "ui/widgets/hv_ui_panel_auto_depth.h"

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "engine/world.h"

namespace quillhaven
{

namespace
{

using Widgets = std::vector<Ref<Widget>>;

// Sprites go by their picture's name, while all labels share one name and all other widgets
// another.
std::string MaterialOf(const Widget& widget)
{
    if (const auto* sprite = dynamic_cast<const Sprite*>(&widget))
        return sprite->spriteName;
    return dynamic_cast<const Label*>(&widget) ? "text" : "texture";
}

Widgets InDrawingOrder()
{
    Widgets all;
    for (const auto& root : world().roots())
        for (const auto& widget : root->getBelow<Widget>())
            all.push_back(widget);
    // Panels decide before depths, and a widget without a panel counts as order 0. Equal ones keep
    // the order in which they were found.
    std::ranges::stable_sort(all, {}, [](const Ref<Widget>& widget) {
        const auto panel = panelOf(widget->object());
        return std::pair(panel ? panel->order : 0, widget->depth);
    });
    return all;
}

float Nearness(const Ref<Widget>& widget)
{
    // Negated so that an ascending sort puts the largest z, the farthest widget, first.
    return -widget->object().worldPosition().z;
}

} // namespace

const LayoutClasses uiPanelAutoDepthClass{classOf<HVUiPanelAutoDepth>};

void HVUiPanelAutoDepth::describe(Class<HVUiPanelAutoDepth> c)
{
    using T = HVUiPanelAutoDepth;
    c.fields<&T::targetPanelObj, &T::nowSortType, &T::zOrderValue, &T::useMateriaName, &T::materiaName>();
    c.methods<&T::AutoDepthApply, &T::ResetZValue, &T::DrawCallCheck>();
}

void HVUiPanelAutoDepth::AutoDepthApply()
{
    if (!targetPanelObj)
        return;
    if (nowSortType == Material)
    {
        // Names given by the layout are kept; otherwise they are gathered in the order in which
        // they are first drawn, from all roots and not just the target.
        if (!useMateriaName)
        {
            materiaName.clear();
            for (const auto& widget : InDrawingOrder())
                if (const auto name = MaterialOf(*widget); std::ranges::find(materiaName, name) == materiaName.end())
                    materiaName.push_back(name);
        }
        float z = zOrderValue;
        Number(ByMaterial(), 1, z);
    }
    else
    {
        // Labels start at the number of all widgets, which no picture's depth reaches in a panel
        // with labels: with 6 pictures and 4 labels, pictures get 1 to 6 and labels 10 to 13.
        const int widgets = int(targetPanelObj->getBelow<Widget>(true).size());
        for (const auto& panel : targetPanelObj->getBelow<Panel>(true))
            SortPanel(panel->object(), widgets);
    }
    DrawCallCheck();
}

void HVUiPanelAutoDepth::SortPanel(const Object& panel, int firstLabelDepth)
{
    Widgets pictures, labels;
    for (const auto& widget : panel.getBelow<Widget>(true))
        (dynamic_cast<Label*>(widget.get()) ? labels : pictures).push_back(widget);
    // Stable, so widgets with an equal z or depth keep their order.
    for (Widgets* list : {&pictures, &labels})
        if (nowSortType == Z_Order)
            std::ranges::stable_sort(*list, {}, Nearness);
        else
            std::ranges::stable_sort(*list, {}, [](const Ref<Widget>& widget) { return widget->depth; });
    // One z runs through both lists, so labels go on in front of the pictures: with a zOrderValue
    // of 2, two pictures get -2 and -4 and the first label -6.
    float z = zOrderValue;
    Number(pictures, 1, z);
    Number(labels, firstLabelDepth, z);
}

// Farther widgets come first. Buttons stay where they are, or others would take their touches.
void HVUiPanelAutoDepth::Number(const Widgets& widgets, int depth, float& z) const
{
    for (const auto& widget : widgets)
    {
        Object& object = widget->object();
        widget->depth = depth++;
        // getAbove may find the button on a parent, so a button's pictures and labels are kept
        // flat with it.
        const auto button = object.getAbove<Button>();
        if (button && button->counts())
            object.setPosition({vec2(object.position()), 0});
        else
            object.setWorldPosition({vec2(object.worldPosition()), -z});
        // Widgets of a button use up a step too, though they aren't moved by it.
        z += zOrderValue;
    }
}

HVUiPanelAutoDepth::Widgets HVUiPanelAutoDepth::ByMaterial() const
{
    // The place in materiaName; a name that isn't listed gets the list's size and so comes after
    // all the others.
    const auto place = [this](const Ref<Widget>& widget) {
        return std::ranges::find(materiaName, MaterialOf(*widget)) - materiaName.begin();
    };
    Widgets widgets = targetPanelObj->getBelow<Widget>(true);
    std::ranges::stable_sort(widgets, {}, [&](const Ref<Widget>& widget) {
        const bool isNamed = place(widget) < std::ssize(materiaName);
        // Within a material the farther ones come first. Unlisted widgets all get 0 and keep the
        // order they had: with two names listed, each of them sorts as (2, 0).
        return std::pair(place(widget), isNamed ? Nearness(widget) : 0);
    });
    return widgets;
}

void HVUiPanelAutoDepth::ResetZValue()
{
    if (!targetPanelObj)
        return;
    // A lambda can't name itself, so it is handed to itself for the children.
    const auto flatten = [](Object& object, const auto& again) -> void {
        object.setPosition({vec2(object.position()), 0});
        for (const auto& child : object.children())
            again(*child, again);
    };
    // The target itself is flattened too, along with everything below it.
    flatten(*targetPanelObj, flatten);
}

void HVUiPanelAutoDepth::DrawCallCheck()
{
    nowActiveUIDrawCall = 0;
    std::string last;
    // Neighbours with the same material count as one: a, a, text, a makes 3.
    for (const auto& widget : InDrawingOrder())
        if (const std::string now = MaterialOf(*widget); now != std::exchange(last, now))
            ++nowActiveUIDrawCall;
}

} // namespace quillhaven

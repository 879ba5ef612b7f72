/*
 * Turns the object tree into one sorted list of drawables and draws it for each camera. arrange()
 * walks the tree, handing panel, alpha and clip downwards, then numbers the panels and lets the
 * queue followers act; sortSeen() needs those numbers, so it comes after. The lists live at file
 * scope and hold plain pointers, so the tree must not change between the walk and the end of the
 * drawing. A frame that isn't drawn can call arrangeWhenAsked() instead, and the first
 * beArranged() then does the work.
 */
#include "engine/drawable.h"

#include "engine/queue_follower.h"
#include "engine/report.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"
#include "engine/world.h"

namespace engine
{

namespace
{

// Panels of the lowest depth get queue 3000, those of the next depth present 3020, and so on,
// however far apart the depths are.
constexpr int firstQueue = 3000, queuesOfPanel = 20;

// What is handed down the tree.
struct Inherited
{
    Panel* panel = nullptr;
    float alpha = 1;
    Rect clip;
};

struct Seen
{
    Drawable* drawable;
    Inherited inherited;
    int layer;
    bool above = false; // its panel lies in the upper sorting layer
    int queue, panelOrder, depth;
    float away;
    size_t order;

    // Smaller means drawn earlier, and so lying below. `order` differs for each entry, so no two
    // are equal and std::sort() needn't be stable.
    bool operator<(const Seen& other) const
    {
        if (above != other.above)
            return other.above;
        if (queue != other.queue)
            return queue < other.queue;
        if (panelOrder != other.panelOrder)
            return panelOrder < other.panelOrder;
        if (depth != other.depth)
            return depth < other.depth;
        if (away != other.away)
            return away > other.away;
        return order < other.order;
    }
};

// Kept from frame to frame for their memory.
std::vector<Seen> seen;
std::vector<Panel*> panels;
// False only between arrangeWhenAsked() and the next arranging.
bool isArranged = true;

void enter(Panel& panel, Inherited& inherited)
{
    panels.push_back(&panel);
    inherited.panel = &panel;
    inherited.alpha *= panel.alpha;
    if (panel.clips)
        inherited.clip = inherited.clip.cutTo(panel.clipPixels());
}

// `inherited` is a copy for each object: what a panel or drawable changes reaches its descendants
// but not its siblings.
void collect(const Object& object, Inherited inherited, bool isDrawn)
{
    if (!object.active())
        return;
    // Panels go first, whatever the order of the components, so that they also hold for drawables
    // on their own object.
    for (const auto& component : object.components())
        if (component->counts() && component->type().asPanel)
            enter(*component->type().asPanel(*component), inherited);
    // Nothing below can be seen. Panels further down are then not listed either, and keep the
    // queue and order they had.
    if (inherited.alpha <= 0)
        return;
    // Drawables on one object don't fade each other, only what hangs below: two with alpha 0.5 are
    // both drawn with `own`, and the children inherit a quarter of it.
    const Inherited own = inherited;
    for (const auto& component : object.components())
        if (component->counts() && component->type().asDrawable)
        {
            Drawable* drawable = component->type().asDrawable(*component);
            const float alpha = drawable->ownAlpha();
            if (isDrawn && alpha > 0)
                seen.push_back({.drawable = drawable, .inherited = own, .layer = object.layer, .order = seen.size()});
            inherited.alpha *= alpha;
        }
    for (const auto& child : object.ownedChildren())
        collect(*child, inherited, isDrawn);
}

// Panels of one depth share a queue; between neighbouring depths there is room for models and effects.
void settleQueues()
{
    // Within one depth, the panel with the greater z comes first and so lies below; the stable
    // sort leaves equal ones in the order of the tree.
    const auto place = [](const Panel* panel) { return std::pair(panel->depth, -panel->object().worldPosition().z); };
    std::ranges::stable_sort(panels, {}, place);
    // Starts one step too low, because the first panel already adds a step.
    int queue = firstQueue - queuesOfPanel, order = 0;
    const Panel* last = nullptr;
    for (Panel* panel : panels)
    {
        if (!last || panel->depth != last->depth)
            queue += queuesOfPanel;
        if (panel->queueMode == Panel::Queue::Automatic)
            panel->startingRenderQueue = queue;
        // Counts from 1, so that drawables without a panel, which get 0, come first within a
        // queue.
        panel->order = ++order;
        last = panel;
    }
}

void arrange(bool isDrawn)
{
    // Set before the walk, so that a beArranged() called in the course of it returns at once.
    isArranged = true;
    seen.clear();
    panels.clear();
    for (const auto& root : world().roots())
        collect(*root, {.clip = {{0, 0}, screenSize()}}, isDrawn);
    settleQueues();
    const auto& followers = QueueFollower::all(); // one may bring others along
    // Goes by index and asks for the size each time, since an iterator would not survive the
    // list's growing.
    for (size_t i = 0; i < followers.size(); ++i)
        followers[i]->follow();
}

void sortSeen()
{
    for (Seen& one : seen)
    {
        const Panel* panel = one.inherited.panel;
        one.above = panel && panel->sortingLayer == "UI";
        one.queue = one.drawable->renderQueue();
        // A queue of 0 means that the drawable has none of its own.
        if (one.queue == 0)
            one.queue = panel ? panel->startingRenderQueue : firstQueue;
        one.panelOrder = panel ? panel->order : 0;
        one.depth = one.drawable->depthInQueue();
        one.away = one.drawable->distance();
    }
    std::sort(seen.begin(), seen.end());
}

// An exception ends only this drawable: it is reported, and the loop in drawWorld() goes on with
// the next.
void draw(const Seen& one, Brush& brush)
try
{
    // The brush is shared by all drawables of a camera, so both values are set anew each time. The
    // alpha leaves out the drawable's own.
    brush.alpha = one.inherited.alpha;
    brush.clip = one.inherited.clip;
    brush.canvas.clip(brush.clip);
    one.drawable->draw(brush);
}
catch (const std::exception& error)
{
    report(one.drawable->type().name, " can't be drawn: ", error.what());
}

} // namespace

int Drawable::depthInQueue() const
{
    const auto widget = object().getAbove<Widget>();
    return widget ? widget->depth : 0;
}

float Drawable::distance() const
{
    return object().position().z;
}

void arrangeWorld()
{
    arrange(false);
}

void arrangeWhenAsked()
{
    isArranged = false;
}

void beArranged()
{
    if (!isArranged)
        arrangeWorld();
}

// The tree is walked and sorted once for all cameras; each then picks by layer from the same list.
// A later camera draws over the earlier ones.
void drawWorld(Canvas& canvas, const std::vector<Ref<Camera>>& cameras)
{
    arrange(true);
    sortSeen();
    for (const auto& camera : cameras)
    {
        Brush brush{.canvas = canvas, .camera = *camera, .worldToPixels = camera->worldToPixels()};
        for (const Seen& one : seen)
            if (camera->draws(one.layer))
                draw(one, brush);
    }
    canvas.clip({});
    canvas.flush();
}

} // namespace engine

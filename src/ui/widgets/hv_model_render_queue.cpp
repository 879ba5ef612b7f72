/*
 * Gives all drawable parts of a model one render queue. It is either tied to a panel, which follow
 * reads anew each time, or fixed by number and applied after a short wait; setting one ends the
 * other.
 */
#include "ui/widgets/hv_model_render_queue.h"

namespace quillhaven
{

const LayoutClasses modelRenderQueueClass{classOf<HVModelRenderQueue>};

void HVModelRenderQueue::SetUiModelRenderQueue(Ref<Object> parent, int offset)
{
    // A fixed queue still waiting in ApplyLater would overwrite the panel's.
    change.stop();
    parentObj = parent;
    addRenderQ = offset;
}

void HVModelRenderQueue::SetUiModelRenderQueueLevel(int queue)
{
    nowRenderQueue = queue;
    RenderQueueApply();
}

void HVModelRenderQueue::RenderQueueApply()
{
    // Without a parent, follow leaves the fixed queue alone.
    parentObj = nullptr;
    restart(change, ApplyLater(nowRenderQueue));
}

// Also what has been put on the model since.
void HVModelRenderQueue::follow()
{
    const auto panel = parentObj ? panelOf(*parentObj) : nullptr;
    if (!panel)
        return;
    const int queue = panel->startingRenderQueue + addRenderQ;
    Apply(queue);
    // Parts are set on each pass, but the callback runs only on a change: a panel at 3000 with an
    // offset of 1 reports 3001 once.
    if (std::exchange(nowRenderQueue, queue) != queue && RenderQueueCallback)
        RenderQueueCallback(queue);
}

Sequence HVModelRenderQueue::ApplyLater(int queue)
{
    co_await seconds(0.1);
    Apply(queue);
}

void HVModelRenderQueue::Apply(int queue)
{
    for (const auto& part : object().getBelow<Drawable>())
        part->queue = queue;
}

} // namespace quillhaven

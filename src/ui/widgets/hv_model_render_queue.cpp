#include "ui/widgets/hv_model_render_queue.h"

namespace quillhaven
{

const LayoutClasses modelRenderQueueClass{classOf<HVModelRenderQueue>};

void HVModelRenderQueue::SetUiModelRenderQueue(Ref<Object> parent, int offset)
{
    parentObj = parent;
    addRenderQ = offset;
    restart(change, FollowPanel());
}

void HVModelRenderQueue::SetUiModelRenderQueueLevel(int queue)
{
    nowRenderQueue = queue;
    RenderQueueApply();
}

void HVModelRenderQueue::RenderQueueApply()
{
    parentObj = nullptr;
    restart(change, ApplyLater(nowRenderQueue));
}

void HVModelRenderQueue::on_update()
{
    beArranged();
    const auto panel = parentObj && !change.lasts() ? panelOf(*parentObj) : nullptr;
    if (panel && panel->startingRenderQueue + addRenderQ != nowRenderQueue)
        restart(change, FollowPanel());
}

Sequence HVModelRenderQueue::FollowPanel()
{
    co_await nextFrame(); // a panel that has just been shown has its queue by then
    if (const auto panel = parentObj ? panelOf(*parentObj) : nullptr)
        Apply(nowRenderQueue = panel->startingRenderQueue + addRenderQ);
    if (RenderQueueCallback)
        RenderQueueCallback(nowRenderQueue);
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

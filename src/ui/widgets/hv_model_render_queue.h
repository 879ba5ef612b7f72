// Draws a model that stands in a screen among the screen's panels: right before the one behind it.
#pragma once

#include "core/game.h"
#include "engine/queue_follower.h"
#include "engine/ui/panel.h"

namespace quillhaven
{

class HVModelRenderQueue : public QueueFollower
{
public:
    int addRenderQ = 1; // above the panel
    int nowRenderQueue = 0;
    std::function<void(int queue)> RenderQueueCallback; // whenever it has followed the panel to another one

    // The nearest panel on the object or above it, wherever that panel is moved.
    void SetUiModelRenderQueue(Ref<Object> parent, int offset = 1);

    // A queue of its own; it is applied a moment later, when the model has its parts.
    void SetUiModelRenderQueueLevel(int queue);
    void RenderQueueApply();

    void follow() override;

private:
    Sequence ApplyLater(int queue);
    void Apply(int queue);

    Ref<Object> parentObj;
    Running change;
};

} // namespace quillhaven

// How a popup comes and goes: it grows on a background that darkens, and back. Stands beside the popup's class on a
// layout laid over Prefabs/Q_UI_Prefabs/GrowingWindow.
#pragma once

#include "core/game.h"
#include "engine/ui/tween.h"

namespace quillhaven
{

class PopupMotion : public Component
{
public:
    void Open();
    void Close(); // closes the screen at the end

    static void describe(Class<PopupMotion>);

private:
    Ref<AlphaTween> back, body;
    Ref<ScaleTween> bodyScale;
};

} // namespace quillhaven

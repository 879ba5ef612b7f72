// An icon that the player drags onto something in the town. Let go anywhere else, it returns to its place.
#pragma once

#include "core/game.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class HVDragItemScript : public DragItem
{
public:
    std::function<void(bool pressed)> PressCallback;

    void DragEnable(bool); // a disabled one lies in its place
    void DefultPositionMove();

    void on_create() override;

    static void describe(Class<HVDragItemScript>);

protected:
    void OnPress(bool pressed) override;
    void OnDragDropRelease(Ref<Object> surface) override;

private:
    Ref<Label> getMtrlCount; // over the icon, but not while that is carried
    vec3 defultPosition{0};
};

} // namespace quillhaven

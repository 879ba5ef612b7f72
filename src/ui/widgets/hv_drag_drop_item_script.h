// Lets the player drag a copy of a thing over the screen, while the thing itself stays where it is:
//
//     "HVDragDropItemScript": {"dragPrefab": "Prefabs/Q_UI_Prefabs/HeroBox", "restriction": "Vertical"}
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

enum class e_HVRestriction // which drags begin
{
    None, // any
    Horizontal,
    Vertical,
    PressAndHold, // none
};

class HVDragDropItemScript : public Touchable
{
public:
    std::function<void(Object& dragged)> dragStartCall;
    std::function<void(Object& dragged, Ref<Object> target)> dragEndCall; // none: it fell on nothing

    std::string dragPrefab; // the copy's template
    e_HVRestriction restriction = e_HVRestriction::None;
    bool interactable = true;

    void on_drag_start() override;
    void on_drag(vec2 delta) override;
    void on_drag_end() override;
    void StopDragging(Ref<Object> target);

    static void describe(Class<HVDragDropItemScript>);

private:
    bool MayBegin() const;

    Ref<Object> tempDragPrefab; // the copy, while it is dragged
    TouchId touch = 0;
};

} // namespace quillhaven

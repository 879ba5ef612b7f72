/*
 * Runs a drag with a copy that lives in a layer of its own. on_drag_start makes the copy if
 * MayBegin agrees, on_drag moves it with the finger that began, and on_drag_end passes what lies
 * under that finger to StopDragging, which reports and destroys the copy. tempDragPrefab is the
 * state they share: while it is set, a drag is on.
 */
#include "ui/widgets/hv_drag_drop_item_script.h"

#include "engine/layout.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/world.h"
#include "ui/field_hud.h"

namespace quillhaven
{

namespace
{

void CopyPicture(const PictureWidget& from, PictureWidget& to)
{
    to.width = from.width;
    to.height = from.height;
    to.depth = from.depth;
    to.color = from.color;
}

// What can be seen of it, and nothing else
Ref<Object> CopyLook(const Object& from, const Ref<Object>& parent)
{
    // The copy gets no scripts, buttons or touch areas, so it can't act like the thing itself.
    const Ref<Object> copy = world().create(from.name, parent);
    copy->setPosition(from.position());
    copy->setScale(from.scale());
    if (const auto sprite = from.get<Sprite>())
    {
        auto& shown = copy->add<Sprite>();
        CopyPicture(*sprite, shown);
        shown.atlas = sprite->atlas;
        shown.spriteName = sprite->spriteName;
    }
    if (const auto view = from.get<TextureView>())
    {
        auto& shown = copy->add<TextureView>();
        CopyPicture(*view, shown);
        shown.texture = view->texture;
    }
    // Hidden children are left out with all that is below them.
    for (const auto& child : from.children())
        if (child->activeSelf())
            CopyLook(*child, copy);
    return copy;
}

} // namespace

const LayoutClasses dragDropItemClass{classOf<HVDragDropItemScript>};

void HVDragDropItemScript::describe(Class<HVDragDropItemScript> c)
{
    using T = HVDragDropItemScript;
    c.fields<&T::dragPrefab, &T::restriction, &T::interactable>();
}

bool HVDragDropItemScript::MayBegin() const
{
    const UiTouch& finger = touchEvents().current();
    const vec2 way = glm::abs(finger.total);
    // A copy that is still there belongs to another finger's drag, and a second one would take its
    // place in tempDragPrefab.
    if (!interactable || tempDragPrefab || finger.id == rightButton || finger.id == middleButton)
        return false;
    switch (restriction)
    {
    case e_HVRestriction::Horizontal:
        // An even diagonal such as 10 by 10 passes here and under Vertical too.
        return way.x >= way.y;
    case e_HVRestriction::Vertical:
        return way.y >= way.x;
    case e_HVRestriction::PressAndHold:
        return false;
    default:
        return true;
    }
}

void HVDragDropItemScript::on_drag_start()
{
    if (!MayBegin())
        return;
    touch = touchEvents().current().id;
    const auto layer = GetDragItemGroup();
    tempDragPrefab = dragPrefab.empty() ? CopyLook(object(), layer) : instantiate(dragPrefab, layer);
    // The layer is another parent, so the local position that CopyLook took over would put the
    // copy elsewhere.
    tempDragPrefab->setWorldPosition(object().worldPosition());
    for (const auto& area : tempDragPrefab->getBelow<TouchArea>(true)) // the finger finds what lies below
        area->setEnabled(false);
    if (dragStartCall)
        dragStartCall(*tempDragPrefab);
}

void HVDragDropItemScript::on_drag(vec2 delta)
{
    // Other fingers on the same thing don't move the copy.
    if (tempDragPrefab && touchEvents().current().id == touch)
        tempDragPrefab->setPosition(tempDragPrefab->position() + vec3(delta, 0));
}

void HVDragDropItemScript::on_drag_end()
{
    // A drag that MayBegin refused also ends here; StopDragging then finds no copy and does
    // nothing.
    if (touchEvents().current().id == touch)
        StopDragging(touchEvents().current().current);
}

void HVDragDropItemScript::StopDragging(Ref<Object> target)
{
    // Taken out before dragEndCall runs, so a StopDragging from within that call returns at once
    // and the copy is reported and destroyed once.
    const Ref<Object> dragged = std::exchange(tempDragPrefab, nullptr);
    if (!dragged)
        return;
    // The copy still exists during the call, so its position can be read there; it must not be
    // kept afterwards.
    if (dragEndCall)
        dragEndCall(*dragged, target);
    dragged->destroy();
}

} // namespace quillhaven

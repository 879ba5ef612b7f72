/*
 * Feeds the animal when its food is dropped on the screen's dragOverCheckObj; the food goes home
 * either way, and a drag ends when the game loses focus.
 */
#include "adventures/zoo/animal_drag_food.h"

#include "adventures/zoo/ui_panel_animal_upgrade.h"
#include "rewards/hv_item_info_script.h"

namespace quillhaven
{

const LayoutClasses animalDragFoodClass{classOf<AnimalDragFood>};

void AnimalDragFood::OnDragDropStart()
{
    object().get<HVItemInfoScript>()->on_press(false); // it would hide the animal
}

void AnimalDragFood::OnDragDropRelease(Ref<Object> surface)
{
    const auto screen = object().getAbove<UIPanelAnimalUpgrade>();
    returnHome();
    // A drop on nothing must not count, even if the screen has no such object.
    if (surface && surface == screen->dragOverCheckObj)
        screen->FeedDragEnd();
}

void AnimalDragFood::on_focus(bool isPlaying)
{
    if (!isPlaying && dragging())
        ResetDrag();
}

} // namespace quillhaven

// The inside of a workshop with a queue. Recipes are dragged onto its slots, one product follows the other, and what is
// done goes into the storehouse with a touch or a sweep. In the middle somebody works, and talks about it.
//
// What the screen shows follows from `fieldUnit` and from the recipe that the player has chosen: boxes, rows, the
// pointer beside a recipe and the interior look up what they need, and see for themselves when it has changed.
//
// craft_panel.cpp has its opening and closing, craft_panel_slots.cpp the queue, and craft_panel_store.cpp the middle.
#pragma once

#include <memory>

#include "engine/ui/label.h"
#include "production/material_tables.h"
#include "production/third/craft_queue.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class CraftRecipeRow;
class CraftSlotBox;
struct FieldUnit;

class CraftPanel : public HVUIPanelInterface
{
public:
    std::shared_ptr<FieldUnit> fieldUnit; // the workshop

    bool IsBusy() const; // the server has yet to answer

    // --- Recipe rows

    void LeftItemClick(CraftRecipeRow&); // chooses it, and shows the pointer
    void LeftItemRelease();              // nothing is dragged any more, and the pointer goes
    const Ref<CraftRecipeRow>& SelectedRecipe() const { return selectLeftItem; }
    bool BoxDisState(vec3 place) const;  // near the panel's middle or a shown box, in the panel's units
    bool RightItemChack() const;         // all that the chosen recipe needs is there
    bool SlotActionActiveState() const;  // there is a place for it
    void InsertMaterialSprite();         // previews it in the first free box
    void SlotDeleteMaterialSprite();     // and takes that away
    void ExclamationMarkSet(bool shown); // something would happen if it were let go here
    void MakeMaterial();                 // where the preview is
    void StartBuyMaterialPopup();        // offers what is missing
    virtual void UpgreadBtnClick(CraftRecipeRow&) {}

    // --- Slot boxes

    bool dragStartState = false;         // a finger sweeps over finished ones
    bool MakeMaterialComplete(int slot); // collects it, touched or swept over. False: it stays, and a sweep ends
    virtual void OfferToFinish(CraftSlotBox&) = 0; // a touch on the working one

protected:
    Ref<CraftRecipeRow> selectLeftItem; // the chosen recipe
};

} // namespace quillhaven

/*
 * Ties a box to its slot number and its panel; the calls for previews and begun products change
 * nothing.
 */
#include "production/third/craft_slot_box.h"

#include "production/third/craft_panel.h"

namespace quillhaven
{

void CraftSlotBox::SetSlotItemData(int slot, CraftPanel& panel)
{
    slotIndex = slot;
    parentScript = panel;
}

void CraftSlotBox::InsertMaterialSprite(int)
{}

void CraftSlotBox::InsertMakeMaterial()
{}

void CraftSlotBox::DeleteMaterialSprite()
{}

} // namespace quillhaven

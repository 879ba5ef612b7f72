// A slot of a workshop's queue, as its screen shows it.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class CraftPanel;
struct s_Material;

class CraftSlotBox : public Touchable
{
public:
    int slotIndex = -1;
    Ref<CraftPanel> parentScript;
    Ref<Object> itemTexture; // what is made there; its flight begins here

    virtual void SetSlotItemData(int slot, CraftPanel&);
    void InsertMaterialSprite(int material); // previews it, until one of these two
    void InsertMakeMaterial();               // it has begun: from now on the slot's own product shows
    void DeleteMaterialSprite();
    virtual void BuffIconSet(const s_Material& /*begun*/) {} // what makes it better flies in

    static void describe(Class<CraftSlotBox> c) { c.field("itemTexture", &CraftSlotBox::itemTexture); }
};

} // namespace quillhaven

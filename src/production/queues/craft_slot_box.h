// A slot of a workshop's queue, as its screen shows it. A touch takes what is done, and so does a finger that sweeps
// over the slots; a touch on what is being made offers to finish it at once.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "production/queues/craft_queue.h"
#include "ui/widgets/ask_twice.h"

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

    void SetSlotItemData(int slot, CraftPanel&); // also when it has been bought
    void InsertMaterialSprite(int material);     // previews it, until one of these two
    void InsertMakeMaterial();                   // it has begun: from now on the slot's own product shows
    void DeleteMaterialSprite();
    virtual void BuffIconSet(const s_Material& /*begun*/) {} // what makes it better flies in

    void on_click() override;
    void on_drag_start() override;
    void on_drag_over(Object& dragged) override;
    void on_drag_end() override;
    void on_update() override { SlotStateCheck(); }

protected:
    template <class Box>
    static void describe(Class<Box> c)
    {
        c.field("itemTexture", &CraftSlotBox::itemTexture).field("completeMark", &CraftSlotBox::completeMark);
        c.field("boxLabel", &CraftSlotBox::boxLabel)
            .field("timeLabel", &CraftSlotBox::timeLabel)
            .field("cashLabel", &CraftSlotBox::cashLabel);
    }

    const s_Material& Made() const;
    virtual const char* FaceOf(e_CraftSlot) const = 0;
    virtual void ShowState(e_CraftSlot, const s_Material&) = 0; // beyond what all boxes show
    virtual void ShowPrice(int cash);

    Ref<Label> cashLabel;

private:
    // What it showed last
    struct Look
    {
        e_CraftSlot state = e_CraftSlot::Locked;
        int material = 0;
        int64_t seconds = 0; // left

        bool operator==(const Look&) const = default;
    };

    void SlotStateCheck();
    void ShowContent(const Look&, const s_Material&);
    void Collect();

    std::optional<Look> shown;
    int previewed = 0; // a material that is dragged over the slots
    Ref<Object> completeMark;
    Ref<Label> boxLabel, timeLabel;
};

// In mills, bakeries and their like.
class ThirdProductBottomItemPrefabScript : public CraftSlotBox
{
public:
    void BuffIconSet(const s_Material& begun) override;

    static void describe(Class<ThirdProductBottomItemPrefabScript>);

private:
    const char* FaceOf(e_CraftSlot) const override;
    void ShowState(e_CraftSlot, const s_Material&) override;
    void ShowPrice(int cash) override;
    std::vector<Ref<Object>> PlaceBuffIcons(const s_Material&); // those that it deserves
    Sequence ShowBuffIcon(std::vector<Ref<Object>> icons);

    Ref<Object> cashPriceObj, freeLabelObj;
    std::vector<Ref<Sprite>> buffIcon;
    Running flight;
};

// Where crafts are made without a hero. Its own button finishes what is being made.
class AdvCraftProductBottomItemPrefabScript : public CraftSlotBox
{
public:
    Ref<AskTwice> completeButton;

    static void describe(Class<AdvCraftProductBottomItemPrefabScript>);

private:
    const char* FaceOf(e_CraftSlot) const override;
    void ShowState(e_CraftSlot, const s_Material&) override;

    Ref<Object> itemDouble, effObj;
};

} // namespace quillhaven

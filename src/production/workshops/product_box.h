// One slot of a workshop, as its older screens show it: what is made there, and how long that still takes. A touch
// finishes it at once, takes what is done, or buys the slot.
#pragma once

#include <memory>

#include "core/game.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct FieldUnit;

bool IsSlotOpen(const FieldUnit&, int slot); // the building's level has reached it, and it is bought

class ProductBox : public Button
{
public:
    void ShowSlot(std::shared_ptr<FieldUnit>, int slot); // from 0
    void ShowHovering(const std::string& icon);          // of what the player carries over it; none: it is gone

    void SelectProductSlot();
    bool ProductSlotComplet(); // takes what is done there
    void on_click() override;

    int Slot() const { return slot; }

    static void describe(Class<ProductBox>);

private:
    std::string StateText() const;
    std::string Picture() const;
    void AskToFinish();
    void Finish(int slot); // at once
    void AskToBuy(int price);
    void UnlockSlot();

    std::shared_ptr<FieldUnit> fieldUnit;
    int slot = 0;
    std::string hovering;
    Ref<Sprite> productSprite;
    Ref<Label> productTime, productState, productCash;
};

} // namespace quillhaven

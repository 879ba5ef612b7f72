// What hangs over a building that the player has selected: how far an automatic factory has come, or the slots of a
// workshop.
#pragma once

#include <memory>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class ProductSlot;
struct FieldUnit;

class UIState : public Component
{
public:
    void StartUIState(); // for the selection

    void on_update() override;

    static void describe(Class<UIState>);

private:
    void ShowTask();
    void ShowTimeLeft();
    void Hang(const Ref<Object>& part, float height) const; // over the building
    void Hide() { object().setActive(false); }

    std::shared_ptr<FieldUnit> unit;
    Ref<Object> houseInfo;
    Ref<ProductSlot> productSlot;
    Ref<Label> taskTime, autoTaskName;
    Ref<Sprite> autoTaskMtrl;
    Ref<Slider> autoTaskSlider;
};

} // namespace quillhaven

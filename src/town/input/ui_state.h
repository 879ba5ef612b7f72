// The menu around a building that the player has selected: its buttons below it, or how far an automatic factory has
// come.
#pragma once

#include <memory>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct FieldUnit;

class UIState : public Component
{
public:
    void StartUIState(); // for the selection

    void Upgrade();
    void Info();
    void Product();
    void Reposition();

    void on_update() override;

    static void describe(Class<UIState>);

private:
    void PlaceButtons();
    void ShowTask();
    void Hang(const Ref<Object>& part, float height) const; // over the building
    void Hide() { object().setActive(false); }

    std::shared_ptr<FieldUnit> unit;
    Ref<Object> houseInfo, control;
    Ref<Button> moveButton, upgradeButton, centerButton, infoButton;
    Ref<Label> taskTime, autoTaskName;
    Ref<Sprite> autoTaskMtrl;
    Ref<Slider> autoTaskSlider;
};

} // namespace quillhaven

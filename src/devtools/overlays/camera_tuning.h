// Sliders that move the town's camera.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/slider.h"

namespace quillhaven
{

class CameraTuning : public Component
{
public:
    void on_create() override;

    static void describe(Class<CameraTuning>);

private:
    Ref<Slider> distance, rotation, sideways, height; // in their middle at first
};

} // namespace quillhaven

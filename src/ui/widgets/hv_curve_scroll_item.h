// Bends a row of a list sideways the farther it is from the middle of the screen, so that the rows form a curve.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class HVCurveScrollItem : public Component
{
public:
    bool left = true;            // bent to the right; false: to the left
    float curveValue = 0.4f;     // how much
    float marginPosition = 0.8f; // beyond which the row stays as it is, in the world

    void on_start() override;
    void on_update() override;

    static void describe(Class<HVCurveScrollItem>);

private:
    Ref<Object> curveObj; // what is bent
    float positionX = 0;
    std::optional<float> nowPositionY;
};

} // namespace quillhaven

// What a tower is stacked of. Lengths are in floors: each is 1 high, and a block's x is its left edge.
#pragma once

#include "core/game.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

// How much of a block is left.
class HVBlockProperties : public Component
{
public:
    float getOriginalSize() const { return originalSize; }
    float getWidth() const { return width; }
    float Left() const { return object().position().x; }
    float Right() const { return Left() + width; }

    void Keep(float from, float to);         // what lies between these places
    void LookLike(const HVBlockProperties&); // as narrow, of the same part of its picture
    void Fall();                             // and is gone

    void on_create() override;
    static void describe(Class<HVBlockProperties>);

private:
    void ShowPart();

    float originalSize = 4;
    float start = 0, width = 0; // of the whole block
    int pictureWidth = 0;
    Ref<TextureView> look;
};

// Slides to and fro until it is stopped.
class HVBlockMovement : public Component
{
public:
    float speed = 2, speedIncrement = 1, maxSpeed = 6;
    float maxMovementLeft = -2, maxMovementRight = 2;
    int direction = 1;
    bool shouldMove = false;
    bool shouldIncreaseSpeed = false; // at each turn

    void on_update() override;
    static void describe(Class<HVBlockMovement>);
};

} // namespace quillhaven

// Covers what lies outside the game's picture on phones with a notch.
#pragma once

#include "core/game.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class HVCutCamara : public Component
{
public:
    std::vector<Ref<Sprite>> blockSprite; // two: left and right of the picture, or above and below it

    void SetMarginCutOnOff(bool); // a bar over the notch, where it leaves a margin

    void on_start() override;

    static void describe(Class<HVCutCamara>);

private:
    void SetBolckPanel();
    void CoverSides(vec2 frame, float margin);
    void MakeMarginBar(vec2 frame, float margin);

    Ref<Sprite> gMarginSprite;
};

} // namespace quillhaven

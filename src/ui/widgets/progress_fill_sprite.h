// Fills or empties a sprite, once for each start.
#pragma once

#include "core/game.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class ProgressFillSprite : public Component
{
public:
    Ref<Sprite> curUISprite;
    float origFillValue = 1; // from which it empties, and to which a reset returns
    float endSecond = 1;     // that a whole sprite takes
    bool Dir = false;        // true: it fills
    bool IsPlay = false;

    void Init();
    void ResetToBeginning();
    void PlayForward();

    void on_update() override;

    static void describe(Class<ProgressFillSprite>);

private:
    float fillTotal = 0; // seconds since the start
};

} // namespace quillhaven

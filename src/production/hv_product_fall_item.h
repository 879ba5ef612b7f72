// A material's picture falls into a screen, or onto a place in the world, and fades away.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class HVEventObjectScript;

class HVProductFallItem : public Component
{
public:
    using IntDelegateMethod = std::function<void(int returnValue)>;

    IntDelegateMethod MoveEndCallback; // told once it is gone

    void UIStartHVProductFallItem(int material, int returnValue = 0);
    // Onto what stands there, so many times as high as its box.
    void StartHVProductFallItem(HVEventObjectScript&, int material, float height, int returnValue = 0);
    void StartAdvProductFallItem(const Ref<Object>& tile, int material, int returnValue = 0);

    static void describe(Class<HVProductFallItem>);

private:
    void Follow(const Ref<Object>&, vec3 gap);
    void EndProductFall();

    Ref<TextureView> itemTexture;
    double fadeOutTime = 1;
    int returnValue = 0;
};

} // namespace quillhaven

// Shares a rectangle among its children, in one row or one column.
#pragma once

#include "core/game.h"
#include "engine/object.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

// Stands on a child and says what of it takes the child's share. Children without it stay where they are.
class LimitedSingleLineResizeHelper : public Component
{
public:
    Ref<Sprite> sprite;
    Ref<TextureView> texture;
    Ref<TouchArea> boxCollider;

    void Resize(vec3 position, int width, int height);

    static void describe(Class<LimitedSingleLineResizeHelper>);
};

class UILimitedSingleLineArea : public Component
{
public:
    enum e_Arrangement
    {
        Horizontal,
        Vertical
    };

    e_Arrangement arrangement = Horizontal;
    int maxWidth = 0, maxHeight = 0;          // to the right and downwards from here
    int maxItemSize = 200, minItemSize = 100; // along the line; the lower bound may break the rectangle
    int margin = 0;

    void ResetPosition(); // after children came or went

    static void describe(Class<UILimitedSingleLineArea>);
};

} // namespace quillhaven

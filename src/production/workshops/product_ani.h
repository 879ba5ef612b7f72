// Small things that move on the screens of workshops.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct s_ProductUi;

// A product takes shape in its slot: its picture whirls, and then stands there.
class ProductAni : public Component
{
public:
    void ProductAniStart(const s_ProductUi&);

    static void describe(Class<ProductAni>);

private:
    Sequence Whirl(std::string picture);

    Ref<Sprite> productSprite;
};

// A picture glides to its place.
class ProductItemMove : public Component
{
public:
    void ProductItemMoveStart(vec3 end, int emptyCount); // without empty ones left, the window it is in closes after it

    void on_update() override;

private:
    vec3 itemMoveEndPos{0};
    int _emptyCount = 0;
    bool isMoving = false;
};

} // namespace quillhaven

// The inside of a workshop, in the middle of its screen. It is the same room for all, made of pictures: on its shelves
// stands what the workshop makes, and "mill_001_in" shows the tools of a mill where there is such a picture.
#pragma once

#include "core/game.h"
#include "engine/animation/animator.h"
#include "engine/layout.h"

namespace quillhaven
{

// The template of "…/mill_001_in"; none for any other path.
LayoutPtr makeWorkshopInside(const std::string& path);

// Its tools move as long as something is made.
class ThirdProductInStoreScript : public Component
{
public:
    void on_update() override;

    static void describe(Class<ThirdProductInStoreScript>);

private:
    Ref<Animator> animator;
    std::optional<bool> isAtWork;
};

} // namespace quillhaven

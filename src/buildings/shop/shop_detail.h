// A card that unfolds over the list of the building shop, and tells more about one of its rows. Once it has folded up
// again, the list goes back to where it stood.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class BuildingScroll;

class ShopDetail : public Component
{
public:
    static void describe(Class<ShopDetail>);

protected:
    void Unfold(BuildingScroll& from, vec2 resetPosition);
    void FoldUp();

private:
    void CloseBtnClick();
    Sequence Close();

    Running closing;
    Ref<BuildingScroll> shopList;
    vec2 origin{0}; // where that stood
};

} // namespace quillhaven

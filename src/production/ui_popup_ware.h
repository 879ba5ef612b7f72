// How much of a material is sold, and for what price.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPopupWare : public Component
{
public:
    // One more or less; from a step of 2 on, twice or half as much.
    void SellMtrlCountPlus(int /*step*/) {}
    void SellMtrlCountMinus(int /*step*/) {}
    void SellPriceCountPlus(int /*step*/) {}
    void SellPriceCountMinus(int /*step*/) {}
};

} // namespace quillhaven

// The balloon over a workshop: what it makes, and what is done.
// The feature itself is still to come.
#pragma once

#include "ui/field_hud.h"

namespace quillhaven
{

class ProductItemBalloonScript : public OrderedBalloon
{
public:
    ProductItemBalloonScript() { places = {5, 4, 3, 2, 1, 6, 0}; }
};

} // namespace quillhaven

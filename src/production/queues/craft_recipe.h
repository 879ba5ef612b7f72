// What a workshop with a queue can make.
#pragma once

#include "shops/hv_cash_popup_item.h"

namespace quillhaven
{

struct s_Material;

// A recipe, as its row shows it.
struct s_ThirdProductMakeMaterialData
{
    int index = 0;         // among the building's products
    bool ofSeason = false; // the event's, which is not among them
    int material_index = 0;
    int product_material = 0;              // pieces
    int product_time = 0, reduce_time = 0; // seconds: that it takes now, and that were saved
    int unlock_level = 0;                  // of the building
};

NeededItems IngredientsOf(const s_Material& made);

} // namespace quillhaven

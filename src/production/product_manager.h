// Fields, barns and workshops, and what they bring.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "engine/ordered_map.h"
#include "production/material_tables.h"

namespace quillhaven
{

// What the player can sow, or will at a level to come.
struct s_FarmProduct
{
    s_FieldLevel fieldLevel;
    s_Material productMtrl;
    int invenMtrlCount = 0;
};

class ProductManager : public HVSingleton<ProductManager>
{
public:
    void ProductInit() {}
    void ClearSendData() {} // what was sown or gathered and is not sent yet

    OrderedMap<int, s_FarmProduct> farmProductData; // by material
    void FarmProductDataLevelSet();                 // all crops of the player's level, and the next one
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::ProductManager>();

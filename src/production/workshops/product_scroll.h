// A list of what a building makes, with a button for each.
#pragma once

#include "production/storehouse/material_tables.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

struct FieldUnit;

class ProductScroll : public VKScroll
{
public:
    std::vector<s_Material> ProductList;
    std::string productName; // on each button

    void StartProductScroll(const FieldUnit&);

    static void describe(Class<ProductScroll>);

protected:
    void itemCustom(Object& row, int index) override;
};

} // namespace quillhaven

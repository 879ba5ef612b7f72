// The slots of a workshop in an arc over it: what ends first comes first.
#pragma once

#include <memory>

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class ProductBox;
struct FieldUnit;

class ProductSlot : public Component
{
public:
    void ProductSlotStart(std::shared_ptr<FieldUnit>);

    void on_update() override;

    static void describe(Class<ProductSlot>);

private:
    std::shared_ptr<FieldUnit> _fieldUnit;
    std::vector<Ref<ProductBox>> productSlot;
};

} // namespace quillhaven

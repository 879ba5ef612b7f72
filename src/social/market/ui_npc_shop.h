// The town's shop, where dealers sell materials.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"
#include "production/storehouse/material_tables.h"

namespace quillhaven
{

class UINpcShop : public Component
{
public:
    void StartUINpcShop() {}
    void SearchNpcShopMtrl(const s_Material&) {} // asks the dealers for it
};

} // namespace quillhaven

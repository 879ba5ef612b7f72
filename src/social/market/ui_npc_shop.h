// The town's shop, where dealers sell materials.
// The feature itself is still to come.
#pragma once

#include "production/storehouse/material_tables.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UINpcShop : public HVUIPanelInterface
{
public:
    void StartUINpcShop() {}
    void SearchNpcShopMtrl(const s_Material&) {} // asks the dealers for it

    // For videos
    void ServerViewBtnCallback() {} // what the shop offers for one
    void DealerTimeCallback() {}    // a dealer is back earlier
    void MtrlRefreshAdCallback() {} // other wares
};

} // namespace quillhaven

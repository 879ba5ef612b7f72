// Narrows the shop's storage to one kind of things.
#pragma once

#include "engine/ui/button.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIBuilding;

class UIPanelPopupBuildingList : public HVUIPanelInterface
{
public:
    static constexpr int filterCount = 8; // the first shows all, the others a `filterType` of the shop's offers

    std::vector<Ref<Button>> filters;
    Ref<UIBuilding> uiBuilding;

    void BuildingListSet(int filterValue, Ref<UIBuilding>);
    void BuildingListItemClick(int filterValue);

    void on_create() override;

    static void describe(Class<UIPanelPopupBuildingList>);
};

} // namespace quillhaven

/*
 * Lets the player pick a filter and hands its index back to the shop that opened the popup.
 * BuildingListSet has to run on opening, as it sets both the shop and the mark on the current
 * filter.
 */
#include "buildings/shop/ui_panel_popup_building_list.h"

#include "buildings/shop/ui_building.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupBuildingList> popupBuildingListScreen{e_UiPanel_PopupBuildingList,
                                                                   "UIPanelPopupBuildingList"};

void UIPanelPopupBuildingList::describe(Class<UIPanelPopupBuildingList> c)
{
    c.field<&UIPanelPopupBuildingList::filters>(filterCount);
    c.click("exitBtn", &UIPanelPopupBuildingList::ExitBtnClick);
}

void UIPanelPopupBuildingList::on_create()
{
    // A button's place in the list is its filter value, so their order in the layout carries
    // meaning.
    for (int i = 0; i < int(filters.size()); ++i)
        filters[size_t(i)]->onClick = {callOf(this, &UIPanelPopupBuildingList::BuildingListItemClick, i)};
}

void UIPanelPopupBuildingList::BuildingListSet(int filterValue, Ref<UIBuilding> shop)
{
    uiBuilding = shop;
    for (int i = 0; i < int(filters.size()); ++i)
        filters[size_t(i)]->object().child("selected")->setActive(i == filterValue);
}

void UIPanelPopupBuildingList::BuildingListItemClick(int filterValue)
{
    // Without a shop the touch just closes the popup.
    if (uiBuilding)
        uiBuilding->ShowStorage(filterValue);
    ExitBtnClick();
}

} // namespace quillhaven

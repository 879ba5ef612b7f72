// The building shop. Its first menu leads to lists of buildings, decorations, visitors and looks for the town, and to
// what lies in storage. What the player chooses here they place in the town, while the shop waits beside the screen.
//
//     const auto shop = OpenScreen<UIBuilding>();
//     shop->StartUIBuilding();
//     shop->ActiveTab(offer); // if it is about that one
#pragma once

#include "buildings/shop/building_scroll.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class MovingMessage;
class PendingAnswer;
struct FieldUnitShopData_DB;

class UIBuilding : public HVUIPanelInterface
{
public:
    int castleLevel = 1;
    int shopLinkUnitIndex = 0;   // the unit, visitor or looks that the lists turn to; 0: nothing
    int filterValue = 0;         // of the storage, see UIPanelPopupBuildingList
    bool closeLockState = false; // it waits until something has found its place

    void StartUIBuilding();
    void ActiveTab(const FieldUnitShopData_DB&);
    void ActiveTabByAttType(int type);
    void MenuCategoryClick(int category);
    void InitTabCastleSkin();

    void BuildingMenuActiveMove(bool shown, float delay, bool storageChanged = false);
    void BuildingExit();
    void AndroidBackBtnClick() override;
    void SystemCloseCall() override { BuildingExit(); }

    // A row was touched
    void BuyBuildingListItem(BuildingItem&);
    void DecoSellPopup(int unitIndex);
    void Sell_DecoUnit(int unitIndex);

    // What the list shows
    void ShowSeasonTab(bool shown);
    void ShowFilter(bool shown);
    void SetGuidFieldCitizenActive(bool shown);
    void ShowStorage(int newFilter);
    void UpdateTownSkinItem();
    void UpdateCastleSkins();
    void UpdateVisitors();    // the list turns to them
    void BuildingTabNewSet(); // marks
    static bool HasSeasonBuildings();
    void ResetGoldCash();
    void ShowMaxPlacedFieldCharMsg(int text); // unless there is one

    // For the tutorial
    void TabBoxActive(std::string_view step); // this tab can be touched
    void TabBoxActiveSet();                   // all can be, unless it runs
    bool GetActiveStorageTab() const { return GetActiveToggleTab() == "storageToggle"; }
    std::string GetActiveToggleTab() const; // "none"

    void on_create() override;

    static void describe(Class<UIBuilding>);

private:
    Sequence ShowSale(PendingAnswer agreement);
    void MoveFirstMenu();
    void ExitBtnClick() override;
    void CashStoreClick(bool forGold);
    void GoldClick() { CashStoreClick(true); }
    void CashClick() { CashStoreClick(false); }
    void GuideFieldCitizenBtnClick();
    void FilterBtnClick();
    void CategoryBtnClick(int category);

    void Open(const ShopList&);
    Sequence ShowList(const ShopList*);
    Sequence BuildingMenuActiveMoveCor(bool shown, float delay, bool storageChanged);
    void TeachAboutVisitors();
    void ShowFirstMenu();
    void ShowTitle(int text);
    void WatchMoney(bool watches);

    // buying: ui_building_buying.cpp
    void TapOffer(const FieldUnitShopData_DB&);
    bool IsOpenToPlayer(const FieldUnitShopData_DB&);
    bool CanAfford(const FieldUnitShopData_DB&) const;
    void PlaceInTown(const FieldUnitShopData_DB&, bool isStored);
    void ShowWhereBlueprintLies(const FieldUnitShopData_DB&);

    std::vector<Ref<Toggle>> tabs;
    Ref<BuildingScroll> list;
    Ref<Object> back, body, firstMenu, secondMenu, backBtn, filterObj, guideFieldCitizen;
    Ref<MovingMessage> moveMsg;
    Ref<Label> title, storageCount, goldLabel, cashLabel, socialPointLabel;
    std::vector<Ref<Button>> menuCategory;
    Running opening, moving;
};

} // namespace quillhaven

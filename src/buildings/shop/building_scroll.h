// The one list of the building shop: of buildings, of looks for the town, or of visitors.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/toggle.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class BuildingItem;
class BuildingItemFieldCitizen;
class TownSkinDetailObj;
class UIBuildingCastlePackageDetail;
class UIBuilding;
struct FieldUnitShopData_DB;

// As the shop's first menu shows them.
enum UNITSHOP_FIRSTMENU_CATEGORY
{
    CATEGORY_PRODUCE,
    CATEGORY_HOUSE,
    CATEGORY_PUBLIC,
    CATEGORY_LAB,
    CATEGORY_DECO,
    CATEGORY_CASTLE,
    CATEGORY_COUNT
};

enum class e_BuildingShopItemType
{
    Building,
    Castle,
    Character,
    TownSkin,
};

// What the shop can list. A category opens with its first one.
struct ShopList
{
    enum Source
    {
        Offers,
        Storage,
        Skins,
        Visitors,
    };

    std::string step; // as lessons call its tab; none where the category is one list
    UNITSHOP_FIRSTMENU_CATEGORY category;
    int tab = 0; // of the offers
    Source source = Offers;

    std::string Toggle() const; // the tab's object
};

extern const std::vector<ShopList> shopLists;
const ShopList& ListOf(const Toggle&);

class BuildingScroll : public VKScroll
{
public:
    struct Row
    {
        e_BuildingShopItemType itemType = e_BuildingShopItemType::Building;
        int key = 0; // the index of the unit, package, visitor or looks
    };
    std::vector<Row> rows;

    bool ShowsStorage() const { return shown && shown->source == ShopList::Storage; }

    void ClickItem(const Toggle&); // a tab that is now on
    void startBuildingScroll(UNITSHOP_FIRSTMENU_CATEGORY);
    void UpdateStorageTab(int filterValue); // 0: all that is stored
    void SeasonBuildReset();                // what is on sale for a season has changed

    void BuildingAutoScroll();                                  // to what the shop was opened for, or to something new
    void BuildingScrollTarget(BuildingItem&);                   // to this row, of which a card then tells more
    void BuildingScrollTargetByDetailClose(vec2 resetPosition); // and back

    Ref<UIBuilding> uiBuild; // the shop
    Ref<TownSkinDetailObj> townSkinDetailScript;
    Ref<UIBuildingCastlePackageDetail> castlePackageDetail;
    void BuildingScrollPackageBuyCallback();           // the player's looks have changed
    Ref<BuildingItemFieldCitizen> curSelectVipCitizen; // the visitor who was touched last

    static void describe(Class<BuildingScroll>);

protected:
    void OnMove(Panel&) override;
    void itemCustom(Object& row, int index) override;

private:
    bool IsDetailOpen() const;
    void Fill(const ShopList&);
    void FillOffers(std::vector<const FieldUnitShopData_DB*>);
    void FillVisitors();
    void initScroll();
    std::string WhyEmpty() const;
    int FindTarget() const; // -1: there is none
    void BuildingScrollCenterOn(int index);
    void TutorialFingerPos();

    const ShopList* shown = nullptr;
    Ref<Object> vipTip, fieldCharInven;
    Ref<Label> fieldCharInvenLabel, noCastleSkinLabel;
    float start = 0; // where the list stands at its beginning
};

void PointTutorialFingerAt(const Object& row); // while there is a tutorial

} // namespace quillhaven

// A row of the building shop: a building with its price, its limits and what it brings, looks for the town, or a
// visitor.
#pragma once

#include "buildings/shop/building_scroll.h"
#include "engine/time_values.h"
#include "engine/ui/sprite.h"
#include "town/editing/placing_requests.h"

namespace quillhaven
{

struct s_PackageData;
struct s_TownSkinGroupUIData;
struct s_VipData;

class BuildingItem : public Component
{
public:
    e_BuildingShopItemType itemType = e_BuildingShopItemType::Building;
    int key = 0; // the unit's, the looks' or the visitor's index
    Ref<BuildingItemFieldCitizen> fieldCitizenInfo;

    void itemSet(const FieldUnitShopData_DB&, int castleLevel);
    void itemSet(const s_TownSkinGroupUIData&);
    void itemSet(const s_PackageData&); // with a look of the castle
    void itemSet(const s_VipData&, int castleLevel);

    void RotateAni(); // to its back, where a lab tells what it does, or to its front again
    void StartPackageDetailOpen();
    void StartpackageDetailOpenAni(vec2 resetPosition);

    void on_create() override;
    void on_update() override;

    static void describe(Class<BuildingItem>);

private:
    void Clear(e_BuildingShopItemType, int newKey);
    void ShowFace(bool isBack);
    void ShowMark(const FieldUnitShopData_DB&);
    void ShowTerms(const FieldUnitShopData_DB&);                          // how it can be had
    void ShowTermsOfCastle(const FieldUnitShopData_DB&, int castleLevel); // the same where the castle's level counts
    void ShowPrice(UnitPrice);
    void ShowGain(const FieldUnitShopData_DB&);
    void ShowCount(const FieldUnitShopData_DB&, int castleLevel);
    void ShowLock(const std::string& reason);
    Sequence Turn(bool toBack);
    Sequence SeasonBuildTimer(Instant end);

    void Tap();
    void ClickItemSell();

    Ref<BuildingScroll> buildingScroll;
    Ref<Object> itemObj, infoObj, vipCitizenObj; // its front, its back, and a visitor in its place
    Ref<Sprite> frame, frameDot, buildTexture, edge;
    Ref<Label> title, infoTitle, itemDesc;
    Ref<Object> newMark, questionMark, itemMask, arrowObj, infoBtn, sellBtn;
    Ref<Object> priceInfo, popInfo, happyInfo, countInfo, storageInfo, seasonInfo;
    Ref<Label> price, popInfoLabel, happyPoint, buildCount, storageCount, seasonBuildTimeLabel;
    Ref<Sprite> priceIconTexture, popInfoImg;
    Ref<Object> lockInfo, lockInfo2;
    Ref<Label> lockLabel, lock2CastleLabel, lock2UserLabel;
    Ref<Sprite> castleLevelChk, userLevelChk;
    UnitPrice due;
    Running turn, season;
};

} // namespace quillhaven

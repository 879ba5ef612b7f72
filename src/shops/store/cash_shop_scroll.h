// The store's packages, side by side, and the seeds that gems buy.
#pragma once

#include <set>

#include "data/packages.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class PackageItem;
class PackageMoney;
struct s_PremiumSeed;

class CashShopScrollItem : public Component
{
public:
    void itemSet(const s_PackageData&, bool isNew, bool isHighlighted);
    void itemSet(const s_PremiumSeed&);

    static void describe(Class<CashShopScrollItem>);

private:
    void ShowProducts();
    void PackageBuyLimitChk();
    void ItemClick();

    s_PackageData packageData;

    Ref<Object> package;
    Ref<Sprite> backSp;
    Ref<TextureView> packageImg;
    Ref<Label> packageName, packageDesc, packageCostValue, packageBuyCount;
    Ref<Object> priceGroup, itemMask, effObj, newMark, packageHighlightObj;
    Ref<PackageMoney> cashGoldGroup;
    std::vector<Ref<PackageItem>> mtrlGroup;
    Ref<Object> things; // all of them

    Ref<Object> primium;
    Ref<TextureView> premiumSeedTexture;
    Ref<Label> premiumSeedName, premiumSeedXp, premiumSeedHvCnt, premiumSeedTime, premiumSeedCash;
};

class CashShopScroll : public VKScroll
{
public:
    void StartCashShopScroll(int tap, int focusIndex = 0); // the packages of a tab
    void StartPremiumSeeds();

    static void describe(Class<CashShopScroll>);

protected:
    void itemCustom(Object& row, int index) override;

private:
    void PackageAutoScroll();

    bool showsSeeds = false;
    std::vector<const s_PackageData*> cashShopPackageLeveList;
    int focused = 0;    // a package
    std::set<int> seen; // a new package is marked once
};

} // namespace quillhaven

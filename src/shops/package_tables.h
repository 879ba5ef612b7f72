// The packages that the shops sell, and which of them has a material that the player lacks.
#pragma once

#include <map>

#include "data/packages.h"
#include "data/table.h"

namespace quillhaven
{

enum class ePackageSubType // a package's `package_type`
{
    CastleLook = 1,
    Costume,
    Goods,
    Subscription,
    BattlePass = 9,
    NoAds = 11,
    TimeSale = 13,
    LevelPass = 20,
};

// All packages, and by their kind: those of the shop for gems, costumes, and the others that are sold in their own
// place.
extern Table<s_PackageData> gAllPackageDataList;
extern TablePart<s_PackageData> cashShopPackageList, customPackageAllData, _packageAllData;

const s_PackageData& BpPayInfo(); // the battle pass

// Packages that take turns: one of a group is offered at a time, in this order.
extern MadeFromTable<std::map<int, std::vector<const s_PackageData*>>, s_PackageData> cashShopSparePackageDic;

extern MadeFromTable<std::vector<s_StartPackLocalData>, s_PackageData> gStartPackLocalDataList;
extern MadeFromTable<std::map<int, s_NoAdsPackageData>, s_PackageData> NoAdsPackageDataDict;

// Subscriptions stand beside the player's own, see shops/fixed_charge_requests.h. This puts them there again.
void GetFixedChargeDataChange();

// A package that is sold for a while, for those who lack a material.
struct s_TimeSaleData
{
    int _Index = 0, _Type = 0;
    int mtrl_Index = 0;
    int package_Index = 0;
    std::string bg_Image, short_cut_Icon;

    static void columns(Columns<s_TimeSaleData>&);
};
extern Table<s_TimeSaleData> gTimeSaleDataList; // by material

// One that is always sold.
struct PackageLink
{
    int mtrl_Index = 0, package_Index = 0;

    static void columns(Columns<PackageLink>&);
};
extern Table<PackageLink> PackageLinkData;

} // namespace quillhaven

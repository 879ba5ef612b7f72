#include "shops/store/cash_shop_scroll.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "engine/text.h"
#include "production/production_tables.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/package_tables.h"
#include "shops/store/package_contents.h"
#include "shops/store/ui_package_popup.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int cardsInView = 3;

TexturePtr ItemPicture(const std::string& name)
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, name);
}

bool IsInItsTime(const s_PackageData& package)
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    return package.limit < 1 || (package.limitStartTimeDate < now && now < package.limitEndTimeDate);
}

// Of those that take turns, the one whose turn it is stands for its group.
std::vector<const s_PackageData*> PackagesOf(int tap)
{
    std::vector<const s_PackageData*> found;
    for (const s_PackageData* package : cashShopPackageList)
    {
        if (package->tap_type != tap || !IsOffered(*package))
            continue;
        const s_PackageData& sold = package->spare_group != 0 ? GetSparePackgeData(package->spare_group) : *package;
        if (sold.index > 0 && sold.tap_type == tap && IsInItsTime(sold) && !std::ranges::count(found, &sold))
            found.push_back(&sold);
    }
    std::ranges::stable_sort(found, {}, &s_PackageData::sort);
    return found;
}

} // namespace

const LayoutClasses cashShopScrollClasses{classOf<CashShopScrollItem>, classOf<CashShopScroll>};

// --- A card

void CashShopScrollItem::describe(Class<CashShopScrollItem> c)
{
    using T = CashShopScrollItem;
    c.fields<&T::package, &T::backSp, &T::packageImg, &T::packageName, &T::packageDesc, &T::packageCostValue,
             &T::packageBuyCount, &T::priceGroup, &T::itemMask, &T::effObj, &T::newMark, &T::packageHighlightObj,
             &T::cashGoldGroup, &T::mtrlGroup>();
    c.field<&T::things>("mtrlGroup");
    c.fields<&T::primium, &T::premiumSeedTexture, &T::premiumSeedName, &T::premiumSeedXp, &T::premiumSeedHvCnt,
             &T::premiumSeedTime, &T::premiumSeedCash>();
    c.click("package", &T::ItemClick).click("infoBtn", &T::ItemClick);
}

void CashShopScrollItem::itemSet(const s_PackageData& shown, bool isNew, bool isHighlighted)
{
    packageData = shown;
    primium->setActive(false);
    package->setActive(true);
    packageHighlightObj->setActive(isHighlighted);
    newMark->setActive(isNew);
    backSp->spriteName = shown.limit > 0 ? "store_frame_g" : "store_frame_01";
    packageImg->texture = ItemPicture(shown.package_img);
    packageName->text = shown.package_name;
    packageDesc->text = shown.package_desc;
    packageCostValue->text = StorePriceText(shown.billing_index);
    ShowProducts();
    PackageBuyLimitChk();
}

void CashShopScrollItem::ShowProducts()
{
    constexpr float distance = 124, withMoney = -116, alone = -80;
    auto contents = ContentsOf(packageData);
    things->setPosition({0, cashGoldGroup->ShowMoney(contents) ? withMoney : alone, 0});
    std::erase_if(contents, IsMoney);
    std::vector<Ref<Object>> shown;
    for (size_t i = 0; i < mtrlGroup.size(); ++i)
    {
        shown.push_back(mtrlGroup[i]->object());
        shown[i]->setActive(i < contents.size());
        if (i < contents.size())
            mtrlGroup[i]->PackageItemSet(contents[i], "{0}");
    }
    LineUp(shown, distance);
}

void CashShopScrollItem::PackageBuyLimitChk()
{
    const int bought = UserDataManager::Instance()->TimesBought(packageData.index), most = packageData.buy_count;
    const bool isBoughtOut = IsBoughtOut(packageData);
    itemMask->setActive(isBoughtOut);
    priceGroup->setActive(!isBoughtOut);
    priceGroup->get<Sprite>()->spriteName = IsToBeHadNow(packageData.billing_index) ? "button_green" : "button_grey";
    effObj->setActive(!isBoughtOut);
    packageBuyCount->text = most > 0 ? formatText("{0}/{1}", bought, most) : "";
}

void CashShopScrollItem::itemSet(const s_PremiumSeed& seed)
{
    package->setActive(false);
    primium->setActive(true);
    premiumSeedTexture->texture = ItemPicture(seed.premiumSeedIcon);
    premiumSeedName->text = seed.premiumSeedName;
    premiumSeedXp->text = toText(seed.premiumSeedXp);
    premiumSeedHvCnt->text = toText(seed.premiumSeedHvCnt);
    premiumSeedTime->text = IntSecondToTimeLabel(seed.premiumSeedTime);
    premiumSeedCash->text = toText(seed.premiumSeedCash);
}

void CashShopScrollItem::ItemClick()
{
    if (IsBoughtOut(packageData))
        return;
    PlayClick();
    OpenScreen<UIPackagePopup>()->UIPackagePopupStart(packageData);
}

// --- The row of cards

void CashShopScroll::describe(Class<CashShopScroll> c)
{
    c.base<VKScroll>();
}

void CashShopScroll::StartCashShopScroll(int tap, int focusIndex)
{
    showsSeeds = false;
    focused = focusIndex;
    cashShopPackageLeveList = PackagesOf(tap);
    ShowRows(int(cashShopPackageLeveList.size()));
    PackageAutoScroll();
}

void CashShopScroll::StartPremiumSeeds()
{
    showsSeeds = true;
    ShowRows(int(premiumSeedAllData.size()));
}

void CashShopScroll::PackageAutoScroll()
{
    const auto found = std::ranges::find(cashShopPackageLeveList, focused, &s_PackageData::index);
    if (found != cashShopPackageLeveList.end() && cashShopPackageLeveList.size() > cardsInView)
        mScroll->centreOn({float((found - cashShopPackageLeveList.begin()) * itemSize), 0});
}

void CashShopScroll::itemCustom(Object& row, int index)
{
    const auto item = row.get<CashShopScrollItem>();
    if (showsSeeds)
        return item->itemSet(premiumSeedAllData.rows().at(size_t(index)));
    const s_PackageData& package = *cashShopPackageLeveList.at(size_t(index));
    const bool isNew = package.newState == 1 && seen.insert(package.index).second;
    item->itemSet(package, isNew, package.index == focused);
}

} // namespace quillhaven

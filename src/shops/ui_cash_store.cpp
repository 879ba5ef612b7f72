#include "shops/ui_cash_store.h"

#include <algorithm>

#include "rewards/reward_flights.h"
#include "services/ad_manager.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/package_tables.h"
#include "shops/store/cash_shop_scroll.h"
#include "shops/store/cash_store_item.h"
#include "shops/store/goods.h"
#include "shops/store/offer_view.h"
#include "shops/store/ui_panel_popup_probability_disclosure.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

enum PackageTab // as packages name it
{
    StarterTap = 1,
    SpecialTap,
    NormalTap,
};

using OfferList = std::vector<const s_PackageData*>;

void SortOffers(OfferList& offers)
{
    std::ranges::stable_sort(offers, {}, &s_PackageData::sort);
}

OfferList StarterOffers()
{
    OfferList offers;
    for (const s_PackageData* package : cashShopPackageList)
        if (package->tap_type == StarterTap && !IsBoughtOut(*package) && IsOffered(*package))
            offers.push_back(package);
    SortOffers(offers);
    return offers;
}

OfferList SubscriptionOffers()
{
    OfferList offers;
    for (const s_PackageData& package : gAllPackageDataList)
        if (ePackageSubType(package.package_type) == ePackageSubType::Subscription && IsOffered(package))
            offers.push_back(&package);
    SortOffers(offers);
    return offers;
}

OfferList NoAdsOffers()
{
    OfferList offers;
    for (const s_NoAdsPackageData* package : AdManager::GetNoAdsPackageDataListForCashStore())
        offers.push_back(&gAllPackageDataList.find(package->index));
    return offers;
}

} // namespace

const GameScreen<UICashStore> cashStoreScreen{e_UiPanel_CashStore, "UIPanelCashStore", {.rise = 5100, .z = -4500}};

void UICashStore::describe(Class<UICashStore> c)
{
    using T = UICashStore;
    c.field<&T::toggleTrfArr>(TabCount);
    c.field<&T::goldIcon>("Money/goldObj/goldIcon").field<&T::cashIcon>("Money/cashObj/cashIcon");
    c.field<&T::packageMark>("packageTab/Mark").field<&T::specialMark>("specialTab/Mark");
    c.fields<&T::goldCashView, &T::primiumPackageView, &T::offerView, &T::itemGroup, &T::cashShopScroll,
             &T::shopMent>();
    for (const char* tab :
         {"goldTab", "cashTab", "startTab", "packageTab", "specialTab", "fixedChargeTab", "noAdsTab", "primiumTab"})
        c.click(tab, &T::StoreTabClick);
    c.click("exitBtn", &T::ExitBtnClick).click("probabilityBtn", &T::ProbabilityBtnClick);
    c.methods<&T::StartStarterPackageStore, &T::StartFixedChargeStore>();
}

// --- The ways in and out

void UICashStore::StartUICashStore(bool isAllPanelClose)
{
    if (isAllPanelClose)
        UiManager::Instance()->AllPanelCloseNotSelf(e_UiPanel_CashStore);
    Enter(Cash);
}

void UICashStore::StartUIGoldStore(bool isAllPanelClose)
{
    if (isAllPanelClose)
        UiManager::Instance()->AllPanelCloseNotSelf(e_UiPanel_CashStore);
    Enter(Gold);
}

void UICashStore::StartUIPackageStore(int highlightIndex)
{
    const int tap = gAllPackageDataList.find(highlightIndex).tap_type;
    Enter(tap == StarterTap ? Starter : tap == SpecialTap ? Special : Packages, highlightIndex);
}

// Where nothing is left to buy, the gems are shown.
void UICashStore::Enter(Tab tab, int highlightIndex)
{
    UiManager::Instance()->DisableLoadingActiveUI();
    if (const auto hud = UiManager::Instance()->GetUiMainScript())
        hud->UiPanelAlpha(0, false);
    shopMent->setActive(LocalizationManager::Instance()->GetNowLanguageEnum() == LocalizationManager::KOREAN);
    cur_storeKind = tab;
    Refresh(highlightIndex);
}

void UICashStore::Refresh(int highlightIndex)
{
    ShowTabs();
    ShowTab(toggleTrfArr[cur_storeKind]->object().activeSelf() ? cur_storeKind : Cash, highlightIndex);
}

void UICashStore::AndroidBackBtnClick()
{
    PlayClick();
    Close();
}

void UICashStore::SystemCloseCall()
{
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

void UICashStore::Close()
{
    if (CloseCallback)
        CloseCallback();
    GuidedScreen::Close();
}

void UICashStore::ProbabilityBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelPopupProbabilityDisclosure>()->StartPopupProbabilityDisclosure();
}

// --- Tabs

void UICashStore::ShowTabs()
{
    constexpr float distance = 240, room = 1800;
    toggleTrfArr[Starter]->object().setActive(!StarterOffers().empty());
    toggleTrfArr[Packages]->object().setActive(GetCashShopPackageTypeCount(NormalTap) > 0);
    toggleTrfArr[Special]->object().setActive(GetCashShopPackageTypeCount(SpecialTap) > 0);
    toggleTrfArr[Subscriptions]->object().setActive(!SubscriptionOffers().empty());
    toggleTrfArr[NoAds]->object().setActive(!NoAdsOffers().empty());
    std::vector<Ref<Object>> tabs;
    for (const auto& tab : toggleTrfArr)
        tabs.push_back(tab->object());
    const auto shown = std::ranges::count_if(tabs, [](const auto& tab) { return tab->activeSelf(); });
    LineUp(tabs, std::min(distance, room / float(shown)));
    ShowPackageMarks();
}

// As on the HUD: they go once the packages were looked at.
void UICashStore::ShowPackageMarks()
{
    const auto hud = UiManager::Instance()->GetUiMainScript();
    const bool isNew = hud && hud->packageShopCheck->activeSelf();
    packageMark->setActive(isNew);
    specialMark->setActive(isNew);
}

void UICashStore::StoreTabClick()
{
    const auto isOn = [](const Ref<Toggle>& tab) { return tab->value(); };
    const auto chosen = Tab(std::ranges::find_if(toggleTrfArr, isOn) - toggleTrfArr.begin());
    if (UiManager::Instance()->UITouchLockState())
        return toggleTrfArr[cur_storeKind]->setValue(true);
    if (chosen == cur_storeKind)
        return;
    PlayClick();
    ShowTab(chosen);
}

void UICashStore::ShowTab(Tab tab, int highlightIndex)
{
    cur_storeKind = tab;
    toggleTrfArr[tab]->setValue(true);
    const bool isGoods = tab == Gold || tab == Cash, isList = tab == Packages || tab == Special || tab == Seeds;
    goldCashView->setActive(isGoods);
    primiumPackageView->setActive(isList);
    offerView->object().setActive(!isGoods && !isList);
    if (isGoods)
        StoreItemSet();
    else if (tab == Seeds)
        cashShopScroll->StartPremiumSeeds();
    else if (isList)
        cashShopScroll->StartCashShopScroll(tab == Special ? SpecialTap : NormalTap, highlightIndex);
    else
        offerView->Show(tab == Starter ? StarterOffers() : tab == NoAds ? NoAdsOffers() : SubscriptionOffers());
    if (const auto hud = UiManager::Instance()->GetUiMainScript(); hud && isList && tab != Seeds)
        hud->packageShopCheck->setActive(false);
    if (isGoods || tab == Starter)
        ShowPackageMarks();
}

void UICashStore::StoreItemSet()
{
    const auto goods =
        cashStoreDataList.findAll(int(cur_storeKind == Gold ? e_IAPProductType::GOLD : e_IAPProductType::CASH));
    for (size_t i = 0; i < itemGroup.size(); ++i)
    {
        itemGroup[i]->object().setActive(i < goods.size());
        if (i < goods.size())
            itemGroup[i]->CashStoreItemSet(*goods[i]);
    }
}

// --- Something was bought

void UICashStore::CashStoreBuyCallBack(const s_CashStore& good, int64_t amount)
{
    const bool isGold = IsForCash(good);
    if (cur_storeKind == Gold || cur_storeKind == Cash)
        StoreItemSet();
    const auto card = std::ranges::find(itemGroup, good.index, [](const auto& item) { return item->storeData.index; });
    const Ref<Object> start = card != itemGroup.end() ? (*card)->itemTexture->object() : object();
    FlyReward(start, {.reward_kind = isGold ? e_RewardType::Gold : e_RewardType::Cash, .reward_amount = int(amount)},
              true, (isGold ? goldIcon : cashIcon)->worldPosition());
}

} // namespace quillhaven

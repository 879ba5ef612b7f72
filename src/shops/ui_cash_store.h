// The store: gold and gems, packages, subscriptions and playing without ads. Whoever opens it says where:
//
//     OpenScreen<UICashStore>()->StartUIGoldStore(false);
#pragma once

#include <functional>

#include "engine/ui/toggle.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class CashShopScroll;
class CashStoreItem;
class OfferView;
struct s_CashStore;

class UICashStore : public GuidedScreen
{
public:
    std::function<void()> CloseCallback; // the player has left

    void StartUICashStore(bool isAllPanelClose); // gems
    void StartUIGoldStore(bool isAllPanelClose);
    void StartUIPackageStore(int highlightIndex); // where this package is; 0: any
    void StartSpecialPackageStore() { Enter(Special); }
    void StartNormalPackageStore() { Enter(Packages); }
    void StartStarterPackageStore() { Enter(Starter); }
    void StartFixedChargeStore() { Enter(Subscriptions); }
    void StartNoAdsStore() { Enter(NoAds); }

    void CashStoreBuyCallBack(const s_CashStore&, int64_t amount); // it flies to its counter
    void Refresh(int highlightIndex = 0);

    void AndroidBackBtnClick() override;
    void SystemCloseCall() override;

    static void describe(Class<UICashStore>);

private:
    enum Tab // in their order
    {
        Gold,
        Cash,
        Starter,
        Packages,
        Special,
        Subscriptions,
        NoAds,
        Seeds,
        TabCount,
    };

    void Enter(Tab, int highlightIndex = 0);
    void ShowTabs();
    void ShowPackageMarks();
    void StoreTabClick();
    void ShowTab(Tab, int highlightIndex = 0);
    void StoreItemSet();
    void ProbabilityBtnClick();
    void Close() override;

    Tab cur_storeKind = Cash;
    std::vector<Ref<Toggle>> toggleTrfArr;
    Ref<Object> packageMark, specialMark; // something new is there
    Ref<Object> goldCashView, primiumPackageView;
    Ref<OfferView> offerView;
    std::vector<Ref<CashStoreItem>> itemGroup;
    Ref<CashShopScroll> cashShopScroll;
    Ref<Object> goldIcon, cashIcon, shopMent;
};

} // namespace quillhaven

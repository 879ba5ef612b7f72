/*
 * Adds up what the missing crops cost in gold and asks in a popup; on consent it reports and pays
 * the sum, puts the crops into the inventory and lets the caller go on.
 */
#include "production/crop_offer.h"

#include "core/analytics.h"
#include "production/product_start.h"
#include "production/storehouse/inventory.h"
#include "shops/hv_cash_popup.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void OfferCrops(const NeededItems& missing, std::function<void()> onBought)
{
    const auto popup = OpenScreen<UIPanelHVCashPopupScript>();
    if (!popup)
        return;
    int price = 0;
    for (const s_NeedItemData& crop : missing)
        price += SeedPrice(materialAllData.find(crop.index), crop.value);
    popup->StartGoldPopupMaterials(missing, price);
    // Holds its own copy of the list, since the button is pressed after this call has returned.
    // The list must not be empty, because the report reads its first crop.
    popup->OkBtnClickCallback = [missing, price, onBought = std::move(onBought)](const auto&) {
        SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "재료 구매", missing.front().index, 0, price);
        UserDataManager::Instance()->SpendGold(price);
        for (const s_NeedItemData& crop : missing)
            InsertMaterialInven(crop.index, crop.value, false);
        onBought();
    };
}

} // namespace quillhaven

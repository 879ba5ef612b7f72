#include "buildings/upgrades/upgrade_costs.h"

#include "core/analytics.h"
#include "data/cash_prices.h"
#include "net/db_send_manager.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "shops/hv_cash_popup.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/slots.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int gold = HVCashPopupItem::gold;

// The server has sold it.
void TakeBought(const NeededItems& bought)
{
    const auto user = UserDataManager::Instance();
    for (const s_NeedItemData& item : bought)
    {
        if (item.index == gold)
            user->AddGold(item.value);
        else
            InsertMaterialInven(item.index, item.value, false);
        SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "재료 구매", item.index, 0, item.needCash);
    }
    user->SpendCash(CashFor(bought));
}

} // namespace

s_NeedItemData NeedOf(const s_UpgradeMaterialInfo& line)
{
    return {.index = line.up_material_index, .value = line.up_material_amount};
}

int64_t HeldOf(const s_NeedItemData& need)
{
    return need.index == gold ? UserDataManager::Instance()->GetGold() : MaterialInvenCountByIndex(need.index);
}

bool IsCovered(const s_UpgradeMaterialInfo& line)
{
    return line.up_material_unit > 0
               ? bool(FieldUnitManager::Instance()->CompletedFieldUnitByIndex(line.up_material_unit))
               : HeldOf(NeedOf(line)) >= line.up_material_amount;
}

bool IsReadyToUpgrade(const FieldUnit& unit)
{
    const s_UpgradeData& level = unit._upgrade_DB();
    const bool isIdle = unit.pro_state <= PRODUCT_STATE_COMPLET && unit.Net_Check != e_NET_CHECK::WAIT_DATA;
    const bool isBuilt = !unit.CompletTime.isSet(); // a site that has just been loaded is idle, too
    return isIdle && isBuilt && unit.IsUpgrage() && UserDataManager::Instance()->UserLevel() >= level.user_lvl &&
           std::ranges::all_of(level.up_material_info, IsCovered);
}

NeededItems MissingOf(const NeededItems& needed)
{
    NeededItems missing;
    for (s_NeedItemData need : needed)
    {
        need.value -= int(std::min<int64_t>(HeldOf(need), need.value));
        need.needCash =
            need.index == gold ? TransNeedGoldCash(need.value) : need.value * materialAllData.find(need.index).cash;
        if (need.value > 0)
            missing.push_back(need);
    }
    return missing;
}

NeededItems MissingOf(const std::vector<s_UpgradeMaterialInfo>& lines)
{
    NeededItems needed;
    for (const s_UpgradeMaterialInfo& line : lines)
        if (line.up_material_unit == 0)
            needed.push_back(NeedOf(line));
    return MissingOf(needed);
}

int CashFor(const NeededItems& missing)
{
    int cash = 0;
    for (const s_NeedItemData& item : missing)
        cash += item.needCash;
    return cash;
}

void CoverCosts(const NeededItems& missing, const FieldUnit& building, std::function<void()> goOn,
                decltype(OfferForCash)* offer)
{
    if (missing.empty())
        return goOn();
    if (missing.size() == 1 && missing[0].index == gold)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackGold();
    DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(e_SaveActivityType::BUYMTRL_FIELDUNIT, building.unit_index,
                                                      building.guid);
    offer(missing, std::move(goOn));
}

void OfferForCash(const NeededItems& missing, std::function<void()> onBought)
{
    const auto popup = OpenScreen<UIPanelHVCashPopupScript>();
    popup->StartCashPopupMaterials(missing, CashFor(missing));
    popup->OkBtnClickCallback = [missing, onBought = std::move(onBought)](const auto&) {
        TakeBought(missing);
        onBought();
    };
}

} // namespace quillhaven

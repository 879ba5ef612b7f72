// Its face for an item of the shop of the seasons.
#include "core/game_time_manager.h"
#include "data/cash_prices.h"
#include "engine/text.h"
#include "events/season/season_event_manager.h"
#include "production/storehouse/material_stock.h"
#include "rewards/reward_icons.h"
#include "shops/season_shop_item.h"
#include "shops/season_shop_requests.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "town/units/field_unit_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_popup.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/widgets/held_count.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

int64_t HeldOf(const s_RewardItemData& price)
{
    switch (price.reward_kind)
    {
    case e_RewardType::Gold:
        return UserDataManager::Instance()->GetGold();
    case e_RewardType::Cash:
        return UserDataManager::Instance()->GetCash();
    default:
        return MaterialInvenCountByIndex(price.reward_value);
    }
}

int CashFor(const s_RewardItemData& price, int missing)
{
    switch (price.reward_kind)
    {
    case e_RewardType::Gold:
        return TransNeedGoldCash(missing);
    case e_RewardType::Cash:
        return missing;
    default:
        return materialAllData.find(price.reward_value).cash * missing;
    }
}

bool HasEnded(const s_SeasonShopData& item)
{
    return item._type != 0 && item._endTime <= GameTimeManager::Instance()->g_ServerTime;
}

} // namespace

void UIPanelHVMaterialCashPopup::StartSeasonShopPopup(const s_SeasonShopData& shopData, SeasonShopItem& itemScript)
{
    Open(true, 0);
    _shopData = shopData;
    _itemScript = itemScript;
    gTitleLabel->text = Text(2021);
    MtrlSet();
}

void UIPanelHVMaterialCashPopup::MtrlSet()
{
    const s_RewardItemData& price = _shopData._price;
    const int64_t held = HeldOf(price);
    const bool isMaterial = price.reward_kind == e_RewardType::Mater;
    const bool isForDiamonds = _shopData._product.reward_kind == e_RewardType::Cash; // nobody buys them with diamonds
    missing = int(std::max<int64_t>(0, price.reward_amount - held));
    gNeedCash = missing > 0 ? CashFor(price, missing) : 0;

    IconTextureSetByRewardDate(gMtrlTexture, _shopData._product);
    gMtrlNameLabel->text = IconNameByRewardDate(_shopData._product, false);
    IconTextureSetByRewardDate(priceTexture, price);
    gMtrlObj->setActive(isMaterial);
    gMtrlHaveLabel->text = toText(held);
    gMtrlCountLabel->text = "/" + toText(price.reward_amount);
    gCashGoldObj->setActive(!isMaterial);
    gCashGoldLabel->text = toText(price.reward_amount);
    MarkShort(isMaterial ? *gMtrlHaveLabel : *gCashGoldLabel, missing > 0);

    gDescLabel->text = Text(missing == 0 ? 2029 : isForDiamonds ? 84004 : 330);
    gOKBtn->object().setActive(missing == 0);
    gCashBtn->object().setActive(missing > 0 && !isForDiamonds);
    gCashBtnLabel->text = toText(gNeedCash);
    gConfirmBtn->object().setActive(false);
}

void UIPanelHVMaterialCashPopup::ShopOKBtnClick()
{
    if (state != Asking)
        return;
    if (IsOfEndedFair() || HasEnded(_shopData) || IsSoldOut())
        return Close();
    if (!HasStorage())
        return;
    if (missing == 0)
    {
        BuySeasonShopItem(_shopData, Icon());
        return Close();
    }
    if (_shopData._price.reward_kind == e_RewardType::Cash || UserDataManager::Instance()->GetCash() < gNeedCash)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    gCashBtn->object().setActive(false);
    gConfirmBtn->object().setActive(true);
}

void UIPanelHVMaterialCashPopup::ConfirmBtnClick()
{
    if (state != Asking)
        return;
    if (!IsOfEndedFair() && !HasEnded(_shopData)) // the diamonds for what is missing would be gone
        BuySeasonShopItem(_shopData, Icon(), missing, gNeedCash);
    Close();
}

Ref<Object> UIPanelHVMaterialCashPopup::Icon() const
{
    return _itemScript && _itemScript->gTradeTexture ? Ref(_itemScript->gTradeTexture->object()) : nullptr;
}

bool UIPanelHVMaterialCashPopup::IsOfEndedFair() const
{
    const auto events = SeasonEventManager::Instance();
    events->CheckOperEvent();
    return _shopData._category == e_SeasonShopType::D && !events->OperEventIsOpen;
}

bool UIPanelHVMaterialCashPopup::IsSoldOut() const
{
    return _shopData._count > 0 && _itemScript && _itemScript->itemBuyCount >= _shopData._count;
}

bool UIPanelHVMaterialCashPopup::HasStorage()
{
    if (FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE))
        return true;
    if (warePopup)
        return false;
    constexpr int buildStorage = 34;
    warePopup = UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_HVPopup);
    warePopup->setPosition({0, 0, -1200});
    warePopup->get<UIPanelHVPopupScript>()->HVPopupSetting(Text(buildStorage));
    return false;
}

} // namespace quillhaven

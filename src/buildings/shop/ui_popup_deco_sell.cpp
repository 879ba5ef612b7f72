/*
 * Asks whether a stored decoration should be sold, and passes the answer to the shop.
 * DecoSellPopup remembers the unit and fills in the question; PopupConfirm closes the popup and
 * then calls the shop's Sell_DecoUnit, which does the selling. The caller must set contentsObject,
 * or agreeing sells nothing.
 */
#include "buildings/shop/ui_popup_deco_sell.h"

#include "buildings/shop/ui_building.h"
#include "core/game_res_manager.h"
#include "engine/text.h"
#include "town/units/unit_tables.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const GameScreen<UIPopupDecoSell> popupDecoSellScreen{e_UiPanel_PopupDecoSell, "UIPanelPopupSell"};

void UIPopupDecoSell::describe(Class<UIPopupDecoSell> c)
{
    using T = UIPopupDecoSell;
    c.fields<&T::buildTex, &T::sellGold, &T::sellName>();
    c.click("okBtn", &T::PopupConfirm).click("closeBtn", &T::ExitBtnClick);
}

void UIPopupDecoSell::DecoSellPopup(int unitIndex)
{
    constexpr int question = 1997, side = 230;
    const FieldUnitShopData_DB& offer = _fieldUnitShop_DB.find(unitIndex);
    selUnitIndex = unitIndex;
    ShowBuildingPicture(*buildTex, offer.model_name, side);
    sellGold->text = toText(offer.sellgold);
    sellName->text = Text(question, offer.name);
}

void UIPopupDecoSell::PopupConfirm()
{
    const int sold = std::exchange(selUnitIndex, 0); // a second press sells nothing
    ExitBtnClick();
    // The unit was taken out before closing, so the sale does not depend on what closing does to
    // the popup.
    if (const auto shop = contentsObject ? contentsObject->get<UIBuilding>() : nullptr; shop && sold > 0)
        shop->Sell_DecoUnit(sold);
}

} // namespace quillhaven

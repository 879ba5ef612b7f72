/*
 * Shows what a look of the castle costs and for how long it can be worn, and runs the opener's
 * callback if the player agrees. Both forms of PopupSetting find the name, look and price and
 * leave the rest to Ask. The opener sets OkBtnCallback; the popup itself neither pays nor checks
 * the player's money.
 */
#include "buildings/castle/ui_panel_castle_skin_cash_popup.h"

#include "buildings/castle/castle_packages.h"
#include "ui/localization_manager.h"
#include "ui/popups/popup_motion.h"
#include "ui/screen_list.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const GameScreen<UIPanelCastleSkinCashPopup> castleSkinCashPopupScreen{
    e_UiPanel_CastleSkinCashPopup, "UIPanelCastleSkinCashPopup", {.z = -1000}};

void UIPanelCastleSkinCashPopup::describe(Class<UIPanelCastleSkinCashPopup> c)
{
    using T = UIPanelCastleSkinCashPopup;
    c.fields<&T::textLabel, &T::periodLabel, &T::okBtnLabel, &T::picture, &T::cashTypeSprite>();
    c.click("okBtn", &T::OkBtnClick).lesson("PopupOk").click("cancelBtn", &T::ExitBtnClick);
}

void UIPanelCastleSkinCashPopup::PopupSetting(const FieldCastleSkinData_DB& skin)
{
    Ask(skin.skin_name, skin, PriceOf(skin));
}

void UIPanelCastleSkinCashPopup::PopupSetting(const s_PackageData& package)
{
    Ask(package.package_name, CastleSkinOf(package), PriceOf(package));
}

void UIPanelCastleSkinCashPopup::Ask(const std::string& name, const FieldCastleSkinData_DB& skin,
                                     const UnitPrice& price)
{
    constexpr int side = 230, buys = 622, period = 623, forMoney = 624;
    textLabel->text = Text(buys, name);
    // A look with use_day 0 has no time limit, so the line stays blank.
    periodLabel->text = skin.use_day > 0 ? Text(period, skin.GetPeriodDay()) : "";
    ShowBuildingPicture(*picture, skin.img, side);
    cashTypeSprite->spriteName = IconOf(price.kind);
    okBtnLabel->text = Text(forMoney, price.amount);
}

void UIPanelCastleSkinCashPopup::OkBtnClick()
{
    // Taken out before the popup closes, since Close() empties the field and the purchase would be
    // lost.
    const auto buy = std::exchange(OkBtnCallback, nullptr); // a second press buys nothing
    object().get<PopupMotion>()->Close();
    if (buy)
        buy();
}

void UIPanelCastleSkinCashPopup::Close()
{
    // Leaving without buying must not keep the callback for the next time the popup opens.
    OkBtnCallback = nullptr;
    GuidedScreen::Close();
}

} // namespace quillhaven

/*
 * Fills a card with the name, price and wearing time of the look that a castle tries on, and
 * slides it in from below. The look is kept in a field from then on, because the OK button hands
 * it to a second popup. That popup's callback ends the edit with a yes, while cancel ends it at
 * once.
 */
#include "town/editing/ui_field_edit_castle_skin.h"

#include "buildings/castle/castle_packages.h"
#include "buildings/castle/ui_panel_castle_skin_cash_popup.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "town/editing/field_input_manager.h"
#include "town/field_game.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr double way = 0.2;
const vec3 below(0, -500, 0);

} // namespace

const LayoutClasses fieldEditCastleSkinClass{classOf<UIFieldEditCastleSkin>};

void UIFieldEditCastleSkin::describe(Class<UIFieldEditCastleSkin> c)
{
    using T = UIFieldEditCastleSkin;
    c.fields<&T::card, &T::titleLabel, &T::periodLabel, &T::priceLabel, &T::payTypeSprite>();
    c.click("okBtn", &T::OkBtnClick).click("cancelBtn", &T::CancelBtnClick);
}

void UIFieldEditCastleSkin::ActiveFieldEditCastleSkin(const FieldUnit& castle)
{
    constexpr int levelAndName = 619, timeToWear = 618, forEver = 21854;
    skin = castle.CastleSkinData;
    const UnitPrice price = PriceOf(*skin);
    titleLabel->text = Text(levelAndName, castle.level, skin->skin_name);
    // A use_day of 0 or less means that the look has no end: 30 shows the period text followed by
    // GetPeriodDay(), 0 the text for ever.
    periodLabel->text = skin->use_day > 0 ? Text(timeToWear) + " " + skin->GetPeriodDay() : Text(forEver);
    payTypeSprite->spriteName = IconOf(price.kind);
    priceLabel->text = toText(price.amount);
    object().setActive(true);
    // Put below first, so that the card slides in the whole way wherever the last tween left it.
    card->setPosition(below);
    PositionTween::begin(*card, way, vec3(0));
}

void UIFieldEditCastleSkin::HideFieldEditCastleSkin()
{
    // The HUD goes off only when the card has slid out. The callback runs after this method has
    // returned, so it holds a Ref of its own.
    PositionTween::begin(*card, way, below).onFinish = {[hud = Ref(object())] { hud->setActive(false); }};
}

void UIFieldEditCastleSkin::OkBtnClick()
{
    PlayClick();
    const auto popup = OpenScreen<UIPanelCastleSkinCashPopup>();
    popup->PopupSetting(*skin);
    popup->OkBtnCallback = [] { FieldInputManager::Instance()->Close_EditUI_OK(); };
}

void UIFieldEditCastleSkin::CancelBtnClick()
{
    PlayClick();
    FieldInputManager::Instance()->Close_EditUI_CANCEL(0, false);
}

} // namespace quillhaven

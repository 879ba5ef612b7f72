#include "heroes/inn/hero_hotel_widgets.h"

#include "engine/text.h"
#include "heroes/book/hero_collection.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/inn/hv_gacha_manager.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

std::string PriceText(int price)
{
    constexpr int free = 1745;
    return price > 0 ? toText(price) : Text(free);
}

} // namespace

const LayoutClasses heroHotelWidgetClasses{classOf<GachaDrawButton>, classOf<HeroHotelSellHeroScript>,
                                           classOf<HeroHotelToggleScript>};

// --- A tab

void HeroHotelToggleScript::describe(Class<HeroHotelToggleScript> c)
{
    using T = HeroHotelToggleScript;
    c.base<LimitedSingleLineResizeHelper>();
    c.fields<&T::toggle, &T::newMarkObj, &T::frontLabel, &T::backLabel>();
}

void HeroHotelToggleScript::on_create()
{
    toggle->onChange = {callOf(this, &HeroHotelToggleScript::ToggleChange)};
    listenTo(object()).onClick = {[](Object&) { PlayClick(); }};
}

void HeroHotelToggleScript::SetToggle(const std::string& label, e_HeroHotelToggleType type, int eventGachaIndex)
{
    frontLabel->text = backLabel->text = label;
    toggleType = type;
    eventGachaIndex_ = eventGachaIndex;
    SetNewMark(false);
}

void HeroHotelToggleScript::SetNewMark(bool isNew)
{
    newMarkObj->setActive(isNew);
}

void HeroHotelToggleScript::SetTouchable(bool touchable)
{
    toggle->setEnabled(touchable);
}

void HeroHotelToggleScript::Open()
{
    toggle->setValue(true);
}

void HeroHotelToggleScript::ToggleChange()
{
    if (toggle->value())
        object().getAbove<UIPanelHeroHotelScript>()->ShowTab(toggleType, eventGachaIndex_);
}

// --- A draw

void GachaDrawButton::describe(Class<GachaDrawButton> c)
{
    using T = GachaDrawButton;
    c.fields<&T::type, &T::btn, &T::okBtn, &T::priceLabel, &T::fullPriceLabel, &T::discountObj, &T::discountLabel,
             &T::mileageObj, &T::mileageFullBalloon>();
}

void GachaDrawButton::on_create()
{
    const auto screen = object().getAbove<UIPanelHeroHotelScript>();
    btn->onClick = {[this, screen] { screen->AskToDraw(*this); }};
    okBtn->onClick = {[this, screen] { screen->Draw(type); }};
}

void GachaDrawButton::SetPrice(GachaPrice price)
{
    priceLabel->text = PriceText(price.Now());
    fullPriceLabel->text = toText(price.full);
    discountLabel->text = formatText("{0}%", price.percentOff);
    discountObj->setActive(price.percentOff > 0);
}

void GachaDrawButton::Unlock(bool enabled)
{
    btn->setEnabled(enabled);
}

void GachaDrawButton::Ask(bool isMileageFull)
{
    const bool isForCash = type >= e_BuyGachaBtnType::CASH_ONCE;
    btn->object().setActive(false);
    okBtn->object().setActive(true);
    mileageObj->setActive(isForCash && !isMileageFull);
    mileageFullBalloon->setActive(isForCash && isMileageFull);
}

void GachaDrawButton::Reset()
{
    btn->object().setActive(true);
    okBtn->object().setActive(false);
}

// --- A hero for hire

void HeroHotelSellHeroScript::describe(Class<HeroHotelSellHeroScript> c)
{
    using T = HeroHotelSellHeroScript;
    c.fields<&T::heroTexture, &T::starGroup, &T::nameLabel, &T::disableObj>();
    c.field<&T::disableTweenScale>("disableObj");
    c.fields<&T::saleObj, &T::saleLabel, &T::newIconObj, &T::priceLabel, &T::priceSprite>();
}

void HeroHotelSellHeroScript::on_create()
{
    object().get<Button>()->onClick = {
        [this] { object().getAbove<UIPanelHeroHotelScript>()->ClickHeroListItem(int(object().index())); }};
}

void HeroHotelSellHeroScript::SetSellHeroList(const s_InnSellHeroData& hero)
{
    constexpr int starDistance = 35;
    heroTexture->texture = HeroPortrait(hero.heroIndex);
    nameLabel->text = GetCharAllDataByCharIndex(hero.heroIndex).name;
    ShowStars(*starGroup, hero.grade, starDistance);
    disableObj->setActive(hero.isSoldOut);
    saleObj->setActive(hero.discount > 0);
    saleLabel->text = formatText("{0}%", hero.discount);
    newIconObj->setActive(!IsCollectedHero(hero.heroIndex));
    ShowPrice(hero, *priceLabel, *priceSprite);
}

void HeroHotelSellHeroScript::StartDisableAni()
{
    constexpr int stamp = 86;
    HVSoundManager::Instance()->StartSound(stamp);
    disableObj->setActive(true);
    disableTweenScale->replay();
}

void ShowPrice(const s_InnSellHeroData& hero, Label& amount, Sprite& currency)
{
    const int price = hero.gold > 0 ? hero.gold : hero.cash;
    amount.text = PriceText(price);
    currency.object().setActive(price > 0);
    currency.spriteName = hero.gold > 0 ? "category_gold" : "category_cash";
}

} // namespace quillhaven

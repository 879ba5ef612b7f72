/*
 * Passes taps and new hires from the hero panels on to the hire popup, the hero sheet and the hero
 * manager.
 */
#include "heroes/ui_hero.h"

#include "heroes/ui_training.h"
#include "shops/ui_popup.h"
#include "ui/open_screen.h"

namespace quillhaven
{

const LayoutClasses heroClass{classOf<UIHero>};

void UIHero::ClickHeroItem(const Ref<Object>& row)
{
    const auto popup = OpenScreen<UIPopup>();
    popup->contentsObject = row;
    popup->HeroBuyPopup();
}

void UIHero::ClickJopChange(const Ref<Object>& hidden)
{
    hidden->setActive(false);
    // Works only below a UITraining, which changes the hero that its sheet is showing.
    object().getAbove<UITraining>()->JopChangeConfirm();
}

void UIHero::HeroInvenAdd(const FieldNpcData_DB& hero)
{
    FieldNpcManager::Instance()->AddHeroInven(hero);
}

} // namespace quillhaven

#include "heroes/inn/inn_hero_prefab_script.h"

#include <utility>

#include "core/lessons.h"
#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/inn/ui_panel_inn_main_script.h"

namespace quillhaven
{

const LayoutClasses innHeroClass{classOf<InnHeroPrefabScript>};

void InnHeroPrefabScript::describe(Class<InnHeroPrefabScript> c)
{
    using T = InnHeroPrefabScript;
    c.fields<&T::heroModelFrame, &T::gradeMarkGroup, &T::heroNameLabel, &T::heroJobLabel, &T::heroAtkLabel,
             &T::heroBuyButton, &T::heroBuyIcon, &T::heroBuyLabel>();
    c.click("heroBuyButton", &T::ClickBuyHero);
}

void InnHeroPrefabScript::SetHeroIcon(int kind, bool isHired)
{
    constexpr int apart = 45;
    const s_HeroData& hero = GetCharAllDataByCharIndex(kind);
    heroBuyButton->setActive(!isHired);
    if (std::exchange(heroCharIndex, kind) == kind)
        return;
    ShowArmedHero(heroModelFrame, kind);
    ShowStars(*gradeMarkGroup, hero.grade, apart);
    heroNameLabel->text = hero.name;
    heroJobLabel->text = GetHeroJobNameByJobIndex(hero.job);
    heroAtkLabel->text = toText(hero.point);
    heroBuyIcon->spriteName = hero.employCash > 0 ? "category_cash" : "category_gold";
    heroBuyLabel->text = "X " + toText(hero.employCash > 0 ? hero.employCash : hero.employGold);
}

void InnHeroPrefabScript::ClickBuyHero()
{
    const auto inn = object().getAbove<UIPanelInnMainScript>();
    const int slot = inn->SlotOf(*this);
    doGuided("ClickBuyHero"_lesson + toText(slot + 1), [&] { inn->AskForHero(slot); });
}

} // namespace quillhaven

#include "heroes/hero_showcase.h"

#include "engine/text.h"
#include "engine/ui/tween.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "town/people/char_ani_controller.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

constexpr double betweenStars = 0.3;

void Replay(const Object& widgets, double delay = 0)
{
    for (const auto& tween : widgets.getBelow<Tween>())
    {
        tween->delay = delay;
        tween->replay();
    }
}

} // namespace

const LayoutClasses heroShowcaseClass{classOf<HeroShowcase>};

void HeroShowcase::describe(Class<HeroShowcase> c)
{
    using T = HeroShowcase;
    c.fields<&T::TitleLabel, &T::heroJobLabel, &T::heroRareLabel, &T::rareEff, &T::legendEff, &T::StarGroup,
             &T::heroModelFrame, &T::sprite_light>();
}

void HeroShowcase::Present(const std::string& title, int kind, int grade, double firstStar)
{
    const s_HeroData& hero = GetCharAllDataByCharIndex(kind);
    heroKind = kind;
    TitleLabel->text = title;
    heroJobLabel->text = hero.name;
    ShowRarity(hero.rare);
    sprite_light->setActive(false);
    heroModel = ShowArmedHero(heroModelFrame, kind);
    Show(heroModel, false);
    Replay(object());
    GradeMarkReposition_Ani(grade, firstStar);
}

void HeroShowcase::ShowJob()
{
    heroJobLabel->text = GetHeroJobNameByJobIndex(GetCharAllDataByCharIndex(heroKind).job);
}

void HeroShowcase::ShowRarity(int rare)
{
    enum Rarities
    {
        Rare = 2,
        Legendary
    };
    heroRareLabel->object().setActive(rare >= Rare);
    rareEff->setActive(rare == Rare);
    legendEff->setActive(rare == Legendary);
    if (rare == Rare)
        heroRareLabel->text = formatText("[00C791]{0}[-]", Text(441));
    else if (rare == Legendary)
        heroRareLabel->text = formatText("[FF7A39]{0}[-]", Text(442));
}

void HeroShowcase::GradeMarkReposition_Ani(int grade, double firstStar)
{
    constexpr int starDistance = 110;
    GradeMarkReposition(*StarGroup, grade, starDistance, 0);
    for (const auto& star : StarGroup->children())
        Replay(*star, firstStar + betweenStars * double(star->index()));
    restart(starSounds, PlayStarSounds(grade, firstStar));
}

Sequence HeroShowcase::PlayStarSounds(int grade, double firstStar)
{
    co_await seconds(firstStar);
    for (int star = 0; star < grade; ++star)
    {
        HVSoundManager::Instance()->StartSound(82);
        co_await seconds(betweenStars);
    }
}

void HeroShowcase::ShowModel()
{
    sprite_light->setActive(true);
    Show(heroModel, true);
}

void HeroShowcase::PlayModel(const std::string& clip)
{
    if (heroModel)
        ControllerOf(*heroModel).CharConvAniStart(heroKind, "None", clip, true);
}

} // namespace quillhaven

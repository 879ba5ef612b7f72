/*
 * Runs the hero sheet: it pages through the manager's HeroInvenList, fills the labels for one
 * hero, and opens the job change and the skill upgrade. The sheet's methods share an index, which
 * Hero turns into a pointer to the list's entry, and CharChange redraws everything after a turn or
 * a new job. The skill panel works apart from the list: it receives a job number, shows figures
 * for it and plays a timed sequence. StartUISkillUpgrade has to prepare that panel before its
 * button is used.
 */
#include "heroes/ui_training.h"

#include "core/state_manager.h"
#include "engine/animation/animator.h"
#include "engine/text.h"
#include "heroes/jop_change_scroll.h"
#include "town/fighters/field_npc_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

namespace
{

constexpr int chef = 6; // what a cook can become

// One figure stands for each kind of work, and cooks dress by their job. Miners have none.
Ref<Object> ShowFigure(const Object& figures, int job)
{
    // The values are positions among the children, so their order must match the layout. Nobody is
    // -1, which matches no child and hides them all.
    enum Figure
    {
        Nobody = -1,
        Warrior,
        Cook,
        Farmer,
    };
    const int shown = job == HERO_WARRIOR               ? Warrior
                      : job == HERO_FARMER              ? Farmer
                      : job == HERO_CHEF || job == chef ? Cook
                                                        : Nobody;
    Ref<Object> figure;
    for (const auto& child : figures.children())
    {
        child->setActive(int(child->index()) == shown);
        if (child->activeSelf())
            figure = child;
    }
    // The figure is used unchecked, so the layout must have a child at position 1 with a sprite
    // below it. For work without a figure the result is null, and callers have to expect that.
    if (shown == Cook)
        figure->getBelow<Sprite>().front()->spriteName = job == chef ? "M02_Cook02" : "M02_Cook";
    return figure;
}

// Mixes two kinds of number: the result is a job group, except for a cook whose job index is 6,
// who gives 6. ShowFigure needs the difference to choose the clothes.
int WorkOf(const FieldNpc& hero)
{
    const int group = hero._npc_DB.job_group;
    return group == HERO_CHEF && hero._job_DB.index == chef ? chef : group;
}

const char* IconOf(int jobGroup)
{
    switch (jobGroup)
    {
    case HERO_WARRIOR:
        return "icon_job_06";
    case HERO_FARMER:
        return "icon_job_07";
    case HERO_MINER:
        return "icon_job_05";
    // Cooks end up here, as does any group without a case of its own.
    default:
        return "icon_job_08";
    }
}

} // namespace

const GameScreen<UITraining> heroSheetScreen{"UIPanelHeroSheet", {.isFresh = true}};
const LayoutClasses trainingClasses{classOf<UINewHeroScript>, classOf<UISkillUpgrade>};

// The sheet

void UITraining::describe(Class<UITraining> c)
{
    using T = UITraining;
    c.field("Char", &T::charObj).field("Stat", &T::stat);
    c.fields<&T::ItemScoll, &T::Skill, &T::CharUpgrade>();
    c.field("UIPanelJopChange", &T::jopChange).field("UIPanelSkillUpgrade", &T::skillUpgrade);
    c.fields<&T::JopSymbol, &T::upgradeIcon, &T::Title, &T::JopTitle, &T::Level, &T::Attack, &T::Hp, &T::Sp, &T::Def,
             &T::Cont1, &T::Cont2, &T::upgradeName, &T::upgradeText>();
    c.click("PrevBtn", &T::PrevHero).click("NextBtn", &T::NextHero).click("JopChangeBtn", &T::JopChange);
    c.click("SkillBtn", &T::ClickSkillUpgrade).click("ItemScollExit", &T::ItemScollExit);
    c.click("exitBtn", &T::ExitBtnClick);
}

FieldNpc* UITraining::Hero() const
{
    auto& heroes = FieldNpcManager::Instance()->HeroInvenList;
    // The index may be stale after the list has shrunk, so it is limited on each call: 4 with
    // three heroes gives entry 2. The test for an empty list must come first, as size() - 1 would
    // wrap around. The pointer leads to the list's own entry, so don't hold it while the list
    // changes.
    return heroes.empty() ? nullptr : &heroes[std::min(index, heroes.size() - 1)];
}

void UITraining::CharChange()
{
    constexpr int masterLevel = 30;
    enum Texts
    {
        ApprenticesBook = 224,
        ForApprentices,
        MastersBook,
        ForMasters,
    };
    const FieldNpc* hero = Hero();
    // Done before the test for a hero, so that the sheet returns to its stats even when the list
    // is empty.
    ItemScollExit();
    for (const auto& part : {Skill, CharUpgrade})
        part->setActive(hero);
    JopSymbol->object().setActive(hero);
    ShowFigure(*charObj, hero ? WorkOf(*hero) : NPC_NONE);
    if (!hero)
        return;
    const FieldNpcData_DB& kind = hero->_npc_DB;
    // Level 30 already counts as master: level 29 shows texts 224 and 225, level 30 shows 226 and
    // 227.
    const bool isMaster = kind.level >= masterLevel;
    Title->text = kind.name;
    Level->text = toText(kind.level);
    Attack->text = toText(kind.base_ap);
    Hp->text = toText(kind.base_hp);
    Sp->text = "0";
    Def->text = toText(kind.base_dp);
    JopTitle->text = hero->_job_DB.name;
    Cont1->text = hero->_job_DB.cont1;
    Cont2->text = hero->_job_DB.cont2;
    JopSymbol->spriteName = IconOf(kind.job_group);
    upgradeName->text = Text(isMaster ? MastersBook : ApprenticesBook);
    upgradeText->text = Text(isMaster ? ForMasters : ForApprentices);
    upgradeIcon->spriteName = isMaster ? "ItemIcon06" : "ItemIcon03";
}

// After the last one comes the first.
void UITraining::Turn(int step)
{
    const size_t heroes = FieldNpcManager::Instance()->HeroInvenList.size();
    if (heroes == 0)
        return;
    // A step of -1 becomes a huge size_t, but unsigned sums wrap, so adding the list's size first
    // keeps the result right: with three heroes at index 0, (0 + 3 - 1) % 3 gives 2. This holds
    // for steps back no longer than the list.
    index = (index + heroes + size_t(step)) % heroes;
    CharChange();
}

void UITraining::JopChange()
{
    const FieldNpc* hero = Hero();
    if (!hero)
        return;
    jopChange->setActive(true);
    const auto preview = jopChange->getBelow<JopChangeScroll>().front();
    // The group is set before the start, so that the preview can rely on it from its first moment.
    preview->job_group = hero->_npc_DB.job_group;
    jopChange->child("JopChangeLabel")->setActive(hero->_npc_DB.job_group != HERO_CHEF);
    preview->StartJopChangeScroll();
}

void UITraining::JopChangeConfirm()
{
    if (FieldNpc* hero = Hero())
        hero->_job_DB = FieldNpcManager::Instance()->HeroJob(chef);
    CharChange();
}

void UITraining::ClickSkillUpgrade()
{
    const FieldNpc* hero = Hero();
    if (!hero)
        return;
    skillUpgrade->setActive(true);
    skillUpgrade->getBelow<UISkillUpgrade>().front()->StartUISkillUpgrade(hero->_job_DB.index);
}

void UITraining::ItemScollExit()
{
    ItemScoll->setActive(false);
    stat->setActive(true);
}

// The new skill

void UISkillUpgrade::describe(Class<UISkillUpgrade> c)
{
    using T = UISkillUpgrade;
    c.fields<&T::SkillBefore, &T::SkillAfter, &T::ArrowBig, &T::ArrowSmall, &T::effect, &T::skillLabel>();
    c.click("UpgradeBtn", &T::ClickSkillUpgrade);
}

void UISkillUpgrade::StartUISkillUpgrade(int job)
{
    // A sequence left from an earlier opening would go on lighting arrows and bring the effect
    // back onto the freshly reset panel.
    show.stop();
    ShowFigure(*SkillBefore, job);
    // Only this second figure is kept, because it is the one animated at the end. It is null for
    // work without a figure.
    hero = ShowFigure(*SkillAfter, job);
    effect->setActive(false);
    skillLabel->text = "";
    LightArrow(0);
}

void UISkillUpgrade::LightArrow(int which)
{
    // Every arrow is set on each call, lit or dark, so a call also undoes the one before it. The
    // same position is lit in both rows.
    const auto light = [which](const Object& arrows, const char* lit, const char* dark) {
        for (const auto& arrow : arrows.children())
        {
            const bool isLit = int(arrow->index()) == which;
            arrow->get<Sprite>()->spriteName = isLit ? lit : dark;
            arrow->setScale(vec3(isLit ? 1.2f : 1));
        }
    };
    light(*ArrowBig, "img_arrow_02", "img_arrow_01");
    light(*ArrowSmall, "img_arrow_04", "img_arrow_03");
}

void UISkillUpgrade::ClickSkillUpgrade()
{
    // A tap during the count starts it again from the first arrow. Once the effect shows, taps do
    // nothing until StartUISkillUpgrade hides it.
    if (!effect->active())
        restart(show, SkillCountTime());
}

Sequence UISkillUpgrade::SkillCountTime()
{
    constexpr int arrows = 3, learnt = 220;
    // Arrows 0, 1 and 2 are lit for a second each, so the effect and the text appear about three
    // seconds after the tap.
    for (int arrow = 0; arrow < arrows; ++arrow)
    {
        LightArrow(arrow);
        co_await seconds(1);
    }
    effect->setActive(true);
    skillLabel->text = Text(learnt);
    if (const auto animator = hero ? hero->get<Animator>() : nullptr)
        animator->play("CharSkill");
}

// The new building

void UINewHeroScript::NewHeorIconTouch()
{
    // While the field is being edited a touch does nothing, so the building stays uncompleted
    // until a later touch.
    if (!StateManager::Instance()->activeFieldEditState)
        PartOf<FieldUnitObject>(Cur_Prefab)->fieldUnit->CompleteBuilding(false);
}

} // namespace quillhaven

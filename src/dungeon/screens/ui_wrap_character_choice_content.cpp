/*
 * Shows the heroes offered for a stage as a row of icons to scroll and tap. SetHeroChoiceGroup
 * keeps the task and the heroes' user indexes, and itemCustom dresses the icon for a place with
 * data looked up at that moment. A tap runs from the icon to the owner's onChosen, a long press to
 * onHeld; itemCustom hands both to the icons, so the owner has to set them before the rows are
 * drawn.
 */
#include "dungeon/screens/ui_wrap_character_choice_content.h"

#include <algorithm>

#include "buildings/town_buff_manager.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/rarity_colors.h"
#include "ui/time_texts.h"

namespace quillhaven
{

const LayoutClasses wrapCharacterChoiceContentClasses{classOf<DungeonCharacterListIconPrefabScript>,
                                                      classOf<UIWrapCharacterChoiceContent>};

// --- A hero

void DungeonCharacterListIconPrefabScript::describe(Class<DungeonCharacterListIconPrefabScript> c)
{
    using T = DungeonCharacterListIconPrefabScript;
    c.fields<&T::charTexture, &T::heroRareBGSprite, &T::heroRareEffSprite, &T::checkMarkGroup, &T::gradeMarkGroup,
             &T::heroPointLabel, &T::heroTimeSkillLabel, &T::heroPercentSkillLabel, &T::timeSprite,
             &T::specializationSprite, &T::specializationEff, &T::coolTimeGroup, &T::coolTimeLabel>();
}

void DungeonCharacterListIconPrefabScript::on_create()
{
    object().get<Button>()->onClick = {callOf(this, &DungeonCharacterListIconPrefabScript::Click)};
    coolTimeLabel->onEnd = {[group = coolTimeGroup] { group->setActive(false); }};
}

void DungeonCharacterListIconPrefabScript::Click()
{
    if (onChosen)
        onChosen(heroUserIndex);
}

// hero.index is the player's own hero and hero.heroIndex its kind: taps and IconOf go by the
// first, portrait and rarity by the second. Marks are set on as well as off, so an icon that
// showed another hero before does not keep them.
void DungeonCharacterListIconPrefabScript::SetDungeonHeroScrollIcon(const s_UserHeroData& hero, const StageTask& task)
{
    constexpr int starDistance = 26;
    const auto [card, edge] = ColorsOfRarity(GetCharAllDataByCharIndex(hero.heroIndex).rare);
    heroUserIndex = hero.index;
    object().get<LongPressToolTip>()->SetHeroUserIndex(hero.index);
    heroRareBGSprite->color = card;
    heroRareEffSprite->color = edge;
    charTexture->texture = HeroPortrait(hero.heroIndex);
    heroPointLabel->text = toText(PowerFor(task, hero));
    ShowStars(*gradeMarkGroup, hero.grade, starDistance);
    ShowBoardSkill(hero, task);
    ShowBonuses(hero, task);
    HeroSelect(hero.select_hero != 0);
    ShowRest(hero);
}

void DungeonCharacterListIconPrefabScript::HeroSelect(bool isChosen)
{
    charTexture->color = PortraitColor(isChosen);
    checkMarkGroup->setActive(isChosen);
}

// One icon is shown at most. In a season a hero who counts for the event gets skill_icon0;
// otherwise the first skill with a board at the hero's grade gives it. Grade 3 reads
// grade_data[2], and a skill with only two grades counts as 0 and is passed over.
void DungeonCharacterListIconPrefabScript::ShowBoardSkill(const s_UserHeroData& hero, const StageTask& task)
{
    const bool isFavoured = task.isSeason && TownBuffManager::Instance()->Get_Event_Hero_Count({hero}) > 0;
    std::string icon = isFavoured ? "skill_icon0" : "";
    bool helpsHere = false;
    for (const int index : hero.own_skillList)
    {
        const s_SkillData& skill = skillAllData.find(index);
        const size_t grade = size_t(hero.grade - 1);
        const int board = grade < skill.grade_data.size() ? skill.grade_data[grade].value : 0;
        // Once an icon is set, later skills are skipped, so helpsHere speaks of the icon shown; a
        // favoured hero leaves it false.
        if (board == 0 || !icon.empty())
            continue;
        icon = skill.icon;
        helpsHere = board == task.board;
    }
    specializationSprite->object().setActive(!icon.empty());
    specializationSprite->spriteName = icon;
    specializationEff->setActive(helpsHere);
}

void DungeonCharacterListIconPrefabScript::ShowBonuses(const s_UserHeroData& hero, const StageTask& task)
{
    const int saved = SecondsSaved(task, hero);
    const int percent = TownBuffManager::Instance()->Is_Active_Success_Pro_Dungeon(hero.index, task.board);
    timeSprite->spriteName = saved > 0 ? "icon_clock" : "icon_clock_disable";
    heroTimeSkillLabel->text = saved > 0 ? IntTimeSpanToTimeStringForProduct(std::chrono::seconds(saved), false) : "-";
    heroPercentSkillLabel->text = percent > 0 ? formatText("+{0}%", percent) : "-";
}

void DungeonCharacterListIconPrefabScript::ShowRest(const s_UserHeroData& hero)
{
    const bool rests = RestLeft(hero) > 0;
    coolTimeGroup->setActive(rests);
    if (rests)
        coolTimeLabel->CountTo(hero.cool_end_time, IntSecondToTwoDigitTimeString);
}

// --- All of them

void UIWrapCharacterChoiceContent::describe(Class<UIWrapCharacterChoiceContent> c)
{
    c.base<VKScroll>();
}

void UIWrapCharacterChoiceContent::SetHeroChoiceGroup(const UserHeroes& offered, const StageTask& forTask)
{
    task = forTask;
    heroes.clear();
    std::ranges::transform(offered, std::back_inserter(heroes), &s_UserHeroData::index);
    ShowRows(int(heroes.size()));
    // Taken after the rows are laid out, as ScrollTo measures its way from here.
    firstX = mPanel->object().position().x;
    // Scrolls only if the icons are wider than the window: with items of 100 and a window of 500,
    // five stay still and six scroll.
    mScroll->setEnabled(float(int(heroes.size()) * itemSize) > mPanel->clipSize.x);
}

void UIWrapCharacterChoiceContent::itemCustom(Object& icon, int place)
{
    const auto hero = icon.get<DungeonCharacterListIconPrefabScript>();
    hero->SetDungeonHeroScrollIcon(GetUserHeroDataByUserIndex(heroes.at(size_t(place))), task);
    hero->onChosen = onChosen;
    icon.get<LongPressToolTip>()->ActiveTooltipCallback = onHeld;
}

Ref<Object> UIWrapCharacterChoiceContent::IconOf(int hero) const
{
    // Icons that are switched off may still carry the index of a hero they showed earlier, so they
    // don't count.
    const auto isIts = [hero](const Ref<Object>& icon) {
        return icon->active() && icon->get<DungeonCharacterListIconPrefabScript>()->heroUserIndex == hero;
    };
    const auto found = std::ranges::find_if(mChildren, isIts);
    return found == mChildren.end() ? nullptr : *found;
}

// It comes first in the window, as far as the list is long enough.
void UIWrapCharacterChoiceContent::ScrollTo(size_t place, std::function<void()> there)
{
    constexpr float strength = 8;
    // The way is capped at the part that doesn't fit. Ten items of 100 in a window of 500 hide
    // 500: place 3 moves 300, place 8 stops at 500, and a list that fits doesn't move.
    const float hidden = std::max(float(int(heroes.size()) * itemSize) - mPanel->clipSize.x, 0.f);
    const float way = std::min(float(int(place) * itemSize), hidden);
    mScroll->springTo({firstX - way, mPanel->object().position().y}, strength, std::move(there));
}

void UIWrapCharacterChoiceContent::SelectedHeroAutoFocusScroll()
{
    const auto isChosen = [](int hero) { return GetUserHeroDataByUserIndex(hero).select_hero == 1; };
    if (const auto first = std::ranges::find_if(heroes, isChosen); first != heroes.end())
        ScrollTo(size_t(first - heroes.begin()), {});
}

void UIWrapCharacterChoiceContent::HeroChoiceGroupAutoScroll(int heroKind, std::function<void(Object&)> shown)
{
    const auto found = std::ranges::find_if(
        heroes, [heroKind](int hero) { return GetUserHeroDataByUserIndex(hero).heroIndex == heroKind; });
    if (found == heroes.end())
        return;
    // The icon is looked up on arrival, since the hero may have had none while out of sight. If
    // the list has no hero of this kind, shown is never called.
    ScrollTo(size_t(found - heroes.begin()), [this, hero = *found, shown = std::move(shown)] {
        if (const auto icon = IconOf(hero))
            shown(*icon);
    });
}

} // namespace quillhaven

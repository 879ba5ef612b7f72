/*
 * Fills two panels of the training hall, one for the weapons in a hero's boxes and one that
 * previews a power item, and passes their taps on to the hall. The weapon panel keeps only the
 * hero's index and the focused box, and looks the hero up again for each query, so
 * SetHeroWeaponInfo must run first to set that index. A new weapon leaves the inventory, goes into
 * the focused box, and then the panel, the focus and the hall are refreshed in turn. The power
 * panel does not store its item.
 */
#include "heroes/training_item_panels.h"

#include <algorithm>

#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "production/inventory.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

// Grades 1 to 5 take consecutive texts from 99, so grade 3 gives text 101. Any other grade gives
// an empty string instead of an unrelated text.
std::string GradeText(int grade)
{
    constexpr int common = 99, grades = 5;
    return grade >= 1 && grade <= grades ? Text(common + grade - 1) : "";
}

void WeaponBoxPrefabScript::describe(Class<WeaponBoxPrefabScript> c)
{
    using T = WeaponBoxPrefabScript;
    c.field("weaponSprite", &T::weaponSprite).field("gradeLabel", &T::gradeLabel).field("atkLabel", &T::atkLabel);
}

void WeaponBoxPrefabScript::SetWeaponIcon(int weapon)
{
    // The row is looked up for 0 too, so an empty box also takes its picture and stars from the
    // table's answer; only the attack label tests for it.
    const s_AccessoryData& row = accessoryAllData.find(weapon);
    weaponSprite->spriteName = row.img;
    gradeLabel->text = StarText(row.grade);
    atkLabel->text = weapon > 0 ? formatText("+{0}", row.point) : "";
}

// --- What the hero carries

void TrainHeroWeaponPanelScript::describe(Class<TrainHeroWeaponPanelScript> c)
{
    using T = TrainHeroWeaponPanelScript;
    c.field("boxes", &T::boxes, "", 3).field("focusFrame", &T::focusFrame).field("weaponAtkLabel", &T::weaponAtkLabel);
    c.click("changeBtn", &T::ClickWeaponChange).click("heroesBtn", &T::ClickHeroManage);
}

void TrainHeroWeaponPanelScript::on_create()
{
    for (size_t i = 0; i < boxes.size(); ++i)
        boxes[i]->object().get<Button>()->onClick = {
            // Each button is bound to its own box number, counted from 0, so that the hall can
            // tell which box was tapped.
            callOf(TrainingHallOf(*this), &UIPanelTrainingMainScript::WeaponSelect, int(i))};
}

void TrainHeroWeaponPanelScript::SetHeroWeaponInfo(int heroIndex)
{
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(heroIndex);
    heroCharIndex = heroIndex;
    weaponAtkLabel->text = formatText("+{0}", PowerOfAccessories(hero));
    // The hero's list may be shorter than the row of boxes. With two entries and three boxes, the
    // third box gets 0 and shows as empty.
    for (size_t i = 0; i < boxes.size(); ++i)
        boxes[i]->SetWeaponIcon(i < hero.accessoryList.size() ? hero.accessoryList[i] : 0);
}

void TrainHeroWeaponPanelScript::FocusOnEmptyBoxSlot()
{
    const std::vector<int> carried = GetUserHeroDataByUserIndex(heroCharIndex).accessoryList;
    // An entry of 0 is an empty box, so {12, 0, 0} puts the focus on box 1. Without any 0 the
    // focus falls on box 0, and the next weapon replaces the one there.
    const auto empty = std::ranges::find(carried, 0);
    FocusBox(empty == carried.end() ? 0 : int(empty - carried.begin()));
}

void TrainHeroWeaponPanelScript::FocusBox(int box)
{
    focusWeaponBoxIndex = box;
    // at() throws for a box outside the row; a negative number becomes a huge size_t and is
    // refused as well.
    focusFrame->setPosition(boxes.at(size_t(box))->object().position());
}

int TrainHeroWeaponPanelScript::FocusedWeapon() const
{
    const std::vector<int> carried = GetUserHeroDataByUserIndex(heroCharIndex).accessoryList;
    const auto box = size_t(focusWeaponBoxIndex);
    // The focus may stand on a box beyond the end of the hero's list, which counts as empty.
    return box < carried.size() ? carried[box] : 0;
}

void TrainHeroWeaponPanelScript::UpdateFocusSlotWeapon(int weapon)
{
    // The hero is tested first, so that no weapon is taken while none is set. Taking it is also
    // the check that the player has it: on failure the hero stays unchanged.
    if (heroCharIndex < 1 || !SubAccessoryInvenList(weapon))
        return;
    // This must come before FocusOnEmptyBoxSlot, which moves the focus that names the box to fill.
    GiveAccessory(heroCharIndex, size_t(focusWeaponBoxIndex), weapon);
    SetHeroWeaponInfo(heroCharIndex);
    FocusOnEmptyBoxSlot();
    TrainingHallOf(*this)->UpdateWeaponList();
    TrainingHallOf(*this)->UpdateHeroInfo();
}

void TrainHeroWeaponPanelScript::DeleteFocusSlotWeapon(int weapon)
{
    if (!SubAccessoryInvenList(weapon))
        return;
    // Integer division rounds down: a row with 1250 gold brings 125, one with 95 brings 9, and one
    // below 10 brings nothing.
    const int gold = accessoryAllData.find(weapon).gold / 10;
    AddInvenItem({e_RewardType::Gold, 0, gold}, {.IsUpdateServer = true});
    TrainingHallOf(*this)->UpdateWeaponList();
}

void TrainHeroWeaponPanelScript::ClickWeaponChange()
{
    const auto tutorial = TutorialManager::Instance();
    // The tutorial can refuse the tap, and then nothing sounds or changes. Its step advances only
    // after the hall has been called, under the same key.
    if (!tutorial->TutorialPassByValue("ClickWeaponChange"))
        return;
    HVSoundManager::Instance()->StartSound(2);
    TrainingHallOf(*this)->WeaponChange();
    tutorial->TutorialNextStep("ClickWeaponChange");
}

void TrainHeroWeaponPanelScript::ClickHeroManage()
{
    const auto tutorial = TutorialManager::Instance();
    if (!tutorial->TutorialPassByValue("ClickHeroManage"))
        return;
    HVSoundManager::Instance()->StartSound(2);
    TrainingHallOf(*this)->WeaponPanelExit();
    tutorial->TutorialNextStep("ClickHeroManage");
}

// --- What a power item would do

void TrainHeroPowerPanelScript::describe(Class<TrainHeroPowerPanelScript> c)
{
    using T = TrainHeroPowerPanelScript;
    // powerItemUseButton is bound twice: here as an object to show or hide, below as the source of
    // the click.
    c.field("itemInfoPanel_GObj", &T::itemInfoPanel_GObj).field("powerItemUseButton", &T::powerItemUseButton);
    c.field("itemIcon", &T::itemIcon).field("itemNameLabel", &T::itemNameLabel);
    c.field("itemGradeLabel", &T::itemGradeLabel).field("itemAtkLabel", &T::itemAtkLabel);
    c.field("heroNowAtkLabel", &T::heroNowAtkLabel).field("heroNextAtkLabel", &T::heroNextAtkLabel);
    c.click("powerItemUseButton", &T::ClickPowerItemUse).click("select_Cancel", &T::ClearSelPowerItemSlot);
}

void TrainHeroPowerPanelScript::SetHeroPowerInfo(int item)
{
    itemInfoPanel_GObj->setActive(item != 0);
    // Returning here keeps 0 away from the table lookup; the hidden labels keep their old
    // contents.
    if (item == 0)
        return;
    const s_PowerItemData& row = powerItemAllData.find(item);
    const int points = TrainingHallOf(*this)->GetCurHeroAtkPoint();
    itemNameLabel->text = row.name;
    itemGradeLabel->text = GradeText(row.grade);
    itemIcon->spriteName = row.icon_name;
    ItemScaleEff(itemIcon->object());
    itemAtkLabel->text = formatText("+{0}", row.point);
    heroNowAtkLabel->text = toText(points);
    // Only a preview: a hero with 340 points and an item of 25 show 365, while neither is changed.
    heroNextAtkLabel->text = toText(points + row.point);
    UpdatePowerPanelButton();
}

void TrainHeroPowerPanelScript::UpdatePowerPanelButton()
{
    // The answer comes from the hall and is not followed afterwards, so call this again whenever
    // it may have changed.
    powerItemUseButton->setActive(!TrainingHallOf(*this)->IsGradeUPHero());
}

void TrainHeroPowerPanelScript::ClickPowerItemUse()
{
    constexpr int taken = 30;
    HVSoundManager::Instance()->StartSound(taken);
    // No item is passed along, so the hall itself has to know which one is chosen.
    TrainingHallOf(*this)->PowerUpSelect();
}

void TrainHeroPowerPanelScript::ClearSelPowerItemSlot()
{
    HVSoundManager::Instance()->StartSound(2);
    TrainingHallOf(*this)->ResetPowerItemListPanel();
}

} // namespace quillhaven

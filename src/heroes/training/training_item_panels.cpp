#include "heroes/training/training_item_panels.h"

#include <algorithm>

#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/training/train_hero_info_panel_script.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

std::string GradeText(int grade)
{
    constexpr int common = 99, grades = 5;
    return grade >= 1 && grade <= grades ? Text(common + grade - 1) : "";
}

void ShowWeaponGrade(Sprite& frame, const Object& stars, int grade)
{
    constexpr int distance = 29;
    frame.object().setActive(grade > 0);
    frame.spriteName = formatText("item_bg_{0}", grade);
    ShowStars(stars, grade, distance);
}

const LayoutClasses trainingItemPanelClasses{classOf<TrainHeroPowerPanelScript>, classOf<TrainHeroWeaponPanelScript>,
                                             classOf<WeaponBoxPrefabScript>};

void WeaponBoxPrefabScript::describe(Class<WeaponBoxPrefabScript> c)
{
    using T = WeaponBoxPrefabScript;
    c.fields<&T::weaponBoxImg, &T::weaponSprite, &T::weaponGrade, &T::weaponName, &T::atkLabel>();
}

void WeaponBoxPrefabScript::SetWeaponIcon(int weapon)
{
    const s_AccessoryData& row = accessoryAllData.find(weapon);
    weaponSprite->spriteName = row.img;
    weaponName->text = row.name;
    ShowWeaponGrade(*weaponBoxImg, *weaponGrade, row.grade);
    atkLabel->text = weapon > 0 ? formatText("+{0}", row.point) : "";
}

// --- What the hero carries

void TrainHeroWeaponPanelScript::describe(Class<TrainHeroWeaponPanelScript> c)
{
    using T = TrainHeroWeaponPanelScript;
    c.field<&T::boxes>(3);
    c.fields<&T::focusFrame, &T::takeOffBtn, &T::heroIcon, &T::heroAtkLabel, &T::weaponAtkLabel, &T::heroesBtn,
             &T::changeBtn>();
    c.click("changeBtn", &T::ClickWeaponChange).lesson("ClickWeaponChange");
    c.click("heroesBtn", &T::ClickHeroManage).lesson("ClickHeroManage");
    c.click("takeOffBtn", &T::ClickTakeOff);
}

void TrainHeroWeaponPanelScript::on_create()
{
    for (size_t i = 0; i < boxes.size(); ++i)
        boxes[i]->object().get<Button>()->onClick = {
            callOf(TrainingHallOf(*this), &UIPanelTrainingMainScript::WeaponSelect, int(i))};
}

void TrainHeroWeaponPanelScript::SetHeroWeaponInfo(int heroIndex)
{
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(heroIndex);
    heroCharIndex = heroIndex;
    heroIcon->texture = HeroPortrait(hero.heroIndex);
    heroAtkLabel->text = toText(hero.point);
    weaponAtkLabel->text = formatText("+{0}", PowerOfAccessories(hero));
    for (size_t i = 0; i < boxes.size(); ++i)
        boxes[i]->SetWeaponIcon(i < hero.accessoryList.size() ? hero.accessoryList[i] : 0);
    FocusOnEmptyBoxSlot();
}

void TrainHeroWeaponPanelScript::FocusOnEmptyBoxSlot()
{
    const std::vector<int> carried = GetUserHeroDataByUserIndex(heroCharIndex).accessoryList;
    const auto empty = std::ranges::find(carried, 0);
    FocusBox(empty == carried.end() ? 0 : int(empty - carried.begin()));
}

void TrainHeroWeaponPanelScript::FocusBox(int box)
{
    focusWeaponBoxIndex = box;
    const vec3 place = boxes.at(size_t(box))->object().position();
    focusFrame->setPosition(place);
    takeOffBtn->setPosition({place.x, takeOffBtn->position().y, 0});
    takeOffBtn->setActive(FocusedWeapon() != 0);
}

void TrainHeroWeaponPanelScript::ShowWayToHeroes(bool shown)
{
    heroesBtn->setActive(shown);
    changeBtn->setActive(!shown);
}

int TrainHeroWeaponPanelScript::FocusedWeapon() const
{
    const std::vector<int> carried = GetUserHeroDataByUserIndex(heroCharIndex).accessoryList;
    const auto box = size_t(focusWeaponBoxIndex);
    return box < carried.size() ? carried[box] : 0;
}

void TrainHeroWeaponPanelScript::ClickWeaponChange()
{
    PlayClick();
    TrainingHallOf(*this)->WeaponChange();
}

void TrainHeroWeaponPanelScript::ClickHeroManage()
{
    PlayClick();
    TrainingHallOf(*this)->WeaponPanelExit();
}

void TrainHeroWeaponPanelScript::ClickTakeOff()
{
    TrainingHallOf(*this)->TakeOffWeapon();
}

// --- What a power item would do

void TrainHeroPowerPanelScript::describe(Class<TrainHeroPowerPanelScript> c)
{
    using T = TrainHeroPowerPanelScript;
    c.fields<&T::itemInfoPanel_GObj, &T::powerItemUseButton, &T::heroIcon, &T::itemFrame, &T::chooseHint, &T::itemIcon,
             &T::itemNameLabel, &T::itemGradeLabel, &T::itemAtkLabel, &T::heroNowAtkLabel, &T::heroNextAtkLabel>();
    c.click("powerItemUseButton", &T::ClickPowerItemUse).click("select_Cancel", &T::ClearSelPowerItemSlot);
}

void TrainHeroPowerPanelScript::SetHeroPowerInfo(int item)
{
    const auto hall = TrainingHallOf(*this);
    const s_PowerItemData& row = powerItemAllData.find(item);
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(hall->focus_SelUserIndex);
    const int gain = std::clamp(FullPointOf(hero) - hero.point, 0, row.point); // as much as the grade holds
    heroIcon->texture = HeroPortrait(hero.heroIndex);
    heroNowAtkLabel->text = toText(hall->GetCurHeroAtkPoint());
    itemInfoPanel_GObj->setActive(item != 0);
    chooseHint->setActive(item == 0);
    if (item == 0)
        return;
    itemNameLabel->text = row.name;
    itemGradeLabel->text = GradeText(row.grade);
    itemIcon->spriteName = row.icon_name;
    ItemScaleEff(itemIcon->object());
    itemAtkLabel->text = formatText("+{0}", gain);
    heroNextAtkLabel->text = toText(hall->GetCurHeroAtkPoint() + gain);
    powerItemUseButton->setActive(true);
}

void TrainHeroPowerPanelScript::UpdatePowerPanelButton()
{
    powerItemUseButton->setActive(!TrainingHallOf(*this)->IsGradeUPHero());
}

PowerUpWay TrainHeroPowerPanelScript::WayToHero() const
{
    return {.glow = itemFrame, .star = itemFrame, .target = heroIcon->object()};
}

void TrainHeroPowerPanelScript::ClickPowerItemUse()
{
    constexpr int taken = 30;
    HVSoundManager::Instance()->StartSound(taken);
    TrainingHallOf(*this)->PowerUpSelect();
}

void TrainHeroPowerPanelScript::ClearSelPowerItemSlot()
{
    PlayClick();
    TrainingHallOf(*this)->ResetPowerItemListPanel();
}

} // namespace quillhaven

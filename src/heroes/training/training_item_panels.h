// What the training hall's hero carries, and what a power item would do for the hero.
#pragma once

#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "quests/power_up_effect.h"

namespace quillhaven
{

using namespace engine;

std::string GradeText(int grade); // of an item, "Common" and up
void ShowWeaponGrade(Sprite& frame, const Object& stars, int grade);

class WeaponBoxPrefabScript : public Component
{
public:
    void SetWeaponIcon(int weapon); // 0: it is empty

    static void describe(Class<WeaponBoxPrefabScript>);

private:
    Ref<Sprite> weaponBoxImg, weaponSprite;
    Ref<Object> weaponGrade;
    Ref<Label> weaponName, atkLabel;
};

// A tap on one of its boxes calls the hall's WeaponSelect.
class TrainHeroWeaponPanelScript : public Component
{
public:
    void SetHeroWeaponInfo(int hero);
    void FocusBox(int box);     // the next weapon goes there
    void ShowWayToHeroes(bool); // their list is hidden; else that of the weapons is
    int FocusedBox() const { return focusWeaponBoxIndex; }
    int FocusedWeapon() const; // 0: none

    void on_create() override;

    static void describe(Class<TrainHeroWeaponPanelScript>);

private:
    void FocusOnEmptyBoxSlot();
    void ClickWeaponChange();
    void ClickHeroManage();
    void ClickTakeOff();

    int heroCharIndex = 0, focusWeaponBoxIndex = 0;
    std::vector<Ref<WeaponBoxPrefabScript>> boxes;
    Ref<Object> focusFrame, takeOffBtn, heroesBtn, changeBtn;
    Ref<TextureView> heroIcon;
    Ref<Label> heroAtkLabel, weaponAtkLabel;
};

// Its button calls the hall's PowerUpSelect.
class TrainHeroPowerPanelScript : public Component
{
public:
    Ref<TextureView> heroIcon;

    void SetHeroPowerInfo(int item); // 0: none
    void UpdatePowerPanelButton();   // one has been used
    PowerUpWay WayToHero() const;

    static void describe(Class<TrainHeroPowerPanelScript>);

private:
    void ClickPowerItemUse();
    void ClearSelPowerItemSlot();

    Ref<Object> itemInfoPanel_GObj, itemFrame, chooseHint, powerItemUseButton;
    Ref<Sprite> itemIcon;
    Ref<Label> itemNameLabel, itemGradeLabel, itemAtkLabel;
    Ref<Label> heroNowAtkLabel, heroNextAtkLabel; // now, and with the item
};

} // namespace quillhaven

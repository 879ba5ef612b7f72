// What the training hall's hero carries, and what a power item would do for the hero. All of it changes on this device
// only: the server doesn't know of it yet.
#pragma once

#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

using namespace engine;

std::string GradeText(int grade); // of an item, "Common" and up

class WeaponBoxPrefabScript : public Component
{
public:
    void SetWeaponIcon(int weapon); // 0: it is empty

    static void describe(Class<WeaponBoxPrefabScript>);

private:
    Ref<Sprite> weaponSprite;
    Ref<Label> gradeLabel, atkLabel;
};

// A tap on one of its boxes calls the hall's WeaponSelect.
class TrainHeroWeaponPanelScript : public Component
{
public:
    void SetHeroWeaponInfo(int hero);
    void FocusOnEmptyBoxSlot();
    void FocusBox(int box);
    int FocusedWeapon() const;              // in the box where the next one goes; 0: none
    void UpdateFocusSlotWeapon(int weapon); // the former one is lost
    void DeleteFocusSlotWeapon(int weapon); // sells one that nobody carries

    void on_create() override;

    static void describe(Class<TrainHeroWeaponPanelScript>);

private:
    void ClickWeaponChange();
    void ClickHeroManage();

    int heroCharIndex = 0, focusWeaponBoxIndex = 0;
    std::vector<Ref<WeaponBoxPrefabScript>> boxes;
    Ref<Object> focusFrame;
    Ref<Label> weaponAtkLabel;
};

// Its button calls the hall's PowerUpSelect.
class TrainHeroPowerPanelScript : public Component
{
public:
    void SetHeroPowerInfo(int item); // 0: none
    void UpdatePowerPanelButton();

    static void describe(Class<TrainHeroPowerPanelScript>);

private:
    void ClickPowerItemUse();
    void ClearSelPowerItemSlot();

    Ref<Object> itemInfoPanel_GObj, powerItemUseButton;
    Ref<Sprite> itemIcon;
    Ref<Label> itemNameLabel, itemGradeLabel, itemAtkLabel, heroNowAtkLabel, heroNextAtkLabel;
};

} // namespace quillhaven

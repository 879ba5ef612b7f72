// The training hall's lists of what heroes can be given: weapons to carry, and power items that make them stronger.
#pragma once

#include <array>
#include <span>

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/widgets/cell_scroll.h"
#include "ui/widgets/choice_list.h"

namespace quillhaven
{

class UIPanelTrainingMainScript;

// An entry, with what its table says.
struct TrainingItem
{
    int index = 0, count = 0; // weapons aren't counted
    std::string name, icon;
    int grade = 0, point = 0, job = 0;
    std::string gradeName; // none: it shows as a frame and stars
};

class InnItemPrefabScript : public Component
{
public:
    std::function<void(int item)> onUse, onSell; // what can't be sold has no button for it

    void SetItem(const TrainingItem&, bool isMarked);

    void on_create() override;

    static void describe(Class<InnItemPrefabScript>);

private:
    void Use() { onUse(itemIndex); }
    void Sell() { onSell(itemIndex); }

    int itemIndex = 0;
    Ref<Sprite> itemSpriteBG, itemSprite;
    Ref<Label> itemNameLabel, itemGradeLabel, itemCountLabel, atkLabel;
    Ref<Object> gradeMarkGroup, selectBox, sellBtn;
};

class InnItemWrapContent : public CellScroll
{
public:
    std::function<void(int item)> onUse, onSell;

    void SetItemGroup(std::vector<TrainingItem>);
    void Mark(int item); // 0: none

    static void describe(Class<InnItemWrapContent>);

private:
    void FillCell(Object& cell, int place) override;

    std::vector<TrainingItem> items;
    int marked = 0;
};

class TrainingItemList : public Component
{
public:
    void UpdateSlotCnt(); // there is room for more

    void on_create() override;

    static void describe(Class<TrainingItemList>);

protected:
    enum Order // by the text that names it
    {
        BY_GRADE = 52,
        BY_POINT,
        BY_JOB, // that of the hero who is shown
    };

    TrainingItemList(std::span<const Order> orders) : orders(orders) {}

    void ShowItems();
    Ref<UIPanelTrainingMainScript> Hall() const;

    Ref<InnItemWrapContent> itemList;

private:
    virtual std::vector<TrainingItem> Items() const = 0;
    virtual int Slots() const = 0;
    void OnSortList(size_t place);

    std::span<const Order> orders;
    size_t list_sort_type = 0; // its place among them
    Ref<ChoiceList> mPopupList;
    Ref<Label> slot_label;
    Ref<Object> emptyText;
};

class UIPanelInnSubPowerItemScript : public TrainingItemList
{
public:
    UIPanelInnSubPowerItemScript();

    void StartInnSubPowerItemPanel(); // nothing is chosen yet
    void SetSelectBoxIndex(int item, bool isMarked);
    void UsedFocusPowerItem(int item);

    void on_create() override;

    static void describe(Class<UIPanelInnSubPowerItemScript>);

private:
    std::vector<TrainingItem> Items() const override;
    int Slots() const override;
    void PowerItemSlotClick(int item);
    void PowerItemSlotBuy();
};

class UIPanelInnSubWeaponScript : public TrainingItemList
{
public:
    UIPanelInnSubWeaponScript();

    void StartInnSubWeaponPanel() { ShowItems(); }

    void on_create() override;

    static void describe(Class<UIPanelInnSubWeaponScript>);

private:
    std::vector<TrainingItem> Items() const override;
    int Slots() const override;
    void UseWeaponClick(int weapon);
    void SellWeaponClick(int weapon);
    void AskHall(const std::string& click, int weapon, void (UIPanelTrainingMainScript::*ask)(int));
    void WeaponSlotBuy();
};

} // namespace quillhaven

#include "heroes/training/training_item_lists.h"

#include <algorithm>

#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/training/training_item_panels.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "production/storehouse/hero_items.h"
#include "production/storehouse/inventory.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses trainingItemListClasses{classOf<InnItemPrefabScript>, classOf<InnItemWrapContent>,
                                            classOf<UIPanelInnSubPowerItemScript>, classOf<UIPanelInnSubWeaponScript>};

// --- An entry

void InnItemPrefabScript::describe(Class<InnItemPrefabScript> c)
{
    using T = InnItemPrefabScript;
    c.fields<&T::itemSpriteBG, &T::itemSprite, &T::gradeMarkGroup, &T::itemNameLabel, &T::itemGradeLabel,
             &T::itemCountLabel, &T::atkLabel, &T::selectBox, &T::sellBtn>();
    c.click("sellBtn", &T::Sell);
}

void InnItemPrefabScript::on_create()
{
    object().get<Button>()->onClick = {callOf(this, &InnItemPrefabScript::Use)};
}

void InnItemPrefabScript::SetItem(const TrainingItem& item, bool isMarked)
{
    itemIndex = item.index;
    itemSprite->spriteName = item.icon;
    itemNameLabel->text = item.name;
    itemGradeLabel->text = item.gradeName;
    ShowWeaponGrade(*itemSpriteBG, *gradeMarkGroup, item.gradeName.empty() ? item.grade : 0);
    itemCountLabel->text = item.count > 0 ? CountText(item.count) : "";
    atkLabel->text = formatText("+{0}", item.point);
    selectBox->setActive(isMarked);
    sellBtn->setActive(bool(onSell));
}

void InnItemWrapContent::describe(Class<InnItemWrapContent> c)
{
    c.base<CellScroll>();
}

void InnItemWrapContent::SetItemGroup(std::vector<TrainingItem> listed)
{
    items = std::move(listed);
    ShowCells(int(items.size()));
}

void InnItemWrapContent::Mark(int item)
{
    marked = item;
    ResetChildItems();
}

void InnItemWrapContent::FillCell(Object& cell, int place)
{
    const auto entry = cell.get<InnItemPrefabScript>();
    const TrainingItem& item = items[size_t(place)];
    entry->onUse = onUse;
    entry->onSell = onSell;
    entry->SetItem(item, item.index == marked);
}

// --- What the lists share

void TrainingItemList::describe(Class<TrainingItemList> c)
{
    using T = TrainingItemList;
    c.fields<&T::mPopupList, &T::itemList, &T::slot_label, &T::emptyText>();
}

void TrainingItemList::on_create()
{
    mPopupList->onChosen = callOf(this, &TrainingItemList::OnSortList);
}

Ref<UIPanelTrainingMainScript> TrainingItemList::Hall() const
{
    return TrainingHallOf(*this);
}

void TrainingItemList::OnSortList(size_t place)
{
    list_sort_type = place;
    ShowItems();
}

void TrainingItemList::ShowItems()
{
    std::vector<std::string> names;
    for (const Order order : orders)
        names.push_back(Text(order));
    mPopupList->ShowChoices(names, list_sort_type);
    mPopupList->SetChangeable(!TutorialManager::Instance()->TutorialState());

    std::vector<TrainingItem> items = Items();
    emptyText->setActive(items.empty());
    const auto key = [order = orders[list_sort_type], job = Hall()->GetCurHeroJob()](const TrainingItem& item) {
        return order == BY_GRADE ? -item.grade : order == BY_POINT ? -item.point : int(item.job != job);
    };
    std::ranges::stable_sort(items, {}, key);
    itemList->SetItemGroup(std::move(items));
    UpdateSlotCnt();
}

void TrainingItemList::UpdateSlotCnt()
{
    slot_label->text = formatText("{0}/{1}", Items().size(), Slots());
}

// --- Power items

UIPanelInnSubPowerItemScript::UIPanelInnSubPowerItemScript()
    : TrainingItemList([] {
          static constexpr Order orders[] = {BY_GRADE, BY_POINT};
          return std::span(orders);
      }())
{}

void UIPanelInnSubPowerItemScript::describe(Class<UIPanelInnSubPowerItemScript> c)
{
    c.base<TrainingItemList>();
    c.click("buySlotBtn", &UIPanelInnSubPowerItemScript::PowerItemSlotBuy);
}

void UIPanelInnSubPowerItemScript::on_create()
{
    TrainingItemList::on_create();
    itemList->onUse = callOf(this, &UIPanelInnSubPowerItemScript::PowerItemSlotClick);
}

std::vector<TrainingItem> UIPanelInnSubPowerItemScript::Items() const
{
    std::vector<TrainingItem> items;
    for (const s_PowerItemInvenData& held : My<HeroItems>().userPowerItemInvenList)
    {
        const s_PowerItemData& row = powerItemAllData.find(held.item_index);
        items.push_back({held.item_index, held.item_count, row.name, row.icon_name, row.grade, row.point, row.job,
                         GradeText(row.grade)});
    }
    return items;
}

int UIPanelInnSubPowerItemScript::Slots() const
{
    return UserDataManager::Instance()->Have_PowerItemSlot();
}

void UIPanelInnSubPowerItemScript::StartInnSubPowerItemPanel()
{
    ShowItems();
    Hall()->ResetPowerItemListPanel();
}

void UIPanelInnSubPowerItemScript::SetSelectBoxIndex(int item, bool isMarked)
{
    itemList->Mark(isMarked ? item : 0);
}

void UIPanelInnSubPowerItemScript::UsedFocusPowerItem(int item)
{
    if (PowerItemInvenDataByIndex(item).item_count == 0)
        return StartInnSubPowerItemPanel();
    ShowItems();
    Hall()->UpdatePowerItemInfo();
}

void UIPanelInnSubPowerItemScript::PowerItemSlotClick(int item)
{
    Hall()->UpdatePowerItemInfo(item);
}

void UIPanelInnSubPowerItemScript::PowerItemSlotBuy()
{
    PlayClick();
    Hall()->ShowPopupBuyPowerItemSlot();
}

// --- Weapons

UIPanelInnSubWeaponScript::UIPanelInnSubWeaponScript()
    : TrainingItemList([] {
          static constexpr Order orders[] = {BY_GRADE, BY_POINT, BY_JOB};
          return std::span(orders);
      }())
{}

void UIPanelInnSubWeaponScript::describe(Class<UIPanelInnSubWeaponScript> c)
{
    c.base<TrainingItemList>();
    c.click("buySlotBtn", &UIPanelInnSubWeaponScript::WeaponSlotBuy).lesson("WeaponSlotBuy");
}

void UIPanelInnSubWeaponScript::on_create()
{
    TrainingItemList::on_create();
    itemList->onUse = callOf(this, &UIPanelInnSubWeaponScript::UseWeaponClick);
    itemList->onSell = callOf(this, &UIPanelInnSubWeaponScript::SellWeaponClick);
}

std::vector<TrainingItem> UIPanelInnSubWeaponScript::Items() const
{
    std::vector<TrainingItem> items;
    for (const s_AccessoryInvenData& held : My<HeroItems>().userAccessoryInvenList)
    {
        const s_AccessoryData& row = accessoryAllData.find(held.accessor_index);
        items.push_back({held.accessor_index, 0, row.name, row.img, row.grade, row.point, row.job});
    }
    return items;
}

int UIPanelInnSubWeaponScript::Slots() const
{
    return UserDataManager::Instance()->Have_WeaponSlot();
}

void UIPanelInnSubWeaponScript::UseWeaponClick(int weapon)
{
    AskHall("ClickWeaponUse"_lesson, weapon, &UIPanelTrainingMainScript::UpdateWeaponSlot);
}

void UIPanelInnSubWeaponScript::SellWeaponClick(int weapon)
{
    AskHall("ClickWeaponSell"_lesson, weapon, &UIPanelTrainingMainScript::DeleteWeaponSlot);
}

void UIPanelInnSubWeaponScript::AskHall(const std::string& click, int weapon,
                                        void (UIPanelTrainingMainScript::*ask)(int))
{
    doGuided(click + toText(weapon), [&] {
        PlayClick();
        if (!Hall()->IsWorkFocusHero())
            ((*Hall()).*ask)(weapon);
    });
}

void UIPanelInnSubWeaponScript::WeaponSlotBuy()
{
    PlayClick();
    if (UserDataManager::Instance()->Have_WeaponSlot() < GameDataManager::Instance()->heroslot_max_cap)
        Hall()->ShowPopupBuyWeaponSlot();
    else
        Hall()->ShowPopup(NO_MORE_SLOTS);
}

} // namespace quillhaven

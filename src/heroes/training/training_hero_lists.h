// The training hall's lists of heroes: the player's, and those who can be used up to strengthen, raise or mix. A list
// tells the hall of each tap; whom the hall takes, it has marked.
//
// A hero is named by its index. A job group of 0 means all heroes; for each, players choose an order.
#pragma once

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "heroes/hero_orders.h"
#include "heroes/training/inn_hero_man_wrap_content.h"
#include "ui/widgets/choice_list.h"

namespace quillhaven
{

class UIPanelTrainingMainScript;

class TrainingHeroList : public Component
{
public:
    void HeroTutorialAutoScroll(int heroKind); // the tutorial points at an idle one of the kind

    void on_create() override;

    static void describe(Class<TrainingHeroList>);

protected:
    TrainingHeroList(HeroCells, std::span<const HeroOrder>, int firstOrder);

    UserHeroes ShowHeroes(int jobGroup); // in their order, which is also the result
    Ref<UIPanelTrainingMainScript> Hall() const;

    Ref<InnHeroManWrapContent> hero_WarpContent;

private:
    virtual UserHeroes Heroes(int jobGroup) const = 0;
    virtual void HeroIconClick(int hero) = 0;

    std::vector<HeroOrder> OrdersOffered() const;
    void OnSortList(size_t place);

    HeroCells cells;
    std::span<const HeroOrder> orders;
    std::array<int, 3> tab_sort_type; // by job group: the order's name
    int panel_hero_job_group = 0;
    Ref<ChoiceList> mPopupList;
};

// Started, it has the hall show the hero that it showed before, or else the first one.
class UIPanelInnSubManScript : public TrainingHeroList
{
public:
    UIPanelInnSubManScript();

    void StartInnSubManPanel(int jobGroup);
    void SetSeletBoxHeroIndex(int hero, bool isMarked);
    void UpdateHeroPoint(); // somebody has grown stronger
    void UpdateSlotCnt();   // there is room for more

    static void describe(Class<UIPanelInnSubManScript>);

private:
    UserHeroes Heroes(int jobGroup) const override;
    void HeroIconClick(int hero) override;
    void HeroSlotBuy();
    void ShowSlots();

    Ref<Label> hero_slot_label, buy_slot_label;
};

// A tap chooses a hero, another one gives it back.
class TrainingMaterialList : public TrainingHeroList
{
public:
    void SetSeletBoxHeroIndex(int hero, bool isMarked);
    void UnFocusAllSeletBox();

    static void describe(Class<TrainingMaterialList>);

protected:
    using TrainingHall = UIPanelTrainingMainScript;
    using HallTakes = void (TrainingHall::*)(int hero);

    TrainingMaterialList(std::span<const HeroOrder>, int firstOrder, HallTakes, HallTakes givesBack);

    void ShowMaterials(int target, int jobGroup);

    int target = 0; // who gets the benefit

private:
    void HeroIconClick(int hero) override;

    HallTakes add, cancel;
    Ref<Object> infoNoList;
};

class UIPanelInnSubReinforceListScript : public TrainingMaterialList
{
public:
    UIPanelInnSubReinforceListScript();

    void StartInnSubReinforceListPanel(int hero, int jobGroup) { ShowMaterials(hero, jobGroup); }

    static void describe(Class<UIPanelInnSubReinforceListScript> c) { c.base<TrainingMaterialList>(); }

private:
    UserHeroes Heroes(int jobGroup) const override { return GetReinforceHeroList(jobGroup, target); }
};

class UIPanelInnSubGradeListScript : public TrainingMaterialList
{
public:
    UIPanelInnSubGradeListScript();

    void StartInnSubGradeListPanel(int hero);

    static void describe(Class<UIPanelInnSubGradeListScript> c) { c.base<TrainingMaterialList>(); }

private:
    UserHeroes Heroes(int jobGroup) const override;
};

class UIPanelInnSubMixListScript : public TrainingMaterialList
{
public:
    UIPanelInnSubMixListScript();

    void StartInnSubMixListPanel(int hero, int jobGroup) { ShowMaterials(hero, jobGroup); }

    static void describe(Class<UIPanelInnSubMixListScript> c) { c.base<TrainingMaterialList>(); }

private:
    UserHeroes Heroes(int jobGroup) const override { return GetMixHeroList(jobGroup); }
};

} // namespace quillhaven

#include "heroes/training/training_hero_lists.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "data/game_data_manager.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "heroes/hero_slots.h"
#include "heroes/hero_tables.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// --- What they share

TrainingHeroList::TrainingHeroList(HeroCells cells, std::span<const HeroOrder> orders, int firstOrder)
    : cells(cells), orders(orders)
{
    tab_sort_type.fill(firstOrder);
}

void TrainingHeroList::describe(Class<TrainingHeroList> c)
{
    c.fields<&TrainingHeroList::mPopupList, &TrainingHeroList::hero_WarpContent>();
}

void TrainingHeroList::on_create()
{
    mPopupList->onChosen = callOf(this, &TrainingHeroList::OnSortList);
    hero_WarpContent->onChosen = callOf(this, &TrainingHeroList::HeroIconClick);
}

Ref<UIPanelTrainingMainScript> TrainingHeroList::Hall() const
{
    return TrainingHallOf(*this);
}

std::vector<HeroOrder> TrainingHeroList::OrdersOffered() const
{
    std::vector<HeroOrder> offered;
    std::ranges::copy_if(orders, std::back_inserter(offered), [this](const HeroOrder& order) {
        return !order.isOfFighters || panel_hero_job_group == fighters;
    });
    return offered;
}

UserHeroes TrainingHeroList::ShowHeroes(int jobGroup)
{
    panel_hero_job_group = jobGroup;
    const std::vector<HeroOrder> offered = OrdersOffered();
    const auto chosen = std::ranges::find(offered, tab_sort_type.at(size_t(jobGroup)), &HeroOrder::name);
    std::vector<std::string> names;
    for (const HeroOrder& order : offered)
        names.push_back(Text(order.name));
    mPopupList->ShowChoices(names, size_t(chosen - offered.begin()));
    mPopupList->SetChangeable(!TutorialManager::Instance()->TutorialState());

    UserHeroes heroes = Heroes(jobGroup);
    SortHeroes(heroes, *chosen, Hall()->GetCurHeroJob());
    hero_WarpContent->SetHeroGroup(cells, heroes);
    return heroes;
}

void TrainingHeroList::OnSortList(size_t place)
{
    tab_sort_type.at(size_t(panel_hero_job_group)) = OrdersOffered().at(place).name;
    ShowHeroes(panel_hero_job_group);
}

void TrainingHeroList::HeroTutorialAutoScroll(int heroKind)
{
    hero_WarpContent->HeroTutorialAutoScroll(heroKind);
}

// --- The player's heroes

UIPanelInnSubManScript::UIPanelInnSubManScript() : TrainingHeroList(HeroCells::Heroes, HeroOrders(), HIGHEST_GRADE)
{}

const LayoutClasses trainingHeroListClasses{classOf<UIPanelInnSubGradeListScript>, classOf<UIPanelInnSubManScript>,
                                            classOf<UIPanelInnSubMixListScript>,
                                            classOf<UIPanelInnSubReinforceListScript>};

void UIPanelInnSubManScript::describe(Class<UIPanelInnSubManScript> c)
{
    using T = UIPanelInnSubManScript;
    c.base<TrainingHeroList>();
    c.fields<&T::hero_slot_label, &T::buy_slot_label>();
    c.click("buySlotBtn", &T::HeroSlotBuy).lesson("HeroSlotBuy");
}

UserHeroes UIPanelInnSubManScript::Heroes(int jobGroup) const
{
    return jobGroup == 0 ? My<HeroList>().userHeroAllData : GetJobGroupHeroList(jobGroup);
}

void UIPanelInnSubManScript::StartInnSubManPanel(int jobGroup)
{
    ShowSlots();
    const UserHeroes heroes = ShowHeroes(jobGroup);
    const int first = heroes.empty() ? 0 : heroes.front().index;
    const int former = std::exchange(Hall()->focus_SelUserIndex, 0); // who may have left meanwhile
    const int shown = GetUserHeroDataByUserIndex(former).index != 0 ? former : first;
    if (shown == 0)
        return Hall()->ClearHeroInfo();
    Hall()->ShowHeroInfo(shown);
    hero_WarpContent->HeroAutoScroll(shown);
}

void UIPanelInnSubManScript::SetSeletBoxHeroIndex(int hero, bool isMarked)
{
    FocusHero(hero, isMarked);
    hero_WarpContent->ResetChildItems();
}

void UIPanelInnSubManScript::UpdateHeroPoint()
{
    hero_WarpContent->ResetChildItems();
}

void UIPanelInnSubManScript::HeroIconClick(int hero)
{
    TagGetNewHero(hero, false);
    UpdateNewMarkUserHero(hero, false);
    Hall()->ShowHeroInfo(hero);
    hero_WarpContent->ResetChildItems();
}

void UIPanelInnSubManScript::ShowSlots()
{
    constexpr int moreRoom = 122;
    const auto user = UserDataManager::Instance();
    hero_slot_label->text = formatText("{0}/{1}", My<HeroList>().UserHeroAllDataCount(), user->Have_HeroSlot());
    buy_slot_label->text = Text(moreRoom, HeroSlotPrice());
}

void UIPanelInnSubManScript::HeroSlotBuy()
{
    PlayClick();
    if (UserDataManager::Instance()->Have_HeroSlot() < GameDataManager::Instance()->heroslot_max_cap)
        Hall()->ShowPopupBuyHeroSlot();
    else
        Hall()->ShowPopup(NO_MORE_SLOTS);
}

void UIPanelInnSubManScript::UpdateSlotCnt()
{
    constexpr int moreRoom = 72;
    constexpr double glowing = 1;
    ShowSlots();
    HVSoundManager::Instance()->StartSound(moreRoom);
    ItemScaleEff(hero_slot_label->object());
    const auto glow = GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, "Eff_enchant_start");
    if (const auto shown = instantiate(glow, hero_slot_label->object()))
        shown->destroyAfter(glowing);
}

// --- Those who can be used up

TrainingMaterialList::TrainingMaterialList(std::span<const HeroOrder> orders, int firstOrder, HallTakes takes,
                                           HallTakes givesBack)
    : TrainingHeroList(HeroCells::Materials, orders, firstOrder), add(takes), cancel(givesBack)
{}

void TrainingMaterialList::describe(Class<TrainingMaterialList> c)
{
    c.base<TrainingHeroList>();
    c.field<&TrainingMaterialList::infoNoList>();
}

void TrainingMaterialList::ShowMaterials(int hero, int jobGroup)
{
    target = hero;
    infoNoList->setActive(ShowHeroes(jobGroup).empty());
}

void TrainingMaterialList::HeroIconClick(int index)
{
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(index);
    if (!CanBeUsedUp(hero))
        return;
    TagGetNewHero(index, false);
    UpdateNewMarkUserHero(index, false);
    ((*Hall()).*(hero.target_slot ? cancel : add))(index);
}

void TrainingMaterialList::SetSeletBoxHeroIndex(int hero, bool isMarked)
{
    TargetHero(hero, isMarked);
    hero_WarpContent->ResetChildItems();
}

void TrainingMaterialList::UnFocusAllSeletBox()
{
    ClearAllTargetHero();
    hero_WarpContent->ResetChildItems();
}

UIPanelInnSubReinforceListScript::UIPanelInnSubReinforceListScript()
    : TrainingMaterialList(MaterialOrders(), FREE_FIRST, &TrainingHall::AddReinforceHeroInfo,
                           &TrainingHall::CancelSelHeroReinforceList)
{}

UIPanelInnSubMixListScript::UIPanelInnSubMixListScript()
    : TrainingMaterialList(MaterialOrders(), HIGHEST_GRADE, &TrainingHall::AddMixHeroInfo,
                           &TrainingHall::CancelSelHeroMixList)
{}

UIPanelInnSubGradeListScript::UIPanelInnSubGradeListScript()
    : TrainingMaterialList(TwinOrders(), HIGHEST_GRADE, &TrainingHall::AddGradeHeroInfo,
                           &TrainingHall::CancelSelHeroGradeList)
{}

void UIPanelInnSubGradeListScript::StartInnSubGradeListPanel(int hero)
{
    ShowMaterials(hero, GetUserHeroDataByUserIndex(hero).job_group);
}

UserHeroes UIPanelInnSubGradeListScript::Heroes(int) const
{
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(target);
    return GetGradeHeroList(hero.index, hero.heroIndex, hero.grade);
}

} // namespace quillhaven

// Whom the training hall shows, and who is taken from its lists to its panels and back.
#include "core/lessons.h"
#include "core/state_manager.h"
#include "engine/input.h"
#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/tooltip_skill.h"
#include "heroes/training/train_hero_info_panel_script.h"
#include "heroes/training/training_panels.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "rewards/text_hud.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/widgets/moving_message.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// --- Whom it shows

void UIPanelTrainingMainScript::ShowHeroInfo(int hero)
{
    if (hero == focus_SelUserIndex)
        return;
    HeroManPanel->SetSeletBoxHeroIndex(focus_SelUserIndex, false);
    ClearAllFocusHero();
    focus_SelUserIndex = hero;
    FocusHero(hero, true);
    HeroManPanel->SetSeletBoxHeroIndex(hero, true);
    HeroNonePanel->setActive(false);
    HeroInfoPanel->object().setActive(true);
    HeroInfoPanel->SetHeroInfo(hero);
    HeroInfoPanel->UpdateHeroButtonInfo();
    if (menu == WEAPONS)
        HeroWeaponPanel->SetHeroWeaponInfo(hero);
}

void UIPanelTrainingMainScript::ClearHeroInfo()
{
    focus_SelUserIndex = HeroInfoPanel->heroCharIndex = 0;
    HeroInfoPanel->object().setActive(false);
    HeroNonePanel->setActive(true);
}

void UIPanelTrainingMainScript::UpdateHeroInfo()
{
    HeroInfoPanel->UpdateHeroInfo();
    HeroManPanel->UpdateHeroPoint();
}

int UIPanelTrainingMainScript::GetCurHeroJob() const
{
    return HeroInfoPanel->GetHeroJob();
}

int UIPanelTrainingMainScript::GetCurHeroAtkPoint() const
{
    return HeroInfoPanel->GetHeroAtkPoint();
}

bool UIPanelTrainingMainScript::IsGradeUPHero() const
{
    return HeroInfoPanel->IsGradeUPSelHero();
}

bool UIPanelTrainingMainScript::IsWorkFocusHero()
{
    constexpr int isBusy = 119;
    constexpr Color red{1, 0, 0};
    if (focus_SelUserIndex == 0 || GetDungeonUseHero(focus_SelUserIndex) == HERO_IDLE)
        return false;
    UiTextHudMulti(HeroInfoPanel->object().child("heroDetails/Stage"), Text(isBusy), {.color = red, .depth = 2000});
    return true;
}

void UIPanelTrainingMainScript::StartMoveMsg(const std::string& text)
{
    moveMsg->Say(text);
}

void UIPanelTrainingMainScript::TrainingTutorialFingerPosSet(int heroKind)
{
    if (menu == HEROES)
        HeroManPanel->HeroTutorialAutoScroll(heroKind);
    else if (menu == REINFORCE)
        HeroReinforceManPanel->HeroTutorialAutoScroll(heroKind);
}

// What a hero can do, while the finger rests on the row or box: towards the middle of the hall, or above where there is
// no room.
void UIPanelTrainingMainScript::LongPressToolTip(Object& icon, int hero, bool isShown)
{
    enum Side
    {
        Above,
        Left = 2,
        Right,
    };
    constexpr float lowest = -365;
    if (hero < 1)
        return;
    if (!skillTooltip)
        skillTooltip = GetTooltipSkill();
    skillTooltip->object().setActive(isShown);
    if (!isShown)
        return tooltipWatch.stop();
    const bool isInList = object().toLocal(icon.worldPosition()).x < 0;
    const auto place = [&](Side side, int margin) {
        skillTooltip->SetToolTipSkill(hero, {icon, object(), side, margin}, false);
    };
    isInList ? place(Right, 440) : place(Left, 290);
    if (skillTooltip->object().position().y < lowest)
        place(Above, 270);
    restart(tooltipWatch, HideToolTip());
}

Sequence UIPanelTrainingMainScript::HideToolTip() // at a second finger
{
    const auto isTouchedTwice = [] { return input().touches().size() > 1; };
    co_await until(isTouchedTwice);
    skillTooltip->object().setActive(false);
}

// --- From the lists to the panels

void UIPanelTrainingMainScript::AddReinforceHeroInfo(int hero)
{
    if (HeroReinforcePanel->UpdateFocusSlotReinforceItem(hero))
        HeroReinforceManPanel->SetSeletBoxHeroIndex(hero, true);
}

void UIPanelTrainingMainScript::AddGradeHeroInfo(int hero)
{
    const bool isEqual = GetUserHeroDataByUserIndex(hero).grade == HeroInfoPanel->GetHeroGrade();
    if (isEqual && HeroGradePanel->UpdateFocusSlotGradeItem(hero))
        HeroGradeManPanel->SetSeletBoxHeroIndex(hero, true);
}

void UIPanelTrainingMainScript::AddMixHeroInfo(int hero)
{
    constexpr int otherGrade = 1054, isRare = 1053, cancel = 517;
    const s_UserHeroData chosen = GetUserHeroDataByUserIndex(hero);
    if (!HeroMixPanel->IsNotMaxCount())
        return;
    if (!HeroMixPanel->IsEqualsHeroGrade(chosen.grade))
        return StartMoveMsg(Text(otherGrade));
    if (chosen.rare < 2)
        return PopupUpToRareHeroMix(hero);
    quillhaven::Ask({.text = Text(isRare), .no = Text(cancel)})
        .then(callOf(this, &UIPanelTrainingMainScript::PopupUpToRareHeroMix, hero));
}

void UIPanelTrainingMainScript::PopupUpToRareHeroMix(int hero)
{
    constexpr int highestGrade = 2023;
    const s_UserHeroData chosen = GetUserHeroDataByUserIndex(hero);
    if (chosen.grade == GetCharAllDataByCharIndex(chosen.heroIndex).gradeMax)
        HeroMixPanel->ShowMixTitle(highestGrade);
    if (HeroMixPanel->UpdateFocusSlotMixItem(hero))
        HeroMixManPanel->SetSeletBoxHeroIndex(hero, true);
}

// --- And back

void UIPanelTrainingMainScript::CancelSelHeroReinforceList(int hero)
{
    HeroReinforcePanel->CancelSelHero(hero);
    UnlockHeroReinforceList(hero);
}

void UIPanelTrainingMainScript::CancelSelHeroGradeList(int hero)
{
    HeroGradePanel->CancelSelHero(hero);
    HeroGradeManPanel->SetSeletBoxHeroIndex(hero, false);
}

void UIPanelTrainingMainScript::CancelSelHeroMixList(int hero)
{
    HeroMixPanel->CancelSelHero(hero);
    HeroMixManPanel->SetSeletBoxHeroIndex(hero, false);
}

void UIPanelTrainingMainScript::ReinforceBoxSelectToggle(int box, int hero)
{
    PlayClick();
    if (hero > 0)
        CancelSelHeroReinforceList(hero);
    else
        HeroReinforcePanel->FocusBox(box);
}

void UIPanelTrainingMainScript::GradeBoxSelectToggle()
{
    HeroGradePanel->ClearSelHeroSlot();
}

void UIPanelTrainingMainScript::MixBoxSelectToggle(int hero)
{
    CancelSelHeroMixList(hero);
}

void UIPanelTrainingMainScript::UnlockHeroReinforceList(int hero)
{
    HeroReinforceManPanel->SetSeletBoxHeroIndex(hero, false);
}

void UIPanelTrainingMainScript::ResetReinforceListPanel()
{
    HeroReinforceManPanel->UnFocusAllSeletBox();
}

void UIPanelTrainingMainScript::ResetAllMixListPanel()
{
    HeroMixManPanel->UnFocusAllSeletBox();
}

void UIPanelTrainingMainScript::ResetGradeListPanel()
{
    UserDataManager::Instance()->IsChangeUserGradeList() = true;
    HeroGradeManPanel->StartInnSubGradeListPanel(focus_SelUserIndex);
}

// --- Power items and weapons

void UIPanelTrainingMainScript::UpdatePowerItemInfo(int item)
{
    PlayClick();
    if (item == focus_PowerItemIndex)
        return;
    HeroPowerManPanel->SetSelectBoxIndex(focus_PowerItemIndex, false);
    HeroPowerManPanel->SetSelectBoxIndex(item, true);
    focus_PowerItemIndex = item;
    UpdatePowerItemInfo();
}

void UIPanelTrainingMainScript::UpdatePowerItemInfo()
{
    HeroPowerPanel->SetHeroPowerInfo(focus_PowerItemIndex);
}

void UIPanelTrainingMainScript::ResetPowerItemListPanel()
{
    HeroPowerManPanel->SetSelectBoxIndex(focus_PowerItemIndex, false);
    focus_PowerItemIndex = 0;
    UpdatePowerItemInfo();
}

void UIPanelTrainingMainScript::WeaponSelect(int box)
{
    doGuided("WeaponSlotClick"_lesson + toText(box + 1), [=, this] {
        PlayClick();
        HeroWeaponPanel->FocusBox(box);
    });
}

void UIPanelTrainingMainScript::WeaponChange()
{
    HeroManPanel->object().setActive(false);
    HeroWeaponManPanel->object().setActive(true);
    HeroWeaponManPanel->StartInnSubWeaponPanel();
    HeroWeaponPanel->ShowWayToHeroes(true);
}

void UIPanelTrainingMainScript::WeaponPanelExit()
{
    HeroWeaponPanel->ShowWayToHeroes(false);
    HeroWeaponManPanel->object().setActive(false);
    HeroManPanel->object().setActive(true);
}

void UIPanelTrainingMainScript::UpdateWeaponList()
{
    UserDataManager::Instance()->IsChangeUserWeaponList() = true;
    HeroWeaponManPanel->StartInnSubWeaponPanel();
}

} // namespace quillhaven
